#include "board/ObstacleTypeManager.h"

#include <algorithm>

#include "board/ObjectiveKinds.h"
#include "obstacles/Crate.h"

namespace {

// Torches and their switches, trophies, the pond, the sunflower, the cactus, the moles, the glowworm.
constexpr int unbreakableObstacles[] = {80,  81,  82,  83,  84,  85,  400, 401, 402, 403, 404, 405,
                                        406, 408, 601, 651, 966, 970, 971, 972, 973, 974, 975, 2176};

}  // namespace

bool ObstacleTypeManager::IsBlockCanHit(std::string_view obstacleName) {
  return ObjectiveKinds::Of(obstacleName).aim == Aim::Block;
}

bool ObstacleTypeManager::IsNotHit(std::string_view obstacleName) {
  return ObjectiveKinds::Of(obstacleName).aim != Aim::Never;
}

bool ObstacleTypeManager::IsIceObstacle(std::string_view obstacleName) {
  return ObjectiveKinds::Of(obstacleName).isLayer;
}

bool ObstacleTypeManager::IsUnbreakable(int id) { return std::ranges::count(unbreakableObstacles, id) > 0; }

// Each kind answers for the objectives that only it knows.
bool ObstacleTypeManager::IsBoxBlock(const engine::Ref<Crate>& crate, std::string_view obstacleName) {
  return crate && !obstacleName.empty() && crate->CountsFor(obstacleName);
}
