#include "hud/bar/BoardEdges.h"

#include "board/Level.h"
#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/draw/Camera.h"
#include "engine/ui/Canvas.h"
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

void StepsBack::Enter(engine::DrawScope& scope) const {
  constexpr engine::Color kShaded = engine::Color::Rgb(0x65627a);
  if (!Header::current || !Header::current->MaskBgObj->ActiveInScene()) return;
  const Ref<engine::Canvas> own = Get<engine::Canvas>();
  if (!own || !own->overrides) scope.tint = isBelow ? engine::Color{}.WithAlpha(0) : scope.tint * kShaded;
}
