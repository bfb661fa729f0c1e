#include "board/Level.h"
#include "board/PathDataManager.h"

bool Level::IsLevelCompleted() const { return false; }
bool Level::MapContainsBlocks() const { return false; }
bool Level::IsLevelType(std::string_view) const { return false; }
int Level::IsLevelTypeOutNum(std::string_view) const { return 0; }
bool Level::IsObstacleLastOne(std::string_view) const { return false; }
bool Level::IsObstacleCrateList(std::string_view) const { return false; }
bool Level::IsObstacleJewelList(const Ref<Jewel>&) const { return false; }
bool Level::IsObstacleLeavesList() const { return false; }
int Level::GetMapColorCrateNum() const { return 0; }
int Level::GetMapContainsLeaves() const { return 0; }
int Level::GetTopMapContains() const { return 0; }
void Level::CurtainsCollect(std::string_view, const Ref<SceneObject>&) {}
void Level::CurtainFesCollect(std::string_view, const Ref<SceneObject>&) {}
bool Level::IsPuzzleSolved() const { return false; }
bool Level::IsPuzzle2Solved() const { return false; }
bool Level::IsPuzzle3Solved() const { return false; }
bool Level::IsPuzzle4Solved() const { return false; }
void Level::RevealPuzzles() {}
void Level::RevealPuzzles2() {}
void Level::RevealPuzzles3() {}
void Level::RevealPuzzles4() {}
int Level::GetMapContainsPuzzle() const { return 0; }
