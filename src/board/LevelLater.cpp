#include "board/Level.h"
#include "board/PathDataManager.h"

void Level::InitLevel() {}
Ref<Jewel> Level::GetJewel(int, int) const { return {}; }
Ref<Block> Level::GetBlockAtLocation(int, int) const { return {}; }
Ref<Ghost> Level::GetGhostAtLocation(int, int) const { return {}; }
Ref<Leaves> Level::GetLeavesAtLocation(int, int) const { return {}; }
Ref<Leaves> Level::GetLeavesColorAtLocation(int, int) const { return {}; }
bool Level::CheckLeavesHitLiveAtLocation(int, int, int) const { return false; }
Ref<Penguin> Level::GetPenguinAtLocation(int, int) const { return {}; }
PenguinLocation Level::GetPenguinCoverAtLocation(int, int) const { return {}; }
bool Level::GetTileAtLocation(int, int) const { return false; }
bool Level::GetBlueBerryJamAtLocation(int, int) const { return false; }
Ref<EleBlueBerryJam> Level::GetBlueBerryJamLocation(int, int) const { return {}; }
Ref<Teleporter> Level::GetTeleporterAtLocation(int, int) const { return {}; }
Ref<BananaArrowControl> Level::GetBananaAtLocation(int, int) const { return {}; }
bool Level::IsButterflyAttacking(int, int) const { return false; }
int Level::getLevelMapItemAtLocation(int, int) const { return 0; }
int Level::getLevelMapCodeAtLocation(int, int) const { return 0; }
int Level::getLevelMapCodeAtLocation2(int, int) const { return 0; }
void Level::setLevelMapCodeAtLocation(int, int, int) {}
int Level::GetTopReinforceLevel(int, int) const { return 0; }
int Level::GetDownReinforceLevel(int, int) const { return 0; }
bool Level::GetTopReinforceLevelBool(int, int) const { return false; }
void Level::SetTopReinforceLevel(int, int, int) {}
void Level::setTopMapCodeAtLocation(int, int, int) {}
int Level::GetMapPathNum(int, int) const { return 0; }
std::vector<MapPathData> Level::GetMapPathList(const std::vector<int>&) const { return {}; }
bool Level::IsID_Cell(int, int, int) const { return false; }
bool Level::IsNullCell(int, int) const { return false; }
bool Level::IsPuzzleId(int, int) const { return false; }
bool Level::IsLockJewel(int, int) const { return false; }
bool Level::IsClouds(int, int) const { return false; }
bool Level::IsUnrivaled(int, int) const { return false; }
bool Level::getMapIsUnbreakable(int, int) const { return false; }
bool Level::isSeamlessByLocation(int, int, int) const { return false; }
bool Level::isSeamlessByLocation2(int, int, int, int) const { return false; }
bool Level::isSeamlessByLocation_Puzzle(int, int, int) const { return false; }
MapPathData Level::GetEndObjPos(int) const { return {}; }
void Level::PrintMap() const {}
bool Level::IsCellLocked(int, int) const { return false; }
bool Level::IsCellEmpty(int, int) const { return false; }
bool Level::AllowSideMove(int, int) const { return false; }
bool Level::GetVerticalHaveMoveJewel(int, int) const { return false; }
bool Level::TeleportersLanded() const { return false; }
