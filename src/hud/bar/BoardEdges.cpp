#include "hud/bar/BoardEdges.h"

#include <algorithm>

#include "board/Level.h"
#include "engine/World.h"
#include "engine/base/Math.h"
#include "engine/device/Screen.h"
#include "engine/draw/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiRect.h"
#include "hud/bar/Header.h"
#include "play/GameManager.h"

void AroundBoard::Activated() {
  info->SetActive(true);
  Stretch();
}

void AroundBoard::Stretch() {
  const Ref<GameManager> game = GameManager::current;
  if (!game || !game->level || !game->GameCamera) return;
  constexpr float kRim = 0.65f;  // from the middle of the last cell
  const engine::Screen& screen = engine::screen();
  const float units = engine::Screen::kReference.x / screen.width;
  const auto corner = [&](int column, int row, float rim) {
    const engine::Vec2 place{static_cast<float>(column) + rim, static_cast<float>(row) + rim};
    return game->GameCamera->WorldToScreen(place) * units;
  };
  const engine::Vec2 low = corner(0, 0, -kRim),
                     high = corner(game->level->Columns - 1, game->level->Rows - 1, kRim);
  const engine::Vec2 start = screen.Corner() * -units, end = start + screen.WindowSize() * units;
  const auto stretch = [](engine::UiRect& side, engine::Vec2 from, engine::Vec2 to) {
    side.place.at = from;
    side.place.size = to - from;
  };
  stretch(*sides[0], {start.x, high.y}, end);
  stretch(*sides[1], start, {end.x, low.y});
  stretch(*sides[2], {start.x, low.y}, {low.x, high.y});
  stretch(*sides[3], {high.x, low.y}, {end.x, high.y});
}

// --- The darkness around an armed booster ---

namespace {

void Follow(float& shade, bool isDark) {
  constexpr float kSeconds = 0.15f;
  const float step = engine::clock().Delta() / kSeconds;
  shade = std::clamp(shade + (isDark ? step : -step), 0.f, 1.f);
}

bool IsBoosterArmed() { return Header::current && Header::current->MaskBgObj->ActiveInScene(); }

}  // namespace

void StepsBack::LateUpdate() {
  const auto isLifted = [this] {
    const Ref<engine::Canvas> own = Get<engine::Canvas>();
    return own && own->overrides;
  };
  Follow(_shade, IsBoosterArmed() && !isLifted());
}

void StepsBack::Enter(engine::DrawScope& scope) const {
  constexpr engine::Color kShaded = engine::Color::Rgb(0x65627a);
  const auto part = [this](float shaded) { return engine::Lerp(1, shaded, _shade); };
  scope.tint = scope.tint * (isBelow ? engine::Color{}.WithAlpha(part(0))
                                     : engine::Color{part(kShaded.r), part(kShaded.g), part(kShaded.b)});
}

void LandShade::LateUpdate() {
  constexpr float kDarkness = 0.62f;
  const float before = _shade;
  Follow(_shade, IsBoosterArmed());
  if (_shade == before) return;
  sheet->SetActive(_shade > 0);
  sheet->Get<engine::Image>()->color.a = kDarkness * _shade;
}
