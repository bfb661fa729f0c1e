#include <algorithm>

#include "board/CellCodes.h"
#include "board/Level.h"
#include "engine/draw/Visual.h"
#include "obstacles/ObstacleCollect.h"
#include "obstacles/covers/Curtain.h"
#include "obstacles/covers/CurtainFe.h"
#include "obstacles/covers/EleTile.h"
#include "obstacles/fire/Torch.h"
#include "obstacles/fire/TorchSwitch.h"
#include "obstacles/floor/EleBlueBerryJam.h"
#include "obstacles/floor/EleBlueBerryJamJar.h"
#include "obstacles/floor/Leaves.h"
#include "obstacles/floor/Penguin.h"
#include "obstacles/ghosts/Ghost.h"
#include "obstacles/ground/BananaArrowControl.h"
#include "obstacles/ground/Teleporter.h"
#include "obstacles/guns/RocketGun.h"
#include "pieces/Jewel.h"

namespace {

// Jam flows over simple obstacles and jars, not over others.
bool TakesJam(const Ref<Block>& block) {
  const auto* crate = dynamic_cast<const Crate*>(block.get());
  if (!crate) return false;
  if (const Ref<ObstacleCollect> collect = crate->Get<ObstacleCollect>()) {
    constexpr std::string_view simple[] = {"Crate", "HardRock", "SoftRock", "Skull", "ColorCrate"};
    return std::find(std::begin(simple), std::end(simple), collect->ObstacleName) != std::end(simple);
  }
  return crate->isColorCrate || dynamic_cast<const EleBlueBerryJamJar*>(crate);
}

}  // namespace

// --- Things on cells ---

Ref<Ghost> Level::GetGhostAtLocation(int column, int row) const { return GhostMap.Get(column, row); }
Ref<Leaves> Level::GetLeavesAtLocation(int column, int row) const { return LeaveMap.Get(column, row); }

Ref<Leaves> Level::GetLeavesColorAtLocation(int column, int row) const {
  Ref<Leaves> leaves = GetLeavesAtLocation(column, row);
  return leaves && leaves->iceColor != Leaves::IceColor::None ? leaves : nullptr;
}

bool Level::CheckLeavesHitLiveAtLocation(int column, int row, int checkMinLev) const {
  const Ref<Leaves> leaves = GetLeavesAtLocation(column, row);
  return leaves && leaves->HitLives < checkMinLev;
}

Ref<Penguin> Level::GetPenguinAtLocation(int column, int row) const { return PenguinMap.Get(column, row); }

PenguinLocation Level::GetPenguinCoverAtLocation(int column, int row) const {
  return PenguinCoverMap.Get(column, row);
}

bool Level::GetTileAtLocation(int column, int row) const {
  return static_cast<bool>(TileMap.Get(column, row));
}

bool Level::GetBlueBerryJamAtLocation(int column, int row) const {
  return static_cast<bool>(GetBlueBerryJamLocation(column, row));
}

Ref<EleBlueBerryJam> Level::GetBlueBerryJamLocation(int column, int row) const {
  return BlueBerryJamMap.Get(column, row);
}

bool Level::IsButterflyAttacking(int column, int row) const { return ButterflyAttackMap.Get(column, row); }

void Level::SetBlockLocation(const Ref<Block>& block, int column, int row) {
  if (Has(column, row)) BlockMap.Set(column, row, block);
}

void Level::SetBlockMapTopLocation(const Ref<Block>& block, int column, int row) {
  if (Has(column, row)) BlockMapTop.Set(column, row, block);
}

void Level::SetGhostLocation(const Ref<Ghost>& ghost, int column, int row) {
  if (Has(column, row)) GhostMap.Set(column, row, ghost);
}

void Level::SetLeavesLocation(const Ref<Leaves>& leaves, int column, int row) {
  if (Has(column, row)) LeaveMap.Set(column, row, leaves);
}

void Level::SetTileLocation(const Ref<EleTile>& tile, int column, int row) {
  if (Has(column, row)) TileMap.Set(column, row, tile);
}

void Level::SetBlueBerryJamLocation(const Ref<EleBlueBerryJam>& jam, int column, int row) {
  if (Has(column, row)) BlueBerryJamMap.Set(column, row, jam);
}

void Level::SetLeavesAtLocationNull(int column, int row) { SetLeavesLocation(nullptr, column, row); }
void Level::SetTileAtLocationNull(int column, int row) { SetTileLocation(nullptr, column, row); }

void Level::SetBlueBerryJamAtLocationNull(int column, int row) {
  SetBlueBerryJamLocation(nullptr, column, row);
}

void Level::SetPenguinAtLocation(const Ref<Penguin>& penguin, int column, int row) {
  if (Has(column, row)) PenguinMap.Set(column, row, penguin);
}

void Level::SetPenguinLocation(const Ref<Penguin>& penguin, int column, int row, int Width, int Height) {
  if (!Has(column, row)) return;
  PenguinMap.Set(column, row, penguin);
  for (int i = 0; i < Width; ++i) {
    for (int j = 0; j < Height; ++j) {
      if (Has(column + i, row + j))
        PenguinCoverMap.Set(column + i, row + j, {.column = column, .row = row, .isSet = 1});
    }
  }
}

// --- Teleporters, torches, arrows and collectors ---

void Level::AddTeleporter(const Ref<Teleporter>& teleporter) {
  if (HideSend) {
    if (const Ref<engine::Visual> picture = teleporter->Get<engine::Visual>()) picture->SetEnabled(false);
  }
  teleporters.push_back(teleporter);
  const Ref<BananaArrowControl> arrow = GetBananaAtLocation(teleporter->Column, teleporter->Row);
  if (arrow && teleporter->Code % 2 != 0) arrow->Object().SetActive(false);
}

Ref<Teleporter> Level::GetTeleporterAtLocation(int column, int row) const {
  for (const Ref<Teleporter>& teleporter : teleporters) {
    if (teleporter && teleporter->Column == column && teleporter->Row == row) return teleporter;
  }
  return nullptr;
}

Ref<BananaArrowControl> Level::GetBananaAtLocation(int column, int row) const {
  for (const Ref<BananaArrowControl>& arrow : ArrowEffects) {
    if (arrow && arrow->column == column && arrow->row == row) return arrow;
  }
  return nullptr;
}

void Level::AddCurtain(const Ref<Curtain>& curtain) { curtains.push_back(curtain); }
void Level::AddCurtainFe(const Ref<CurtainFe>& curtain) { CurtainFes.push_back(curtain); }
void Level::AddSuperCell(const Ref<RocketGun>& rocketgun) { rocketguns.push_back(rocketgun); }
void Level::AddArrowEffect(const Ref<BananaArrowControl>& arrow) { ArrowEffects.push_back(arrow); }
void Level::AddTorch(const Ref<Torch>& torch) { torches.push_back(torch); }
void Level::AddTorchSwitch(const Ref<TorchSwitch>& torchSwitch) { torchSwitches.push_back(torchSwitch); }

Ref<Torch> Level::GetTorchByCode(int code) const {
  for (const Ref<Torch>& torch : torches) {
    if (torch && torch->Code == code) return torch;
  }
  return nullptr;
}

std::vector<Ref<Torch>> Level::GetTorchIsOn() const {
  std::vector<Ref<Torch>> burning;
  for (const Ref<Torch>& torch : torches) {
    if (torch && torch->IsOn) burning.push_back(torch);
  }
  return burning;
}

// --- Leaves, jam and leaves that spread ---

bool Level::CanLeavesAtLocation(int column, int row) const {
  return !IsNullCell(column, row) && !GetBlockAtLocation(column, row) && !GetLeavesAtLocation(column, row) &&
         std::find(AllEleIcepos.begin(), AllEleIcepos.end(), Cell{column, row}) == AllEleIcepos.end();
}

bool Level::GetBlueBerryJamAtLocationNull(int column, int row) const {
  if (IsNullCell(column, row) || GetTopReinforceLevelBool(column, row) ||
      GetBlueBerryJamAtLocation(column, row))
    return false;
  const Ref<Block> block = BlockMap.Get(column, row);
  return !block || TakesJam(block);
}

void Level::SetLeavesSpreadLocation(bool have, int column, int row) {
  if (!Has(column, row)) return;
  LeavesSpreadMap.Set(column, row, have);
  ++LeavesSpreadNum;
}

bool Level::GetLeavesSpreadAtLocation(int column, int row) const {
  return LeavesSpreadNum > 0 && getLevelMapCodeAtLocation2(column, row) != cell::kPassage &&
         LeavesSpreadMap.Get(column, row);
}

bool Level::CanLeavesSpreadAtLocation(int column, int row) const {
  return IsNullCell(column, row) || LeavesSpreadNum <= 0 || LeavesSpreadMap.Get(column, row) ||
         GetGhostAtLocation(column, row) || GetBlockAtLocation(column, row) ||
         GetLeavesAtLocation(column, row);
}

bool Level::GetLeavesSpreadAtLocationOne(int column, int row) const {
  constexpr int kPond = 601, kSunflower = 651, kPufferfish = 408;  // leaves are carried across these
  const int code = getLevelMapCodeAtLocation2(column, row);
  return IsNullCell(column, row) || LeavesSpreadNum <= 0 || LeavesSpreadMap.Get(column, row) ||
         code == kPond || code == kSunflower || code == kPufferfish;
}

bool Level::GetLeavesSpreadCanMove(int column, int row) const {
  if (!Has(column, row) || !LeavesSpreadMap.Get(column, row)) return false;
  const Ref<Jewel> jewel = GetJewel(column, row);
  if (jewel && !jewel->IsLocked()) return true;
  return Map.Get(column, row) != 0 && !GetGhostAtLocation(column, row) && !GetBlockAtLocation(column, row) &&
         !GetLeavesAtLocation(column, row);
}

bool Level::GetLeavesSpreadAtLocationBomb(int column, int row, bool big) const {
  if (LeavesSpreadNum <= 0) return true;
  const int reach = big ? 3 : 2;
  for (int i = -reach; i <= reach; ++i) {
    for (int j = -reach; j <= reach; ++j) {
      if ((i != 0 || j != 0) && GetLeavesSpreadCanMove(column + i, row + j)) return true;
    }
  }
  return false;
}
