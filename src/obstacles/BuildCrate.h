#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "obstacles/Crate.h"

// In which order things on a cell are drawn. Pieces take 1 and 2.
enum ObstacleOrder { kFloorOrder = 0, kBlockOrder = 3, kLayerOrder = 5, kCoverOrder = 8, kShardOrder = 20 };

// What obstacles of one picture a life have in common: they shake when touched, and shards fly when they are
// hit. `BuildCrate(object.Add<Crate>(), {.pictures = {"obstacles/crate"}})`
struct CrateLooks {
  std::vector<std::string> pictures;        // from the last life up
  std::string shards = "effects/splinter";  // what flies
  std::string sound = "CrateBreakSound";
  int order = kBlockOrder;
};
Crate& BuildCrate(Crate& crate, const CrateLooks& looks);

// "obstacles/fox_1" to "obstacles/fox_3"
std::vector<std::string> PicturesByLives(std::string_view name, int lives);

engine::Sprite& AddPicture(SceneObject& object, std::string picture, int order);

// Shards that fly from its middle; the clip "Break_0".
Animator& AddShards(SceneObject& object, const std::string& picture);
