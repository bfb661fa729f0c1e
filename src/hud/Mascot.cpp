#include "board/Level.h"
#include "engine/Sprite.h"
#include "hud/Bars.h"
#include "hud/DragonAniControl.h"
#include "play/GameManager.h"

using engine::Motion;

namespace {

// Looks over the upper edge of the board, a bit left of the objectives, and is as large on every board.
class Perch : public Component {
 protected:
  void Started() override {
    const Ref<GameManager> game = GameManager::current;
    if (!game || !game->level) return;
    const Level& level = *game->level;
    constexpr float kPlace = 0.25f, kHeight = 0.13f, kRim = 0.12f;  // shares of the width; cells
    const float wide = static_cast<float>(level.Columns) + 0.4f;
    const int column = static_cast<int>(static_cast<float>(level.Columns) * kPlace);
    int row = level.Rows - 1;
    while (row > 0 && level.IsNullCell(column, row)) --row;
    const float size = wide * kHeight;
    Get<engine::Sprite>()->size = {size, size};
    Object().SetPosition({wide * kPlace - 0.7f, static_cast<float>(row) + 0.5f + kRim + size / 2});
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
  dragon.Add<engine::Sprite>().order = kMascot;
  dragon.Add<Animator>().Use(Moods(), "D_Idle1");
  dragon.Add<DragonAniControl>();
  dragon.Add<Perch>();
}
