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
  const Ref<GameManager> game = GameManager::current;
  if (!game || !game->level || !game->GameCamera) return;
  constexpr float kRim = 0.65f;  // from the middle of the last cell
  const float units = engine::Screen::kReference.x / engine::screen().width;
  const auto height = [&](float row) { return game->GameCamera->WorldToScreen({0, row}).y * units; };
  const float top = height(static_cast<float>(game->level->Rows) - 1 + kRim);
  above->place.size.y = engine::screen().height * units - top;
  below->place.size.y = height(-kRim);
}

void StepsBack::Enter(engine::DrawScope& scope) const {
  constexpr engine::Color kShaded = engine::Color::Rgb(0x65627a);
  if (!Header::current || !Header::current->MaskBgObj->ActiveInScene()) return;
  const Ref<engine::Canvas> own = Get<engine::Canvas>();
  if (!own || !own->overrides) scope.tint = scope.tint * kShaded;
}
