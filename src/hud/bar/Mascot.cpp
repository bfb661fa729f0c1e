#include <algorithm>
#include <cmath>
#include <utility>

#include "board/Level.h"
#include "engine/device/Screen.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "hud/LevelSwitches.h"
#include "hud/bar/Bars.h"
#include "hud/bar/BoardEdges.h"
#include "hud/bar/DragonAniControl.h"
#include "hud/bar/HeaderMoves.h"
#include "play/GameManager.h"

using engine::Motion;

namespace {

constexpr float kRim = 0.64f;  // from the middle of a cell to the middle of the rim beside it

// The dragon sits on a point, and is so many cells large.
struct Seat {
  engine::Vec2 at;
  float size = 0;
};

bool IsTaken(const Level& level, int column, int row) {
  return (level.Has(column, row) && level.getLevelMapCodeAtLocation2(column, row) != 0) ||
         std::ranges::any_of(level.DropperLocations, [&](const DropperLocation& dropper) {
           return dropper.isShow == 1 && dropper.column == column && dropper.row + 1 == row;
         });
}

// The uppermost row of a column that holds anything; -1: none.
int TopOf(const Level& level, int column) {
  int row = level.Rows;
  while (row >= 0 && !IsTaken(level, column, row)) --row;
  return row;
}

// Astride two columns that end at one height, with nothing of the board or on it beside its head.
Seat RoomiestSeat(const Level& level, float ceiling, float most) {
  Seat best;
  for (int left = 0; left + 1 < level.Columns; ++left) {
    const int row = TopOf(level, left);
    if (row < 0 || TopOf(level, left + 1) != row || level.IsNullCell(left, row) ||
        level.IsNullCell(left + 1, row))
      continue;
    const float edge = static_cast<float>(row) + kRim, size = std::min(most, ceiling - edge);
    if (size > best.size) best = {{static_cast<float>(left) + 0.5f, edge}, size};
  }
  return best;
}

// Looks over the upper edge of the board. Where that leaves no room it looks over the lower edge of the
// screen.
class Perch : public Component {
 protected:
  void Started() override {
    const Ref<GameManager> game = GameManager::current;
    if (!game || !game->level || !game->GameCamera) return;
    constexpr float kMost = 170, kLeast = 100, kBelowBoosters = 136, kAside = -430;  // units
    const engine::Vec3 eye = game->GameCamera->Object().Position();
    const float zoom = game->GameCamera->size * game->ShowScale;  // it has just begun to come nearer
    const float unit = game->GameCamera->Aspect() * zoom * 2 / engine::Screen::kReference.x;  // in cells
    Seat seat = RoomiestSeat(*game->level, eye.y + zoom - kEndOfTopBar * unit, kMost * unit);
    if (seat.size < kLeast * unit) seat = {{eye.x + kAside * unit, eye.y - zoom}, kBelowBoosters * unit};
    for (const auto& picture : Object().GetAllInChildren<engine::Sprite>(true))
      picture->size = {seat.size, seat.size};
    Object().SetPosition({seat.at.x, seat.at.y + seat.size / 2});
  }
};

// Below the bar, as near to the dragon as the board lets it, or at the lower edge of the screen.
class HangsFree : public Component {
 protected:
  void Activated() override {
    const Ref<GameManager> game = GameManager::current;
    if (!game || !game->level || !game->GameCamera || !game->dragonHead) return;
    constexpr float kWidth = engine::Screen::kReference.x, kSize = 150;
    constexpr float kLeft = -460, kRight = 230;  // the rest belongs to the signs of a boss and of a star more
    constexpr float kAside = -430, kBesideDragon = -282;
    const engine::Camera& camera = *game->GameCamera;
    const engine::Vec3 eye = camera.Object().Position(), dragon = game->dragonHead->Position();
    const float unit = camera.Aspect() * camera.size * 2 / kWidth, half = kSize / 2 * unit;
    const bool dragonIsBelow = dragon.y < eye.y - camera.size / 2;

    engine::Vec2 place{eye.x + (dragonIsBelow ? kBesideDragon : kAside) * unit, eye.y - camera.size + half};
    const float below = eye.y + camera.size - kEndOfTopBar * unit - half;
    float nearest = kWidth;
    for (float x = eye.x + kLeft * unit; x <= eye.x + kRight * unit; x += unit * 10) {
      const float way = std::abs(x - dragon.x);
      if (way >= nearest || (!dragonIsBelow && way < half + 85 * unit) || !IsFree({x, below}, half)) continue;
      nearest = way;
      place = {x, below};
    }
    Object().SetPosition(place);
  }

 private:
  static bool IsFree(engine::Vec2 at, float half) {
    const Level& level = *GameManager::current->level;
    for (int column = 0; column < level.Columns; ++column) {
      const float top = static_cast<float>(TopOf(level, column)) + kRim;
      if (std::abs(at.x - static_cast<float>(column)) < half + kRim && at.y - half < top) return false;
    }
    return true;
  }
};

// It dozes only while the player does.
class WakesAtAMove : public Component {
 protected:
  void Update() override {
    if (!HeaderMoves::current) return;
    const int moves = HeaderMoves::current->GetMovesLeft();
    if (std::exchange(_moves, moves) == moves) return;
    Animator& mood = *Get<Animator>();
    if (mood.State().starts_with("D_Idle")) mood.Play("D_Idle1");
  }

 private:
  int _moves = 0;
};

engine::ClipEvent Show(std::string mood) {
  return {.action = [mood = std::move(mood)](SceneObject& dragon) {
    const ab_s5_dragon& both = *dragon.Get<ab_s5_dragon>();
    both.dragonOld->Get<engine::Sprite>()->picture = "ui/dragon_" + mood;
    both.dragonNew->Get<engine::Sprite>()->picture = "variants/ember_" + mood;
  }};
}

SceneObject& AddLook(SceneObject& dragon, std::string_view name) {
  engine::Sprite& picture = dragon.AddChild(name).Add<engine::Sprite>();
  picture.layer = kBarLayer;
  picture.order = kMascot;
  return picture.Object();
}

const engine::ClipTable& Moods() {
  constexpr const char *kIdle = "idle", *kDoze = "doze", *kCheer = "cheer", *kFret = "fret",
                       *kSlump = "slump";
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

void HangBesideMascot(SceneObject& gift) { gift.Add<HangsFree>(); }

SceneObject& AddMascot() {
  SceneObject& dragon = SceneObject::Make("Mascot");
  auto& looks = dragon.Add<ab_s5_dragon>();
  looks.dragonOld = AddLook(dragon, "Old");
  looks.dragonNew = AddLook(dragon, "New");
  dragon.Add<Animator>().Use(Moods(), "D_Idle1");
  dragon.Add<DragonAniControl>();
  dragon.Add<Perch>();
  dragon.Add<WakesAtAMove>();
  dragon.Add<StepsBack>();
  return dragon;
}
