/*
 * Finds pieces by cell or place, counts those on show, and tells whether the board is at rest.
 * Lookups by cell start from the index in _cells and then compare the piece's own column and row,
 * so that an entry is not taken on trust. Touches are turned into a cell first and go the same
 * way. AllJewelsLanded asks its cheap questions before the costly ones.
 */
#include <algorithm>
#include <cmath>

#include "board/Covers.h"
#include "board/Level.h"
#include "board/PoolManager.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

// The two overloads let CountShown serve pools of effects and pools of pieces alike.
bool IsShown(const SceneObject& object) { return object.ActiveInScene(); }
bool IsShown(const Jewel& jewel) { return jewel.Object().ActiveInScene(); }

template <class T>
int CountShown(const std::vector<Ref<T>>& pool) {
  return static_cast<int>(
      std::count_if(pool.begin(), pool.end(), [](const Ref<T>& one) { return one && IsShown(*one); }));
}

// What a piece's flags alone can tell.
bool Moves(const Jewel& jewel) {
  // A bouncing piece counts as calm here although it may not have landed; AllJewelsLanded puts the
  // full question to it later.
  return jewel.IsDestroyed || !jewel.AllowMove || !(jewel.IsLanded || jewel.IsBouncing);
}

}  // namespace

// The first active piece whose own position agrees decides the answer. If a cover hides it, the
// result is null and the search ends. Without a running level no cover is asked about.
Ref<Jewel> PoolManager::GetJewelAtCoordination(int column, int row) const {
  for (const Ref<Jewel>& each : _cells.At(column, row)) {
    const Jewel& jewel = *each;
    if (!jewel.IsActive || jewel.column != column || jewel.row != row) continue;
    const GameManager* game = GameManager::current.get();
    return game && game->level && cover::HidesPiece(game->GetTopReinforceLevel(column, row)) ? nullptr : each;
  }
  return nullptr;
}

// Unlike the lookup above, this ignores covers and does not ask whether a jewel of the cell is
// active.
Ref<Jewel> PoolManager::GetJewelAtLocation(int x, int y) const {
  for (const Ref<Jewel>& jewel : _cells.At(x, y)) {
    if (jewel->pool == Pieces::jewels && jewel->column == x && jewel->row == y) return jewel;
  }
  for (const Ref<Jewel>& jewel : _cells.Others()) {
    if (!jewel->IsActive) continue;
    const engine::Vec3 place = jewel->Object().Position();
    // The floats must match exactly, so a piece on its way between cells, say at y 4.5, is found
    // for neither row 4 nor row 5.
    if (place.x == static_cast<float>(x) && place.y == static_cast<float>(y)) return jewel;
  }
  return nullptr;
}

Ref<Jewel> PoolManager::GetJewelCanSelect(engine::Vec3 touchPosition) const {
  const Cell cell = Cell::Around(touchPosition);
  // Stricter than the lookup it calls: any reinforcement level other than 0 refuses the touch,
  // even one that leaves the piece visible. A game must be running, as `current` is used at once.
  if (GameManager::current->GetTopReinforceLevel(cell.Column, cell.Row) != 0) return nullptr;
  return GetJewelAtCoordination(cell.Column, cell.Row);
}

int PoolManager::GetActiveFruitCount() const { return CountShown(GetPieces(Pieces::fruits)); }
int PoolManager::GetActiveCollectCount() const { return CountShown(PoolOf(Effects::collectItem)); }

bool PoolManager::AllJewelsLanded() const {
  const GameManager* game = GameManager::current.get();
  if (!game || !game->level || game->shakingBombs > 0) return false;
  const CellIndex::Pieces& pieces = _cells.All();
  // Locks hold the answer back only while there are pieces in the index.
  if (!pieces.empty() && !JewelLockIds.empty()) return false;
  // Flags are quick to read. Only a board that looks calm is worth asking where its pieces could fall.
  if (std::any_of(pieces.begin(), pieces.end(), [](const Ref<Jewel>& jewel) { return Moves(*jewel); }))
    return false;

  const Level& level = *game->level;
  for (int column = 0; column < level.Columns; ++column) {
    const int top = level.Rows - 1;
    // An empty cell in the top row whose map item is below 100 means the board is not full yet,
    // even if each piece in it lies still. With 9 rows this looks at row 8.
    if (level.IsCellEmpty(column, top) && level.getLevelMapItemAtLocation(column, top) < 100) return false;
  }
  return std::all_of(pieces.begin(), pieces.end(),
                     [](const Ref<Jewel>& jewel) { return jewel->IsJewelLanded(); }) &&
         level.TeleportersLanded();
}

void PoolManager::RefreshDirts() {
  for (const Ref<Jewel>& dirt : GetPieces(Pieces::dirts)) {
    if (dirt && IsShown(*dirt)) dirt->RefreshSprite();
  }
}

// --- Neither the game nor a tool calls these ---

int PoolManager::GetActiveDirtCount() const { return CountShown(GetPieces(Pieces::dirts)); }

int PoolManager::GetActiveLilipadCount() const { return CountShown(GetPieces(Pieces::lilipads)); }

Ref<Jewel> PoolManager::GetJewelAtPosition(engine::Vec3 touchPosition) const {
  const Cell cell = Cell::Around(touchPosition);
  return GetJewelAtCoordination(cell.Column, cell.Row);
}

Ref<Jewel> PoolManager::GetJewelLaser() const {
  for (const Ref<Jewel>& jewel : GetJewels()) {
    if (jewel && jewel->IsActive && jewel->Object().tag == "laser") return jewel;
  }
  return nullptr;
}

// Callers can rely on the places: left, right, y - 1, y + 1, then the four diagonals. Places
// without a piece hold null, so the array has eight entries at the board's edge too.
std::array<Ref<Jewel>, 8> PoolManager::GetNeighborJewels(int x, int y) const {
  return {GetJewelAtLocation(x - 1, y),     GetJewelAtLocation(x + 1, y),
          GetJewelAtLocation(x, y - 1),     GetJewelAtLocation(x, y + 1),
          GetJewelAtLocation(x - 1, y - 1), GetJewelAtLocation(x - 1, y + 1),
          GetJewelAtLocation(x + 1, y - 1), GetJewelAtLocation(x + 1, y + 1)};
}

// Asks about the jewels above the cell, not the one in it: for row 3 those in row 4 and higher.
// With none above, the answer is true.
bool PoolManager::IsCellLanded(int column, int row) const {
  const CellIndex::Pieces& pieces = _cells.All();
  return std::none_of(pieces.begin(), pieces.end(), [&](const Ref<Jewel>& jewel) {
    return jewel->pool == Pieces::jewels && jewel->column == column && jewel->row > row &&
           !jewel->IsJewelLanded();
  });
}

bool PoolManager::IsColumnLanded(int column) const {
  const CellIndex::Pieces& pieces = _cells.All();
  return std::none_of(pieces.begin(), pieces.end(), [&](const Ref<Jewel>& jewel) {
    return jewel->pool == Pieces::jewels && jewel->column == column && !jewel->IsJewelLanded();
  });
}
