#include "board/ObstacleTypeManager.h"

bool ObstacleTypeManager::IsBlockCanHit(std::string_view) { return false; }
bool ObstacleTypeManager::IsNotHit(std::string_view) { return false; }
bool ObstacleTypeManager::IsIceObstacle(std::string_view) { return false; }
bool ObstacleTypeManager::IsUnbreakable(int) { return false; }
bool ObstacleTypeManager::IsBoxBlock(const engine::Ref<Crate>&, std::string_view) { return false; }
