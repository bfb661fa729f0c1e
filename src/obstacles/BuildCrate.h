#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "obstacles/Crate.h"

// The order in which things on a cell are drawn. Pieces have 1 and 2.
enum ObstacleOrder { kFloorOrder = 0, kBlockOrder = 3, kLayerOrder = 5, kCoverOrder = 8, kShardOrder = 20 };

// The looks of an obstacle that has a picture for each of its lives. It shakes when it is touched, and shards
// fly when it is hit: `BuildCrate(object.Add<Crate>(), {.pictures = {"obstacles/crate"}})`
struct CrateLooks {
  std::vector<std::string> pictures;        // for one life, for two lives, and so on
  std::string shards = "effects/splinter";  // the picture of the shards
  std::string sound = "CrateBreakSound";
  int order = kBlockOrder;
};
Crate& BuildCrate(Crate& crate, const CrateLooks& looks);

// ("fox", 3) gives "obstacles/fox_1" to "obstacles/fox_3".
std::vector<std::string> PicturesByLives(std::string_view name, int lives);

engine::Sprite& AddPicture(SceneObject& object, std::string picture, int order);

// Adds shards that fly from the middle of the object when their clip "Break_0" plays.
Animator& AddShards(SceneObject& object, const std::string& picture);
