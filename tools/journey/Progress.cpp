#include "journey/Progress.h"

#include <fmt/format.h>

#include <algorithm>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/scene/Clock.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/bar/HeaderScore.h"
#include "journey/Diary.h"
#include "journey/Sight.h"
#include "map/road/Pass.h"
#include "play/GameManager.h"
#include "state/save/GameData.h"

namespace {

constexpr long kMinute = 60 * 60;  // frames

}  // namespace

void Progress::Check() {
  const int opened = GameData::instance()->openedLevel;
  if (std::exchange(_opened, opened) != opened) CheckResults();
  FollowLevel();

  const long now = engine::clock().Frame();
  const bool waits = GameManager::current || Pass::IsUnderWay();
  if (!waits || Sight::IsCovered()) _lastWindow = now;
  if (now - std::max(_lastMove, _lastWindow) > kMinute)
    DeadEnd(GameManager::current ? "a level stands still" : "the way back from a won level never ends");
  if (now - _lastMove > 30 * kMinute) DeadEnd("nothing leads into a level");
}

void Progress::CheckResults() {
  const GameData& player = *GameData::instance();
  long stars = 0, score = 0;
  for (const auto& [level, result] : player.levelStatistics) {
    stars += result.level_star;
    score += result.level_score;
  }
  const int won = player.openedLevel - (player.GetLevelScore(player.openedLevel) > 0 ? 0 : 1);
  if (won < _diary.won || stars < _diary.stars || score < _diary.score) {
    _diary.Fault(fmt::format("progress went back: level {} to {}, stars {} to {}, score {} to {}", _diary.won,
                             won, _diary.stars, stars, _diary.score, score));
  }
  if (won > _diary.won + 1) _diary.Fault(fmt::format("from level {} straight to {}", _diary.won, won));
  if (won > _diary.won) _diary.tries = 0;
  _diary.won = won;
  _diary.stars = stars;
  _diary.score = score;
}

void Progress::Excuse() { _lastMove = engine::clock().Frame(); }

void Progress::FollowLevel() {
  constexpr int kMostTries = 200;
  const Ref<GameManager> game = GameManager::current;
  if (!game || !game->level || !HeaderMoves::current || !HeaderScore::current) return;
  const long state = HeaderScore::current->score * 1000L + HeaderMoves::current->MoveCount;
  if (std::exchange(_state, state) != state) Excuse();
  if (std::exchange(_level, game->Object().Id()) == game->Object().Id()) return;

  CheckResults();
  Excuse();
  ++_levelsBegun;
  const GameData& player = *GameData::instance();
  const int number = game->level->LevelNumber;
  const char* kind = player.IsDragonLevel()               ? "snail race"
                     : player.PirateKingId > 0            ? "pirate king"
                     : player.HardLevelId > 0             ? "hard chapter"
                     : player.SilverCoinId > 0            ? "silver chest"
                     : number > LevelFactory::TotalLevels ? "coins"
                     : number <= _diary.won               ? "again"
                                                          : "road";
  _diary.Count("levels", kind);
  _diary.Whisper(fmt::format("begins {} ({})", number, kind));
  if (player.HardLevelId > 0 ? number != player.HardLevelId : player.PirateKingId > 0)
    _diary.Fault(fmt::format("another level than its own is played for the {}", kind));
  if (std::string_view(kind) != "road") return;
  if (number > player.openedLevel) _diary.Fault("a level is played that is still locked");
  if (++_diary.tries % kMostTries == 0 && _diary.randomFrames == 0)  // which spoils most tries
    _diary.Fault("neither boosters nor moves win this level");
}

void Progress::DeadEnd(std::string_view what) {
  _diary.Fault(fmt::format("dead end: {}", what));
  _diary.Whisper(engine::world().Dump());
  _isAtDeadEnd = true;
}
