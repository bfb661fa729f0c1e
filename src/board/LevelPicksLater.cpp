#include "board/Level.h"
#include "board/PathDataManager.h"

std::vector<Cell> Level::GetNeighborCellsBomb(int, int, bool) const { return {}; }
std::vector<Cell> Level::GetNeighborCells(int, int, bool) const { return {}; }
void Level::ShuffleNeighbors(std::vector<Cell>&) {}
std::string Level::GetRandomJewelColor() const { return {}; }
int Level::GetColorCrateIndex() const { return 0; }
Ref<Jewel> Level::GetRandomNonePowerUpJewel() const { return {}; }
Ref<Jewel> Level::GetRandomNonePowerUpJewel(bool) const { return {}; }
Ref<Jewel> Level::GetRandomNonePowerUpJewelWithoutChain() const { return {}; }
Ref<Jewel> Level::GetRandomPowerUpJewel() const { return {}; }
Ref<Jewel> Level::GetRandomPowerUpJewel(bool) const { return {}; }
std::vector<Ref<Jewel>> Level::GetRandomNonePowerUpJewelList(int) const { return {}; }
std::vector<Ref<Jewel>> Level::GetRandomNonePowerUpJewelList2(int, std::string_view) const { return {}; }
std::vector<Ref<Jewel>> Level::GetRandomNonePowerUpJewelList3(int, std::string_view) const { return {}; }
std::vector<Ref<Jewel>> Level::GetRandomNonePowerUpJewelListTop(int, std::string_view) const { return {}; }
std::vector<Cell> Level::GetRandomGrassBall(int) { return {}; }
std::vector<Cell> Level::GetAllValidPositions() const { return {}; }
Cell Level::GetRandomEmptyCell() const { return {}; }
