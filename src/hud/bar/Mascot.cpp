#include <algorithm>

#include "board/Level.h"
#include "engine/device/Screen.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "hud/bar/Bars.h"
#include "hud/bar/DragonAniControl.h"
#include "play/GameManager.h"

using engine::Motion;

namespace {

// Looks over the upper edge of the board, between the moves and the objectives. Where a tall board leaves
// little room below the bar it is smaller.
class Perch : public Component {
 protected:
  void Started() override {
    const Ref<GameManager> game = GameManager::current;
    if (!game || !game->level || !game->GameCamera) return;
    constexpr float kEndOfBar = 344, kPlace = -230, kMost = 150, kLeast = 96, kOverlap = 56;  // units
    constexpr float kRim = 0.6f;  // from the middle of the last cell
    const Level& level = *game->level;
    const engine::Vec3 eye = game->GameCamera->Object().Position();
    const float zoom = game->GameCamera->size * game->ShowScale;  // it has just begun to come nearer
    const float cells = game->GameCamera->Aspect() * zoom * 2 / engine::Screen::kReference.x;  // a unit
    const float x = eye.x + kPlace * cells;
    int row = level.Rows - 1;
    while (row > 0 && level.IsNullCell(engine::RoundToInt(x), row)) --row;
    const float edge = static_cast<float>(row) + kRim;
    const float above = zoom - (edge - eye.y);  // cells up to the top of the screen
    const float size = std::clamp(above / cells - kEndOfBar + kOverlap, kLeast, kMost) * cells;
    Get<engine::Sprite>()->size = {size, size};
    Object().SetPosition({x, edge + size / 2});
  }
};

engine::ClipEvent Show(const char* picture) {
  return {.action = [picture](SceneObject& dragon) { dragon.Get<engine::Sprite>()->picture = picture; }};
}

const engine::ClipTable& Moods() {
  constexpr const char *kIdle = "ui/dragon_idle", *kDoze = "ui/dragon_doze", *kCheer = "ui/dragon_cheer",
                       *kFret = "ui/dragon_fret", *kSlump = "ui/dragon_slump";
  static const engine::ClipTable moods(
      {
          {.name = "D_Idle1", .length = 12, .events = {Show(kIdle)}, .next = "D_Idle2"},
          {.name = "D_Idle2",
           .length = 9,
           .motion = {Motion::Breathe(0.03f)},
           .events = {Show(kDoze)},
           .next = "D_Idle1"},
          {.name = "D_Praise",
           .length = 1.2,
           .motion = {Motion::Squash(0.15f)},
           .events = {Show(kCheer)},
           .next = "D_Idle1"},
          {.name = "D_fail",
           .length = 0.5,
           .motion = {Motion::Squash()},
           .events = {Show(kSlump)},
           .next = "D_failloop"},
          {.name = "D_failloop",
           .length = 3,
           .loop = true,
           .motion = {Motion::Breathe(0.03f)},
           .events = {Show(kSlump)}},
          {.name = "D_StapeLess",
           .length = 0.5,
           .motion = {Motion::Shake(0.05f)},
           .events = {Show(kFret)},
           .next = "D_StapeLess_Loop"},
          {.name = "D_StapeLess_Loop",
           .length = 1,
           .loop = true,
           .motion = {Motion::Rock(3)},
           .events = {Show(kFret)}},
          {.name = "D_StapeLess_Back",
           .length = 1,
           .motion = {Motion::Squash(0.15f)},
           .events = {Show(kCheer)},
           .next = "D_Idle1"},
          {.name = "D_Win",
           .length = 0.6,
           .loop = true,
           .motion = {Motion::Squash(0.15f)},
           .events = {Show(kCheer)}},
      },
      {{.from = "D_Praise", .to = "D_StapeLess_Loop", .on = "IsMoveLess", .afterEnd = true}});
  return moods;
}

}  // namespace

void AddMascot() {
  SceneObject& dragon = SceneObject::Make("Mascot");
  engine::Sprite& picture = dragon.Add<engine::Sprite>();
  picture.layer = kBarLayer;
  picture.order = kMascot;
  dragon.Add<Animator>().Use(Moods(), "D_Idle1");
  dragon.Add<DragonAniControl>();
  dragon.Add<Perch>();
}
