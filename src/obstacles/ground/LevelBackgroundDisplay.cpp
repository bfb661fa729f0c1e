#include "obstacles/ground/LevelBackgroundDisplay.h"

#include "board/CellCodes.h"
#include "board/Level.h"
#include "engine/scene/Templates.h"
#include "obstacles/ground/CellBackgroundControl.h"
#include "obstacles/ground/Teleporter.h"

namespace {

bool IsBetween(int code, int first, int last) { return code >= first && code <= last; }

bool HasGround(int code) {
  return code > 0 || code == cell::kBare || IsBetween(code, -8, -3) || IsBetween(code, -19, -13) ||
         IsBetween(code, -28, -23);
}

// Holes of one code between a cell and the next one below it, if neither holds what stays for good: pieces
// fall there. Others look like no cell at all.
bool IsPassage(const Level& level, int column, int row, int hole) {
  const auto isHole = [&](int at) { return level.Has(column, at) && level.Map.Get(column, at) == hole; };
  const auto takesPieces = [&](int at) {
    return HasGround(level.Map.Get(column, at)) && !level.getMapIsUnbreakable(column, at);
  };
  if (!isHole(row)) return false;
  int below = row, above = row;
  while (isHole(below)) --below;
  while (isHole(above)) ++above;
  return takesPieces(below) && takesPieces(above);
}

}  // namespace

std::vector<Ref<SceneObject>> LevelBackgroundDisplay::CreateBackGround(const Level& level) {
  std::vector<Ref<SceneObject>> tiles = CreateMain(level);
  CreateBorder(level);
  return tiles;
}

// --- Tiles ---

std::vector<Ref<SceneObject>> LevelBackgroundDisplay::CreateMain(const Level& level) {
  for (SceneObject* old : std::vector(Object().Children())) old->Destroy();
  backgroundNodeList = Grid<Ref<SceneObject>>(level.Columns, level.Rows);
  std::vector<Ref<SceneObject>> tiles;
  for (int column = 0; column < level.Columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) {
      if (IsPassage(level, column, row, cell::kPassage))
        tiles.push_back(AddTile(cellBackground[2], column, row));
      if (!HasGround(level.Map.Get(column, row))) continue;
      tiles.push_back(AddTile(cellBackground[(column + row) % 2], column, row));
      backgroundNodeList.Set(column, row, tiles.back());
    }
  }
  return tiles;
}

void LevelBackgroundDisplay::ShowUnseenWays(const Level& level) {
  if (!level.HideSend) return;
  for (const Ref<Teleporter>& receiver : level.teleporters) {
    const Ref<Teleporter> sender = receiver ? receiver->target : nullptr;
    if (!sender || sender->Column != receiver->Column) continue;
    for (int row = receiver->Row + 1; row < sender->Row; ++row) {
      if (IsPassage(level, receiver->Column, row, cell::kNone))
        AddTile(cellBackground[2], receiver->Column, row);
    }
  }
}

Ref<SceneObject> LevelBackgroundDisplay::AddTile(const std::string& tile, int column, int row) {
  const engine::Vec3 place{static_cast<float>(column), static_cast<float>(row), 1};
  const Ref<SceneObject> made = engine::Instantiate(tile, {.parent = &Object(), .position = place});
  if (!made) return nullptr;
  CellBackgroundControl& cell = made->Add<CellBackgroundControl>();
  cell.column = column;
  cell.row = row;
  return made;
}

// --- The rim ---

void LevelBackgroundDisplay::CreateBorder(const Level& level) {
  for (int column = 0; column <= level.Columns; ++column) {
    for (int row = 0; row <= level.Rows; ++row) {
      if (GetNode(row, column)) AddSides(column, row);
      AddCorner(column, row);
    }
  }
}

void LevelBackgroundDisplay::AddRim(const std::string& piece, engine::Vec2 place, int quarterTurns) {
  engine::Instantiate(
      "UI/TileLayer/" + piece,
      {.parent = &Object(), .position = place, .rotation = 90.f * static_cast<float>(quarterTurns % 4)});
}

// The middles of a tile's open sides.
void LevelBackgroundDisplay::AddSides(int column, int row) {
  constexpr struct {
    int column, row;
  } kSides[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};  // counter-clockwise, like the turns
  for (int side = 0; side < 4; ++side) {
    const auto [right, up] = kSides[side];
    if (GetNode(row + up, column + right)) continue;
    AddRim("edge",
           {static_cast<float>(column) + 0.5f * static_cast<float>(right),
            static_cast<float>(row) + 0.5f * static_cast<float>(up)},
           side);
  }
}

// The point at the lower left of a cell. What is drawn there depends on the four cells around it.
void LevelBackgroundDisplay::AddCorner(int column, int row) {
  const auto has = [&](int right, int up) -> bool { return !!GetNode(row + up, column + right); };
  const bool around[] = {has(0, 0), has(-1, 0), has(-1, -1), has(0, -1)};  // counter-clockwise
  const engine::Vec2 place{static_cast<float>(column) - 0.5f, static_cast<float>(row) - 0.5f};
  for (int i = 0; i < 4; ++i) {
    const bool here = around[i], next = around[(i + 1) % 4], across = around[(i + 2) % 4],
               last = around[(i + 3) % 4];
    if (!here && next && last) AddRim("cornerin", place, i);
    if (here && !next && !across && !last) AddRim("cornerout", place, i + 2);
    if (here && next && !across && !last) AddRim("edge", place, i + 3);
  }
}
