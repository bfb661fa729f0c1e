#include "board/Covers.h"
#include "board/Level.h"
#include "board/PoolManager.h"
#include "obstacles/ground/BananaArrowControl.h"
#include "obstacles/ground/CellBackgroundControl.h"
#include "obstacles/ground/Chrocodile.h"
#include "obstacles/ground/LevelBackgroundDisplay.h"
#include "obstacles/ground/Teleporter.h"
#include "play/GameManager.h"

// --- The ground ---

void GameManager::CreateBorder() {
  if (!levelBackgroundDisplay) return;
  nodes = levelBackgroundDisplay->CreateBackGround(*level);
  SetBorders();
}

void GameManager::SetBorders() {
  for (const Ref<SceneObject>& cell : nodes) SetBorder(cell);
}

// Fruits and parrots leave the board below the bottom row. An arrow shows where.
void GameManager::SetBorder(const Ref<SceneObject>& cell) {
  const Ref<CellBackgroundControl> ground = cell ? cell->Get<CellBackgroundControl>() : nullptr;
  if (!ground || ground->row != 0 || (level->BananaCount < 1 && level->ParrotFly < 1)) return;
  const int column = ground->column;
  const Ref<Teleporter> teleporter = level->GetTeleporterAtLocation(column, 0);
  if (teleporter && teleporter->Code % 2 != 0) return;  // it sends them elsewhere
  AddExitArrow(column, 0);
}

void GameManager::AddExitArrow(int column, int row) {
  // An exit amid the board points over the edge between two cells: what fills the lower one stays readable.
  const bool amid = row > 0 && !level->IsNullCell(column, row - 1);
  const engine::Vec3 place = Cell{column, row - 1}.Middle() + engine::Vec3{0, amid ? 0.45f : 0};
  const auto isThere = [&](const Ref<BananaArrowControl>& one) {
    return one && one->Object().Position() == place;
  };
  if (level->getMapIsUnbreakable(column, row) || std::ranges::any_of(level->ArrowEffects, isThere)) return;
  const PoolManager::Effect arrow = PoolManager::current->GetArrowEffect();
  if (!arrow) return;
  arrow->SetPosition(place);
  arrow->SetLocalScale(amid ? 0.6f : 1);
  arrow->SetActive(true);
  const Ref<BananaArrowControl> control = arrow->Get<BananaArrowControl>();
  if (!control) return;
  control->column = column;
  control->row = 0;
  level->AddArrowEffect(control);
}

// --- Covers of a cell ---

int GameManager::GetTopReinforceLevel(int column, int row) const {
  return level->GetTopReinforceLevel(column, row);
}

int GameManager::GetDownReinforceLevel(int column, int row) const {
  return level->GetDownReinforceLevel(column, row);
}

void GameManager::SetTopReinforceLevel(int column, int row, int id) {
  level->SetTopReinforceLevel(column, row, id);
}

bool GameManager::IsClouds(int column, int row) const { return level->IsClouds(column, row); }

bool GameManager::IsCurtain(int column, int row) const {
  return cover::IsCurtain(GetTopReinforceLevel(column, row));
}

bool GameManager::IsReinforce(int column, int row) const {
  return cover::IsReinforcement(GetTopReinforceLevel(column, row));
}

bool GameManager::IsWindowBland(int column, int row) const {
  return GetTopReinforceLevel(column, row) == cover::kBlind;
}

bool GameManager::ReinforceIsCurtain(int column, int row) const {
  return cover::IsShut(GetTopReinforceLevel(column, row));
}

bool GameManager::IsChrocodile(int column, int row) const {
  for (const Ref<Chrocodile>& chrocodile : chrocodiles) {
    if (chrocodile && chrocodile->Column == column && chrocodile->Row == row) return true;
  }
  return false;
}

// --- Neither the game nor a tool calls these ---

bool GameManager::GetIsUnrivaled(int column, int row) const { return level->IsUnrivaled(column, row); }
