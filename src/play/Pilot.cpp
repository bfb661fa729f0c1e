#include "play/Pilot.h"

#include <algorithm>
#include <set>
#include <utility>

#include "board/CellCodes.h"
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "board/PoolManager.h"
#include "engine/files/Store.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/bar/HeaderScore.h"
#include "hud/offer/LoadingBoard.h"
#include "obstacles/boxes/ButtonBlack.h"
#include "obstacles/groups/Tortoise.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "play/Judge.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "tutorial/guide/HintManager.h"

namespace {

constexpr int kHardlyAChoice = 2;       // moves on the whole board
constexpr int kGlance = 6;              // frames that a player needs to see that the board rests
constexpr long kPatience = 30 * 60;     // frames in which nothing counts,
constexpr long kLongestTurn = 60 * 60;  // or in which one match brings the next

std::string At(const Jewel& piece) {
  return piece.color + " at (" + std::to_string(piece.column) + ", " + std::to_string(piece.row) + ")";
}

// Each of these takes many hits.
constexpr std::string_view kSlowGoals[] = {"Golf",       "BombBox", "Weeder", "Flower",   "GoldenDoll",
                                           "SilverDoll", "Lawn",    "Icicle", "ColdCola", "Battery",
                                           "CurFe",      "RG",      "Beryl"};

bool IsSlow(std::string_view goal) { return std::ranges::count(kSlowGoals, goal) > 0; }

// It is worked on for long before the first one counts.
bool BeginsLate(std::string_view goal) { return IsSlow(goal) || goal == "Tortoise" || goal == "Leaves"; }

// What is left as a player counts it: a thread of buttons goes at once, and so does a group of tortoises,
// once the last one is awake.
int ThingsLeft(const GameManager& game, const Level::Objective& goal) {
  if (goal.left <= 0) return 0;
  if (goal.name == "ButtonBlack") return ButtonBlack::CountThreads(*game.level);
  if (goal.name != "Tortoise") return goal.left;
  const auto sleeps = [](const Ref<Tortoise>& each) { return each && !each->CanCollect(); };
  std::ptrdiff_t asleep = 0;
  for (const auto& group : game.tortoises) asleep += std::ranges::count_if(group, sleeps);
  return static_cast<int>(asleep);
}

}  // namespace

Pilot::Result Pilot::Watch(int level) {
  _plays = false;
  engine::store().SetInt("hint_on", 1);  // it plays the hints that a player would see
  Configure::instance()->AutoRunLevel = true;
  return Play(level);
}

Pilot::Result Pilot::PlayToDecision(int level) {
  _seesShow = false;
  return Play(level);
}

Pilot::Result Pilot::Play(int level) {
  _result = {};
  const long start = _lastProgress = _lastTurn = engine::clock().Frame();
  LevelFactory::CurrentLevel = level;
  engine::scenes().Load("PlayNew");
  for (;;) {
    _world.Step();
    const long now = engine::clock().Frame();
    _result.frames = now - start;
    if (now - _lastProgress > kPatience || now - _lastTurn > kLongestTurn) {
      _result.end = End::Stuck;
      _result.trouble = _world.Dump();
      return _result;
    }
    const Ref<GameManager> game = GameManager::current.get();
    if (!game || !game->level) continue;
    Note(*game);
    if (HasEnded(*game)) return _result;
    Follow(*game);
    if (!_result.trouble.empty()) return _result;
  }
}

void Pilot::Note(GameManager& game) {
  const int moves = HeaderMoves::current ? HeaderMoves::current->MoveCount : 0;
  const int score = HeaderScore::current ? HeaderScore::current->score : 0;
  if (moves != _moves || score != _result.score) _lastProgress = engine::clock().Frame();
  _moves = moves;
  _result.score = score;
  if (game.GameMode == GameModes::Play) {
    _result.moves = moves;  // the show at the end uses them up
    _hasBegun = true;
  }
  // Obstacles may give more fruit than the level asks for.
  const int fruit = std::max(0, game.level->BananaLeft + PoolManager::current->GetActiveFruitCount());
  _result.objectives = fruit + (game.level->PuzzleHide ? game.level->GetMapContainsPuzzle() : 0);
  for (const Level::Objective& objective : game.level->Objectives()) _result.objectives += objective.left;

  const bool reshuffles = _hasBegun && game.GameMode == GameModes::Spawn;
  if (reshuffles && !_isReshuffling) ++_result.reshuffles;
  _isReshuffling = reshuffles;
}

void Pilot::NoteGaps(const Level& level) {
  int cells = 0, gaps = 0;
  for (int column = 0; column < level.Columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) {
      const int code = level.Map.Get(column, row);
      cells += code != cell::kNone && code != cell::kPassage;
      if (!level.IsCellEmpty(column, row) || level.BlockMap.Get(column, row)) continue;
      ++gaps;
      ++_empty[{column, row}];
    }
  }
  const float share = static_cast<float>(gaps) / static_cast<float>(std::max(cells, 1));
  _result.gaps += (share - _result.gaps) / static_cast<float>(++_rests);
  _result.dark = static_cast<int>(
      std::ranges::count_if(_empty, [this](const auto& cell) { return 2 * cell.second > _rests; }));
}

// Nothing of it counts, although the player works for it.
bool Pilot::HasSleepingGoal(const Level& level) {
  const auto sleeps = [&](const Level::Objective& goal) {
    if (goal.name == "LeavesSpread") return level.LeavesSpreadNum == _spread;
    return goal.all > 0 && goal.left == goal.all && !BeginsLate(goal.name);
  };
  const auto isAtItsTee = [this](const Ref<SceneObject>& ball) {
    const engine::Vec3 place = ball->Position();
    return _tees.try_emplace(ball.get(), place).first->second == place;
  };
  const bool lacksFruit =
      _fruit > 0 && level.BananaLeftAll == _fruit && PoolManager::current->GetActiveFruitCount() == 0;
  return std::ranges::any_of(Configure::instance()->GolfLists, isAtItsTee) || lacksFruit ||
         std::ranges::any_of(level.Objectives(), sleeps);
}

// One or two things are left of many: where no line passes, the player waits for them.
bool Pilot::Lingers(const GameManager& game, int asked) {
  constexpr int kLast = 2, kMany = 7;
  int things = asked;
  bool takesLong = false;
  for (const Level::Objective& goal : game.level->Objectives()) {
    things += ThingsLeft(game, goal) - std::max(goal.left, 0);
    takesLong |= goal.left > 0 && IsSlow(goal.name);
  }
  _things = std::max(_things, things);
  return things > 0 && things <= kLast && _things >= kMany && !takesLong;
}

void Pilot::NoteGoals(const GameManager& game) {
  const Level& level = *game.level;
  constexpr int kFirstMoves = 3;
  int asked = _result.objectives, reached = 0;
  for (const Level::Objective& goal : level.Objectives()) {
    if (goal.name == "LeavesSpread") asked += std::max(0, goal.all - level.LeavesSpreadNum);  // it counts up
    reached += goal.all > 0 && 5 * goal.left <= goal.all;
  }
  const int moves = _rests - 1;
  if (moves == 0) {
    _asked = asked, _reached = reached;
    _spread = level.LeavesSpreadNum, _fruit = level.BananaLeftAll;
  }
  if (_asked == asked) ++_result.idle;
  if (HasSleepingGoal(level)) _result.asleep = _rests;
  if (Lingers(game, asked)) ++_result.lingering;
  if (moves <= kFirstMoves) _result.early = reached - _reached;
}

bool Pilot::HasEnded(GameManager& game) {
  // Side levels have neither a result nor a second try: they go straight back to the map.
  const bool leaves = _hasBegun && GameData::instance()->IsLoadingShow;
  const bool isCleared = game.GameMode == GameModes::LevelCleared;
  if ((isCleared && (leaves || !_seesShow)) || (_seesShow && SceneObject::Find("LevelEndWindow(Clone)"))) {
    _result.end = End::Won;
  } else if (game.IsAgainWin || leaves || SceneObject::Find("VolcanoPanel(Clone)")) {
    _result.end = End::Lost;
  } else {
    return false;
  }
  return true;
}

void Pilot::Follow(GameManager& game) {
  if (HintManager::current) return HintManager::current->Close_Guide();
  if (const Ref<SceneObject> offer = game.loadingBoradObj; offer && offer->ActiveInScene())
    return offer->Get<LoadingBoard>()->CloseWin();
  if (game.GameMode != GameModes::Play) _lastTurn = engine::clock().Frame();
  const bool rests = game.TakesGestures() && game.NotNeedWait() && game.CanTriggerAutoMatch();
  _restingFrames = rests ? _restingFrames + 1 : 0;
  if (_restingFrames < (_plays ? kGlance : 1)) return;  // the game's own play needs no glance
  _lastTurn = engine::clock().Frame();
  if (!_plays) return;
  _restingFrames = 0;
  NoteGaps(*game.level);
  NoteGoals(game);
  _result.trouble = FindFault(game);
  if (!_result.trouble.empty()) return;
  Judge judge(*game.level);
  game.MakeMove(judge.BestMove());
  if (!judge.HasAim()) ++_result.vain;
  if (judge.Choice() <= kHardlyAChoice) ++_result.narrow;
}

std::string Pilot::FindFault(GameManager& game) {
  const PoolManager& pool = *PoolManager::current;
  if (!pool.JewelLockIds.empty()) return "a blast still holds the board";
  if (game.level->FindBestMatch().length() > 0) return "a match stands";
  std::set<std::pair<int, int>> cells;
  for (int kind = 0; kind < static_cast<int>(Pieces::count); ++kind) {
    for (const Ref<Jewel>& piece : pool.GetPieces(static_cast<Pieces>(kind))) {
      if (!piece || !piece->IsActive) continue;
      const int column = piece->column, row = piece->row;
      if (!cells.emplace(column, row).second) return "two pieces in one cell: " + At(*piece);
      if (piece->GetNextFallPosition() != Coordination{column, row})
        return "something could still fall: " + At(*piece);
      if (piece->Object().Position() != engine::Vec3(static_cast<float>(column), static_cast<float>(row)))
        return "a piece beside its cell: " + At(*piece);
    }
  }
  return "";
}
