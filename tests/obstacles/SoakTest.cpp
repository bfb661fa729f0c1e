#include <fmt/format.h>

#include <algorithm>
#include <cstdlib>

#include "app/Rooms.h"
#include "board/Covers.h"
#include "board/LevelFactory.h"
#include "engine/base/Random.h"
#include "engine/scene/Scenes.h"
#include "factory/ItemRegistry.h"
#include "factory/MapCodes.h"
#include "levels/MixedLevel.h"
#include "obstacles/ObstacleCollect.h"
#include "play/Judge.h"
#include "play/Pilot.h"
#include "support/Board.h"
#include "support/Log.h"

namespace {

constexpr int kNumber = 9902, kMoves = 25, kMovesAfterLeaving = 3;

GameManager& Game() { return *GameManager::current; }
Level& TheLevel() { return *Game().level; }

std::vector<Cell> AllCells() {
  std::vector<Cell> cells;
  for (int row = 0; row < TheLevel().Rows; ++row) {
    for (int column = 0; column < TheLevel().Columns; ++column) cells.push_back({column, row});
  }
  return cells;
}

bool Stands(const Ref<Block>& block) {
  return block && std::ranges::any_of(block->Cells(), [&](Cell cell) {
           return TheLevel().BlockMap.Get(cell.Column, cell.Row) == block ||
                  TheLevel().BlockMapTop.Get(cell.Column, cell.Row) == block;
         });
}

// Notes every obstacle that comes onto the board, to hold the level's counts against those that have gone.
class Ledger {
 public:
  explicit Ledger(const LevelData& record) : _codes(record.Map) {}

  void Look() {
    for (const auto& [column, row] : AllCells()) {
      Note(TheLevel().BlockMap.Get(column, row));
      Note(TheLevel().BlockMapTop.Get(column, row));
    }
  }

  std::string FindFault() const {
    // These grow, or pieces and floors count for them, too.
    constexpr std::string_view kUnbooked[] = {"Fire", "ColorCrate", "BlueBerryJam", "Succulent", "ColdCola"};
    for (const Level::Objective& objective : TheLevel().Objectives()) {
      if (std::ranges::count(kUnbooked, objective.name) > 0) continue;
      int least = 0, most = 0, entries = 0;
      for (const Entry& entry : _entries) {
        if (entry.objective != objective.name) continue;
        const bool isGone = !Stands(entry.block);
        least += isGone && !entry.leavesRocks ? entry.all : 0;
        most += entry.isEndless ? objective.all : isGone || entry.byKind ? entry.all : 0;
        ++entries;
      }
      const int counted = objective.all - objective.left;
      if (entries > 0 && (counted < std::min(least, objective.all) || counted > most))
        return fmt::format("{} {} are counted, and {} to {} cleared", counted, objective.name, least, most);
    }
    return "";
  }

 private:
  struct Entry {
    Ref<Block> block;
    std::string objective;
    int all = 1;
    bool byKind = false, isEndless = false;
    bool leavesRocks = false;  // the blast that broke it may take them before they are seen
  };

  void Note(const Ref<Block>& block) {
    if (!block || std::ranges::count(_entries, block, &Entry::block) > 0) return;
    Entry& entry = _entries.emplace_back(Entry{.block = block});
    const Ref<ObstacleCollect> counts = block->Get<ObstacleCollect>();
    if (!counts) return;
    entry.objective = counts->ObstacleName;
    entry.byKind = counts->countedByKind;
    const std::optional<ItemOfCode> item = FindItemOfCode(_codes.Get(block->column, block->row));
    const ItemRow* row = item ? ItemRegistry::instance().Find(item->name) : nullptr;
    if (!row || row->objective.name != entry.objective || !entry.byKind) return;
    entry.isEndless = row->unbreakable;
    entry.leavesRocks = item->name.ends_with("Boulder");
    entry.all = row->unbreakable ? 0 : row->objective.all;
  }

  Grid<int> _codes;
  std::vector<Entry> _entries;
};

std::string FindFaultAt(int column, int row) {
  const Level& level = TheLevel();
  const int code = level.Map.Get(column, row), top = level.MapTop.Get(column, row);
  const Ref<Block> block = level.BlockMap.Get(column, row);
  const Ref<Jewel> piece = level.GetJewel(column, row);
  const bool holdsPiece = level.IsLockJewel(column, row) || code == 15;
  if (block && !block->Object().ActiveInScene()) return "a hidden obstacle";
  if (block && piece && !holdsPiece) return "a piece in an obstacle";
  if (!block && holdsPiece) return "a lock without a chain";
  if (!block && !piece && top == cover::kNone && !level.IsCellEmpty(column, row)) return "a dead cell";
  if (!block && code == 20) return "a cell that stays reserved";
  if (!cover::IsCurtain(top) &&
      (top != cover::kNone) != static_cast<bool>(level.BlockMapTop.Get(column, row)))
    return "a cover and its code differ";
  if (piece && (piece->IsSwipe || piece->IsDestroyed || !piece->AllowMove)) return "a busy piece";
  return "";
}

std::string FindFault() {
  for (const auto& [column, row] : AllCells()) {
    if (const std::string fault = FindFaultAt(column, row); !fault.empty())
      return fmt::format("{} at ({}, {})", fault, column, row);
  }
  return Pilot::FindFault(Game());
}

std::string Text(const LevelSettings& level) {
  std::string text;
  for (int row = level.Rows - 1; row >= 0; --row) {
    for (const Grid<int>* layer : {&level.Map, &level.MapTop, &level.MapDown}) {
      for (int column = 0; column < level.Columns; ++column)
        text += fmt::format("{:{}}", layer->Get(column, row), layer == &level.Map ? 6 : 3);
      text += "  |";
    }
    text += '\n';
  }
  for (const DropLocation& drop : level.AllDrop)
    text += fmt::format("{} at ({}, {})\n", drop.dropName, drop.column, drop.row);
  return text;
}

// One mixed board in the level's own scene. Each step answers what is wrong, or nothing.
class Soak {
 public:
  explicit Soak(std::uint64_t seed)
      : _world({.seed = seed, .templates = AddRooms}), _dice(seed), _record(MixedLevel(kNumber, seed)) {
    LevelFactory::Add({.first = kNumber, .last = kNumber, .GetLevel = [this](int) { return _record; }});
    LevelFactory::CurrentLevel = kNumber;
  }

  // It is left in the middle of a move, and begun anew.
  std::string Run() {
    std::string fault = Play(kMoves);
    if (fault.empty()) {
      if (!IsOver()) Act();
      _world.Run(_dice.Range(0.f, 1.5f));
      fault = Play(kMovesAfterLeaving);
    }
    return fault.empty() ? fault : fault + '\n' + Text(_record) + "has become\n" + Text(TheLevel());
  }

 private:
  std::string Play(int moves) {
    engine::scenes().Load("PlayNew");
    _world.Run(0.1);
    _ledger.emplace(_record);
    for (int move = 0; move <= moves; ++move) {
      if (move > 0) Act();
      const bool rests = Settle();
      if (IsOver()) break;
      std::string fault = rests ? FindFault() : "it doesn't come to rest\n" + _world.Dump();
      if (fault.empty()) fault = _ledger->FindFault();
      for (const std::string& line : support::TakeErrors()) fault += '\n' + line;
      if (!fault.empty()) return fmt::format("move {} of {}: {}", move, moves, fault);
    }
    return "";
  }

  // A countdown has run out, or no deal has a move.
  static bool IsOver() { return Game().loadingBoradObj || Game().GameMode == GameModes::MissionFailed; }

  // A booster may follow at the first moment at which the player could use it.
  void Act() {
    if (_dice.Chance(0.7f)) {
      Game().MakeMove(Judge(TheLevel()).BestMove());
      Wait(0.3);
    }
    while (_dice.Chance(0.5f)) {
      for (int frames = 0; frames < 600 && !Game().TakesGestures(); ++frames) Step();
      if (!Game().TakesGestures()) return;
      UseBooster();
      Wait(_dice.Range(0.1f, 0.5f));
    }
  }

  void UseBooster() {
    constexpr const char* kBoosters[] = {"SilverBooster", "GoldBooster", "OrbBooster"};
    const int column = _dice.Range(0, TheLevel().Columns), row = _dice.Range(0, TheLevel().Rows);
    if (_dice.Chance(0.7f)) return Game().processBooster(column, row, "Lightening");
    if (_dice.Chance(0.15f)) return Game().UpdateAllJewel(true);
    if (Game().CanSelete(column, row))
      Game().processBooster(TheLevel().GetJewel(column, row), kBoosters[_dice.Range(0, 3)]);
  }

  // What waits for a quiet board, or for a place, sets off within a second.
  bool Settle() {
    constexpr int kCalm = 60, kPatience = 120 * 60;  // frames
    for (int frames = 0, calm = 0; frames < kPatience && !IsOver(); ++frames) {
      Step();
      calm = Game().TakesGestures() && Game().NotNeedWait() && Game().CanTriggerAutoMatch() ? calm + 1 : 0;
      if (calm == kCalm) return true;
    }
    return false;
  }

  void Wait(double seconds) {
    for (int frame = 0; frame < seconds * 60; ++frame) Step();
  }

  void Step() {
    _ledger->Look();
    _world.Step();
  }

  engine::World _world;
  engine::Random _dice;
  LevelData _record;
  std::optional<Ledger> _ledger;
};

int Wish(const char* name, int otherwise) {
  const char* wish = std::getenv(name);
  return wish ? std::atoi(wish) : otherwise;
}

// SOAK=2000 plays that many boards, and SOAK_FROM=29 begins with that one.
TEST(MixedBoards, AlwaysComeToRestInGoodOrder) {
  const int first = Wish("SOAK_FROM", 1), boards = Wish("SOAK", 30);
  for (int seed = first; seed < first + boards; ++seed) {
    const std::string fault = Soak(seed).Run();
    if (!fault.empty()) ADD_FAILURE() << "board " << seed << ", " << fault;
  }
}

}  // namespace
