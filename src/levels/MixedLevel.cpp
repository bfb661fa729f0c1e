#include "levels/MixedLevel.h"

#include <algorithm>
#include <iterator>
#include <map>
#include <string>
#include <vector>

#include "board/LevelData.h"
#include "engine/base/Random.h"
#include "factory/ItemRegistry.h"
#include "factory/MapCodes.h"

namespace {

constexpr int kSide = 9, kLower = 6;  // obstacles keep to the lower rows, so that moves remain
constexpr int kFree = 1, kFiller = 53, kLastCode = 10100;
constexpr const char* kOutOfReach = "999";

// These need a path, a body or a partner, and are laid with it.
bool StandsAlone(std::string_view name) {
  constexpr std::string_view kFigures[] = {"Golf", "Weeder", "Gluttonous", "BombMachine", "Teleporter"};
  if (name == "Snake_6" || name == "Snake_7") return false;  // they leave a corner of their square free
  if (name.starts_with("Grass") && name != "GrassBall") return false;
  return std::ranges::none_of(kFigures, [name](std::string_view figure) { return name.starts_with(figure); });
}

// The codes by kind, so that a kind with many codes doesn't come more often than another.
std::vector<std::vector<int>> CodesByKind() {
  constexpr std::size_t kStem = 5;
  std::map<std::string, std::vector<int>> kinds;
  for (int code = -30; code < kLastCode; ++code) {
    if (const std::optional<ItemOfCode> item = FindItemOfCode(code)) {
      const ItemRow* row = ItemRegistry::instance().Find(item->name);
      if (row && (row->source || row->instead) && StandsAlone(item->name))
        kinds[item->name.substr(0, kStem)].push_back(code);
    } else if (const PieceOfCode* piece = FindPieceOfCode(code)) {
      kinds[std::to_string(static_cast<int>(piece->pool))].push_back(code);
    }
  }
  std::vector<std::vector<int>> codes;
  for (auto& [stem, ofKind] : kinds) codes.push_back(std::move(ofKind));
  return codes;
}

class Mixer {
 public:
  explicit Mixer(std::uint64_t seed) : _dice(seed) {}

  LevelData Mix() {
    Settle();
    LayFigures();
    Scatter();
    LayLayers();
    HangDrapes();
    AddFixtures();
    return _level;
  }

 private:
  template <class List>
  auto Any(const List& list) {
    return list[_dice.Range(0, static_cast<int>(std::size(list)))];
  }
  DropLocation AnyPlace(Size size = {}, std::string name = "") {
    return {_dice.Range(0, kSide + 1 - size.width), _dice.Range(0, kLower + 1 - size.height),
            std::move(name)};
  }

  void Settle() {
    _level.Map = Grid<int>(kSide, kSide, kFree);
    _level.MapTop = _level.MapDown = _level.MapPath = Grid<int>(kSide, kSide);
    _level.RealColumns = 0;
    _level.FixColumns = 0;
    _level.ObstacleName.clear();
    _level.MaxMoves = 999;
    _level.TargetScore = 999999999;
    _level.BombPhase = 20;
    _level.Lottery = "2:3,116:8,-7";
    _level.DuckType = "3,-19:115,4";
    _level.DuckTotalNum = 99;
    _level.GrassBallTotalNum = 20;
    _level.ArrowHitMax = _level.FortHitMax = _dice.Chance(0.5f) ? 999 : 3;
    _level.PuzzleType = 10;
    _level.PuzzleType2 = 11;
    _level.PuzzleType3 = _level.PuzzleType4 = _dice.Range(0, 16);
    _level.PType1 = "2,116";
  }

  // Each along a row of its own. What is scattered afterwards lies in a ball's way, too.
  void LayFigures() {
    constexpr int kGolfMark = 10, kBall = 2158;
    constexpr struct {
      int head, body, end;
    } kFigures[] = {{kBall, kFree, 2162}, {2172, 9001, 2182}, {800, 801, 801}, {980, 981, 981}};
    int row = _dice.Range(0, 3);
    for (const auto& [head, body, end] : kFigures) {
      if (_dice.Chance(0.2f)) {
        const int first = _dice.Range(0, 3), last = first + _dice.Range(3, 7);
        for (int column = first + 1; column < last; ++column) {
          _level.Map.Set(column, row, body);
          if (head == kBall) _level.MapPath.Set(column, row, kGolfMark);
        }
        _level.Map.Set(first, row, head);
        _level.Map.Set(last, row, end);
        AskFor(head);
      }
      ++row;
    }
  }

  // A few kinds, and a few of each.
  void Scatter() {
    const std::vector<std::vector<int>> kinds = CodesByKind();
    for (int kind = 0; kind < 9; ++kind) {
      const std::vector<int> codes = Any(kinds);
      for (int count = _dice.Range(1, 5); count > 0; --count) Put(Any(codes));
    }
  }

  void Put(int code) {
    const ItemRow* row = RowOf(code);
    const Size size = row ? row->size : Size();
    const DropLocation at = AnyPlace(size);
    std::vector<Cell> cells;
    for (int i = 0; i < size.width * size.height; ++i)
      cells.push_back({at.column + i % size.width, at.row + i / size.width});
    if (!std::ranges::all_of(cells, [&](Cell cell) { return IsFree(cell.Column, cell.Row); })) return;
    for (const Cell cell : cells) _level.Map.Set(cell.Column, cell.Row, kFiller);
    _level.Map.Set(at.column, at.row, code);
    AskFor(code);
  }

  void LayLayers() {
    constexpr int kFloors[] = {6, 7, 8, 23, 25, 28}, kCovers[] = {1, 2, 3, 4, 5, 9, 10, 14};
    for (int count = _dice.Range(0, 12); count > 0; --count) {
      const DropLocation at = AnyPlace();
      if (IsFree(at.column, at.row)) _level.MapDown.Set(at.column, at.row, Any(kFloors));
    }
    for (int count = _dice.Range(0, 8); count > 0; --count) {
      const DropLocation at = AnyPlace();
      if (!FindsCover(at)) _level.MapTop.Set(at.column, at.row, Any(kCovers));
    }
    constexpr const char* kSleepers[] = {"PenguinS_2x2", "PenguinL_2x1", "QV_21"};
    if (_dice.Chance(0.3f)) _level.AllDrop.push_back(AnyPlace({2, 2}, Any(kSleepers)));
  }

  void HangDrapes() {
    constexpr const char* kDrapes[] = {"Curtain23:r:9", "CurFe_2x3:g:9", "WindowBlind_2x3"};
    if (_dice.Chance(0.4f)) _level.AllDrop.push_back(AnyPlace({2, 3}, Any(kDrapes)));
  }

  void AddFixtures() {
    if (_dice.Chance(0.2f)) _level.Chrocodiles = {AnyPlace(), AnyPlace()};
    if (_dice.Chance(0.2f)) _level.HorizontalRopes = {AnyPlace()};
    if (_dice.Chance(0.2f)) _level.VerticalRopes = {AnyPlace()};
    if (_dice.Chance(0.2f)) _level.LeavesSpreadDrop = {{_dice.Range(0, kSide), kLower}};
    if (_dice.Chance(0.3f)) {  // downwards, or pieces could go round for ever
      _level.AllDrop.push_back({_dice.Range(0, kSide), kLower, "Send:101"});
      _level.AllDrop.push_back(AnyPlace({}, "Send:102"));
    }
  }

  bool IsFree(int column, int row) const { return _level.Map.Get(column, row) == kFree; }
  bool FindsCover(const DropLocation& at) const {
    const ItemRow* row = RowOf(_level.Map.Get(at.column, at.row));
    return row && row->plane == Plane::Cover;
  }

  static const ItemRow* RowOf(int code) {
    const std::optional<ItemOfCode> item = FindItemOfCode(code);
    return item ? ItemRegistry::instance().Find(item->name) : nullptr;
  }

  void AskFor(int code) {
    constexpr std::size_t kMostTexts = 8;
    const ItemRow* row = RowOf(code);
    std::vector<std::string>& asked = _level.ObstacleName;
    if (!row || row->objective.name.empty() || asked.size() == kMostTexts ||
        std::ranges::count(asked, row->objective.name) > 0)
      return;
    asked.push_back(row->objective.name);
    asked.push_back(row->unbreakable ? "8" : kOutOfReach);  // those that give for ever stop when it is met
  }

  engine::Random _dice;
  LevelData _level;
};

}  // namespace

LevelData MixedLevel(int number, std::uint64_t seed) {
  LevelData level = Mixer(seed).Mix();
  level.LevelNumber = number;
  return level;
}
