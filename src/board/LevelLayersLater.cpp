#include "board/Level.h"
#include "board/PathDataManager.h"

void Level::SetBlockLocation(const Ref<Block>&, int, int) {}
void Level::SetBlockMapTopLocation(const Ref<Block>&, int, int) {}
void Level::SetGhostLocation(const Ref<Ghost>&, int, int) {}
void Level::SetLeavesLocation(const Ref<Leaves>&, int, int) {}
void Level::SetLeavesAtLocationNull(int, int) {}
void Level::SetTileLocation(const Ref<EleTile>&, int, int) {}
void Level::SetTileAtLocationNull(int, int) {}
void Level::SetBlueBerryJamLocation(const Ref<EleBlueBerryJam>&, int, int) {}
void Level::SetBlueBerryJamAtLocationNull(int, int) {}
void Level::SetPenguinAtLocation(const Ref<Penguin>&, int, int) {}
void Level::SetPenguinLocation(const Ref<Penguin>&, int, int, int, int) {}
void Level::AddTeleporter(const Ref<Teleporter>&) {}
void Level::AddCurtain(const Ref<Curtain>&) {}
void Level::AddCurtainFe(const Ref<CurtainFe>&) {}
void Level::AddSuperCell(const Ref<RocketGun>&) {}
void Level::AddArrowEffect(const Ref<BananaArrowControl>&) {}
void Level::AddTorch(const Ref<Torch>&) {}
void Level::AddTorchSwitch(const Ref<TorchSwitch>&) {}
Ref<Torch> Level::GetTorchByCode(int) const { return {}; }
std::vector<Ref<Torch>> Level::GetTorchIsOn() const { return {}; }
bool Level::CanLeavesAtLocation(int, int) const { return false; }
bool Level::GetBlueBerryJamAtLocationNull(int, int) const { return false; }
void Level::SetLeavesSpreadLocation(bool, int, int) {}
bool Level::GetLeavesSpreadAtLocation(int, int) const { return false; }
bool Level::CanLeavesSpreadAtLocation(int, int) const { return false; }
bool Level::GetLeavesSpreadAtLocationOne(int, int) const { return false; }
bool Level::GetLeavesSpreadCanMove(int, int) const { return false; }
bool Level::GetLeavesSpreadAtLocationBomb(int, int, bool) const { return false; }
