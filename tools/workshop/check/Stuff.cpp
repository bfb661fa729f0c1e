#include "workshop/check/Stuff.h"

#include <algorithm>
#include <array>
#include <vector>

#include "app/Rooms.h"
#include "engine/World.h"
#include "factory/ItemRegistry.h"
#include "factory/MapCodes.h"

namespace workshop {
namespace {

using enum Role;

constexpr int kLowestCode = -30, kHighestCode = 10070;
std::array<std::vector<Stuff>, std::size(kSheets)> known;

// What the factory can't tell. An item that has no row here is a block of its objective's family.
struct Row {
  int first, last;
  Role role;
  std::string_view family{};
  std::string_view objective{};  // where it counts through what it throws or leaves behind
  int gives = 1;
  int hits = 1, harder = 0;  // of the first code, and how many more each further one takes
};

// clang-format off
constexpr Row kMapRows[] = {
    {kVoid, kVoid, Void, "void"}, {kHole, kHole, Hole, "hole"}, {kEmpty, kEmpty, Jewel, "empty"},
    {37, 37, Filler}, {53, 53, Filler}, {55, 55, Filler}, {1053, 1053, Filler}, {1055, 1055, Filler},
    {100, 109, Teleporter}, {200, 209, Teleporter}, {300, 309, Teleporter},
    {2158, 2161, Walker, "Golf", "Golf"}, {2162, 2165, Walker, "Golf"},
    {2172, 2175, Walker, "Weeder", "Weeder"}, {2182, 2185, Walker, "Weeder", "Weeder"}, {9001, 9016, Walker, "Weeder"},
    {400, 400, Fixture, "trophy", "blue", kEndless}, {401, 401, Fixture, "trophy", "green", kEndless},
    {402, 402, Fixture, "trophy", "red", kEndless}, {403, 403, Fixture, "trophy", "pink", kEndless},
    {404, 404, Fixture, "trophy", "yellow", kEndless}, {405, 405, Fixture, "trophy", "Butterfly", kEndless},
    {406, 406, Fixture, "trophy", "Darts", kEndless}, {408, 408, Fixture, "trophy", "random", kEndless},
    {601, 601, Fixture, "RubberDuck", "RubberDuck", kEndless}, {651, 651, Fixture, "Sunflower", "Sunflower", kEndless},
    {966, 966, Fixture, "GrassBall", "Leaves", kEndless}, {970, 975, Fixture, "Helmet", "Helmet", kEndless},
    {2176, 2176, Fixture, "Glowworm", "Glowworm", kEndless},
    {962, 962, Block, "dolls", "SilverDoll", 9}, {965, 965, Block, "dolls", "SilverDoll", 8}, {965, 965, Block, "dolls", "GoldenDoll"},
    {968, 968, Block, "IceLocker", "ColdCola", 4}, {2179, 2179, Block, "pillow", "Feather", 4},
    {867, 869, Block, "lottery"}, {950, 951, Jewel, "HairBall", "HairBall", 1, 1, 1}, {72, 73, Jewel, "Spider", "Spider", 1, 1, 1},
    {9017, 9017, Block, "Succulent"},
    {52, 52, Block, "boulder", "SoftRock", 4, 3}, {54, 54, Block, "boulder", "HardRock", 4, 3},
};
constexpr Row kTopRows[] = {
    {1, 3, Lid, "Reinforce", "Reinforce", 1, 1, 1}, {4, 5, Veil, "Clouds", "Clouds", 1, 1, 1}, {9, 9, Veil, "Clouds", "Clouds", 1, 3},
    {6, 8, Veil, "Leaves", "Leaves", 1, 1, 1}, {10, 10, Veil, "Tile", "Tile"}, {11, 12, Chained, "Chain", "", 0, 1, 1},
    {13, 13, Chained, "Chain"}, {15, 16, Veil, "HairBall", "HairBall", 1, 1, 1},
};
constexpr Row kDownRows[] = {
    {6, 8, Veil, "Leaves", "Leaves", 1, 1, 1}, {23, 27, Veil, "Carpet", "Carpet"}, {28, 28, Veil, "Succulent", "Succulent"},
};
// clang-format on

Stuff& Entry(Sheet sheet, int code) { return known[sheet][code - kLowestCode]; }

void Learn(Sheet sheet, const Row& row) {
  for (int code = row.first; code <= row.last; ++code) {
    Stuff& stuff = Entry(sheet, code);
    stuff.role = row.role;
    stuff.family = row.family;
    stuff.hits = row.hits + row.harder * (code - row.first);
    if (!row.objective.empty()) stuff.gives[std::string(row.objective)] = row.gives;
  }
}

void LearnItem(Stuff& stuff, const ItemRow& item) {
  stuff.role = Block;
  stuff.family = item.objective.name.empty() ? item.name : item.objective.name;
  stuff.width = item.size.width;
  stuff.height = item.size.height;
  stuff.hits = std::max(item.lives, 1) + static_cast<int>(item.layer) + item.leaves;
  if (!item.objective.name.empty()) stuff.gives[item.objective.name] = item.objective.all;
  if (item.leaves > 0) stuff.gives["Leaves"] = 1;
}

struct PoolRow {
  Pieces pool;
  Role role;
  std::string_view objective;
};
constexpr PoolRow kPools[] = {
    {Pieces::bombs, Jewel, "bomb"},
    {Pieces::Butterflys, Jewel, "Butterfly"},
    {Pieces::Dartses, Jewel, "Darts"},
    {Pieces::fruits, Fruit, "fruit"},
    {Pieces::Parrots, Fruit, "Parrot"},
    {Pieces::lilipads, Loose, "lilipad"},
    {Pieces::lilipadsHard, Loose, "lilipad2"},
    {Pieces::lilipadStrongs, Loose, "lilipad3"},
    {Pieces::giftboxs, Loose, "GiftBox"},
    {Pieces::Snowmans, Loose, "Snowman"},
    {Pieces::Pumpkins, Loose, "Pumpkin"},
    {Pieces::Fossils, Loose, "Fossil"},
    {Pieces::Feathers, Loose, "Feather"},
    {Pieces::dirts, Loose, "dirt"},
};

// Butterflies and darts come bare, chained or locked, on none to three layers of leaves.
void LearnPiece(Stuff& stuff, const PieceOfCode& piece, int code) {
  const int place = code - piece.codes.first;
  const int lock = piece.allCovers ? (place + 1) % 3 : piece.lock;
  const int leaves = piece.allCovers ? (place + 1) / 3 : piece.leaves > 0 ? piece.leaves + place : 0;
  const auto* pool = std::ranges::find(kPools, piece.pool, &PoolRow::pool);
  stuff.role = pool != std::end(kPools) ? pool->role : Jewel;
  stuff.special = piece.power != PieceOfCode::None || piece.kind == PieceOfCode::Orb;
  stuff.hits = std::max(piece.points + lock + leaves, 1);
  if (piece.ownColor) stuff.color = std::abs(code) % 10 - 2;
  if (lock > 0 && stuff.role == Jewel) stuff.role = Chained;
  if (leaves > 0) stuff.gives["Leaves"] = 1;

  if (pool != std::end(kPools) || piece.kind == PieceOfCode::Random) {
    stuff.family = pool != std::end(kPools) ? pool->objective : "random";
    stuff.gives[stuff.family] = 1;
  } else {
    stuff.family = stuff.special ? "special"
                   : leaves      ? "Leaves"
                   : lock        ? "Chain"
                   : stuff.color ? "tinted"
                                 : "jewel";
  }
}

void LearnFromFactory() {
  const engine::World world({.templates = AddRooms});
  for (int code = kLowestCode; code <= kHighestCode; ++code) {
    const auto item = FindItemOfCode(code);
    const ItemRow* row = item ? ItemRegistry::instance().Find(item->name) : nullptr;
    if (row) LearnItem(Entry(kMap, code), *row);
    if (const PieceOfCode* piece = FindPieceOfCode(code); piece && !item)
      LearnPiece(Entry(kMap, code), *piece, code);
  }
}

void LearnTails() {
  for (const int head : {800, 810, 820, 830, 980, 985, 990, 995}) {
    const std::string_view objective = head < 900 ? "Icicle" : "BombBox";
    Learn(kMap, {head, head, Head, objective, objective});
    Learn(kMap, {head + 1, head + 1, Body, objective});
  }
}

// A coiled snake counts its stages, and takes less room with each that it has lost.
void LearnSnakes() {
  for (int stages = 1; stages <= 12; ++stages) {
    const int code = stages == 12 ? 36 : 420 + stages;
    Learn(kMap, {code, code, Block, "Snake", "Snake", stages});
    Entry(kMap, code).width = stages < 3 ? 1 : 2;
    Entry(kMap, code).height = stages < 6 ? 1 : stages < 11 ? 2 : 3;
  }
}

// The last digit of a puzzle's tile, and of a gift box, tells what it hides.
void LearnHidden() {
  for (const int first : {90, 190, 290, 390}) {
    Learn(kMap, {first, first + 9, Block, "puzzle"});
    Learn(kMap, {first + 1, first + 1, Block, "puzzle", "Crate"});
    Learn(kMap, {first + 2, first + 2, Block, "puzzle", "HardRock"});
    Learn(kMap, {first + 5, first + 5, Block, "puzzle", "Skull"});
    Learn(kMap, {first + 8, first + 8, Block, "puzzle", "Sunflower", kEndless});
  }
  for (const int first : {2100, 2110, 2120}) {
    Entry(kMap, first + 3).gives["Butterfly"] = 1;
    Entry(kMap, first + 8).gives["lilipad"] = 1;
  }
}

void LearnColors() {
  constexpr int kOfCrates[] = {1, 3, 2, 4, 5, 6};
  for (int i = 0; i < 6; ++i) {
    for (const int code : {-23 - i, 653 + i, 663 + i}) Entry(kMap, code).color = kOfCrates[i];
    for (const int code : {713 + i, 723 + i, 733 + i}) Entry(kMap, code).color = i + 1;
  }
  for (int i = 0; i < 5; ++i) Entry(kMap, 971 + i).color = Entry(kDown, 23 + i).color = i + 1;
}

// Lids and shutters that the factory's rows keep to themselves.
void LearnHits() {
  for (int code = 501; code <= 594; ++code) Entry(kMap, code).hits = code % 10;
  for (int code = 712; code <= 738; ++code) Entry(kMap, code).hits = (code - 700) / 10;
  for (int code = 841; code <= 866; ++code) Entry(kMap, code).hits = (code - 830) / 10;
  for (int code = 1052; code <= 1056; code += 2) Entry(kMap, code).hits = (code - 1050) / 2;
}

}  // namespace

Grid<int>& SheetOf(LevelData& level, Sheet sheet) {
  return *std::array{&level.Map, &level.MapTop, &level.MapDown, &level.MapPath}[sheet];
}

const Grid<int>& SheetOf(const LevelData& level, Sheet sheet) {
  return *std::array{&level.Map, &level.MapTop, &level.MapDown, &level.MapPath}[sheet];
}

int Stuff::Gives(std::string_view objective) const {
  const auto found = gives.find(objective);
  return found == gives.end() ? 0 : found->second;
}

void LearnStuff() {
  for (std::vector<Stuff>& sheet : known) sheet.assign(kHighestCode - kLowestCode + 1, {});
  LearnFromFactory();
  LearnHits();
  for (const Row& row : kMapRows) Learn(kMap, row);
  for (const Row& row : kTopRows) Learn(kTop, row);
  for (const Row& row : kDownRows) Learn(kDown, row);
  LearnTails();
  LearnSnakes();
  LearnHidden();
  LearnColors();
}

const Stuff& StuffOf(Sheet sheet, int code) {
  return Entry(sheet, code < kLowestCode || code > kHighestCode ? kLowestCode : code);
}

}  // namespace workshop
