#include <algorithm>

#include "board/Level.h"
#include "hud/bar/Header.h"
#include "journey/Diary.h"
#include "journey/Photographer.h"
#include "journey/Player.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "play/Judge.h"
#include "play/Pilot.h"
#include "tutorial/guide/HintHand.h"
#include "tutorial/guide/HintManager.h"

namespace {

engine::Vec2 PlaceOf(const Jewel& piece) { return piece.Object().Position().xy(); }

}  // namespace

bool Player::Play(GameManager& game) {
  constexpr int kGlance = 6;  // frames that it takes to see that the board rests
  const Ref<HintManager> lesson = HintManager::current;
  if (lesson && game.GameMode == GameModes::Hint) return Obey(*lesson);
  if (game.GameMode != GameModes::Play) return Browse();

  const bool rests = game.TakesGestures() && game.NotNeedWait() && game.CanTriggerAutoMatch();
  _restingFrames = rests ? _restingFrames + 1 : 0;
  if (_restingFrames < kGlance) return false;
  _restingFrames = 0;
  if (const std::string fault = Pilot::FindFault(game); !fault.empty()) _diary.Fault(fault);
  _photographer.SeeBoard(game.level->LevelNumber);

  if (!Header::current->ActiveBooster.empty()) {
    TapAnyCell(game);
  } else if (_mood.careless && _diary.dice.Chance(0.06f)) {
    _hand.Back();
  } else if (_diary.dice.Chance(0.004f * _mood.curiosity)) {
    return Browse();
  } else if (!UseBooster(game)) {
    Move(game);
  }
  return true;
}

bool Player::Obey(const HintManager& lesson) {
  Linger(15, 40);
  if (_photographer.Lingers(lesson)) return false;
  const bool isArmed = !Header::current->ActiveBooster.empty();
  if (!lesson.AllowedBooster.empty()) {
    const std::vector<Target> targets = Sight::Targets();
    const auto booster = std::ranges::find(targets, "Level/" + lesson.AllowedBooster, &Target::Name);
    if (booster != targets.end()) return Tap(*booster), true;
  } else if (!lesson.correctMove && isArmed) {
    const engine::Vec3 finger = HintHand::current->Object().Position();
    _hand.TapCell(static_cast<int>(std::lround(finger.x)), static_cast<int>(std::lround(finger.y)));
    return true;
  } else if (!lesson.correctMove && lesson.targetJewel && lesson.destinationJewel) {
    _hand.Swipe(PlaceOf(*lesson.targetJewel), PlaceOf(*lesson.destinationJewel));
    return true;
  }
  return Browse();
}

// An empty slot opens the shop.
bool Player::UseBooster(GameManager& game) {
  if (!_diary.dice.Chance(IsStuckAtLevel(_diary) && !_mood.careless ? 0.08f : 0.01f)) return false;
  const SceneObject* slot = Header::current->Boosters.at(_diary.dice.Range(0, Header::kBoosters)).get();
  for (const Target& target : Sight::Targets()) {
    if (target.object.get() != slot) continue;
    Tap(target);
    Linger(10, 30);
    return true;
  }
  return false;
}

void Player::Move(GameManager& game) {
  Match move = _mood.careless ? game.level->GetHintList() : Judge(*game.level).BestMove();
  if (move.length() > 1) {
    _hand.Swipe(PlaceOf(*move.jewels[0]), PlaceOf(*move.jewels[1]), 0.03);
  } else if (move.length() == 1) {
    _hand.TapCell(move.jewels[0]->column, move.jewels[0]->row);
  } else {
    TapAnyCell(game);
  }
}

void Player::TapAnyCell(const GameManager& game) {
  const int column = _diary.dice.Range(0, game.level->Columns);
  _hand.TapCell(column, _diary.dice.Range(0, game.level->Rows));
}
