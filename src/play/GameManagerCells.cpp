#include "board/Level.h"
#include "obstacles/Chrocodile.h"
#include "play/GameManager.h"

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
  const int cover = GetTopReinforceLevel(column, row);
  return cover >= 20 && cover < 24;
}

bool GameManager::IsReinforce(int column, int row) const {
  const int cover = GetTopReinforceLevel(column, row);
  return cover >= 1 && cover <= GetReinforceLevelMax();
}

bool GameManager::IsWindowBland(int column, int row) const {
  return GetTopReinforceLevel(column, row) == 2181;
}

bool GameManager::ReinforceIsCurtain(int column, int row) const {
  return GetTopReinforceLevel(column, row) > 19;
}

bool GameManager::GetIsUnrivaled(int column, int row) const { return level->IsUnrivaled(column, row); }

bool GameManager::IsChrocodile(int column, int row) const {
  for (const Ref<Chrocodile>& chrocodile : chrocodiles) {
    if (chrocodile && chrocodile->Column == column && chrocodile->Row == row) return true;
  }
  return false;
}
