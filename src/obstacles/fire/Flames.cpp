#include "obstacles/fire/Flames.h"

#include "board/Level.h"
#include "board/ObstacleBuilder.h"
#include "board/PoolManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "factory/PlacePiece.h"
#include "obstacles/Recounts.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

bool CanBurn(const Jewel& piece) {
  const bool isProof = piece.IsBomb || piece.IsLilipad || piece.IsDirt || piece.PowerUp == Jewel::kOrb;
  const bool isBusy = piece.IsDestroyed || piece.IsSwipe || piece.IsMerger || !piece.AllowMove;
  return !isProof && !isBusy && !GameManager::current->level->BlockMap.Get(piece.column, piece.row);
}

void Ignite(Jewel& piece, Flame flame) {
  constexpr const char* kItems[] = {"Fire", "Inferno", "Blaze"};
  GameManager& game = *GameManager::current;
  game.AddItem({.name = kItems[static_cast<int>(flame)],
                .position = {piece.column, piece.row},
                .playAdmissionAnimation = true});
  if (piece.IsFruit) ++game.level->BananaLeft;
  game.OnJewelMove();
  RemovePiece(piece);
  IsFireTargetUpdate();
}

int SpreadFrom(Cell cell, Flame flame) {
  const GameManager& game = *GameManager::current;
  if (!game.AllowMove || !game.IsInPlay()) return 0;
  std::vector<Ref<Jewel>> fuel;
  for (const auto& [column, row] : game.level->GetNeighborCells(cell.Column, cell.Row, false)) {
    const Ref<Jewel> piece = PoolManager::current->GetJewelAtLocation(column, row);
    if (piece && piece->PowerUp == Jewel::kPlain && !piece->IsLocked() && CanBurn(*piece))
      fuel.push_back(piece);
  }
  if (flame == Flame::Fire && !fuel.empty())
    fuel = {fuel[engine::random().board.Range(0, static_cast<int>(fuel.size()))]};
  for (const Ref<Jewel>& piece : fuel) Ignite(*piece, flame);
  return static_cast<int>(fuel.size());
}
