#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

#include "board/Level.h"
#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Sprite.h"
#include "hud/LevelSwitches.h"
#include "hud/bar/Bars.h"
#include "hud/bar/BoardEdges.h"
#include "hud/bar/DragonAniControl.h"
#include "hud/bar/HeaderMoves.h"
#include "play/BoardFit.h"
#include "play/GameManager.h"

using engine::Motion;

namespace {

// The dragon sits on a point, and is so many cells large.
struct Seat {
  engine::Vec2 at;
  float size = 0;
};

// Astride two columns, with nothing of the board or on it beside its head.
Seat RoomiestSeat(const Level& level, float ceiling, float most) {
  Seat best;
  for (const engine::Vec2 ledge : LedgesOf(level)) {
    const float size = std::min(most, ceiling - ledge.y);
    if (size > best.size) best = {ledge, size};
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
    Sit();
    game->onBoardFitted.Add(this, &Perch::Sit);
  }

 private:
  void Sit() {
    constexpr float kMost = 170, kLeast = 100, kBelowBoosters = 136, kAside = -430;  // units
    const GameManager& game = *GameManager::current;
    const BoardFit& fit = game.boardFit;
    const float unit = fit.CellsPerUnit(), eye = game.GameCamera->Object().Position().x;
    Seat seat = RoomiestSeat(*game.level, fit.middle + fit.size - kEndOfTopBar * unit, kMost * unit);
    const bool isBelow = seat.size < kLeast * unit;
    Get<StepsBack>()->isBelow = isBelow;
    if (isBelow) seat = {{eye + kAside * unit, fit.middle - fit.size}, kBelowBoosters * unit};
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
    Hang();
    game->onBoardFitted.Add(this, &HangsFree::Hang);
  }
  void Deactivated() override {
    if (GameManager::current) GameManager::current->onBoardFitted.Remove(this);
  }

 private:
  void Hang() {
    constexpr float kSize = 150;
    constexpr float kLeft = -460, kRight = 230;  // the rest belongs to the signs of a boss and of a star more
    constexpr float kAside = -430, kBesideDragon = -282;
    const GameManager& game = *GameManager::current;
    const BoardFit& fit = game.boardFit;
    const engine::Vec3 dragon = game.dragonHead->Position();
    const float eye = game.GameCamera->Object().Position().x, unit = fit.CellsPerUnit(),
                half = kSize / 2 * unit;
    const bool dragonIsBelow = dragon.y < fit.middle - fit.size / 2;

    engine::Vec2 place{eye + (dragonIsBelow ? kBesideDragon : kAside) * unit, fit.middle - fit.size + half};
    const float below = fit.middle + fit.size - kEndOfTopBar * unit - half;
    const float margin = static_cast<float>(engine::screen().margins.left) / engine::screen().width *
                         engine::Screen::kReference.x;
    float nearest = std::numeric_limits<float>::max();
    for (float x = eye + (kLeft - margin) * unit; x <= eye + kRight * unit; x += unit * 10) {
      const float way = std::abs(x - dragon.x);
      if (way >= nearest || (!dragonIsBelow && way < half + 85 * unit) || !IsFree({x, below}, half)) continue;
      nearest = way;
      place = {x, below};
    }
    Object().SetPosition(place);
  }

  static bool IsFree(engine::Vec2 at, float half) {
    constexpr float kRim = 0.64f;
    const Level& level = *GameManager::current->level;
    for (int column = 0; column < level.Columns; ++column) {
      if (std::abs(at.x - static_cast<float>(column)) < half + kRim && at.y - half < UpperEdge(level, column))
        return false;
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
