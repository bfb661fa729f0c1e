#include "board/ObstacleTypeManager.h"

#include <algorithm>
#include <iterator>

#include "obstacles/Crate.h"

namespace {

constexpr std::string_view hitAbleObstacles[] = {
    "Snake",      "Crate",      "ColorCrate",    "HardRock",     "SoftRock",
    "Fire",       "Skull",      "Eye",           "BirdCage",     "Fox",
    "Strongbox",  "Gem",        "Flower",        "FishTank",     "ColorJar",
    "Sunflower",  "Lawn",       "Icicle",        "Thicket",      "Web",
    "Reinforce",  "Battery",    "Clouds",        "GoldBrick",    "Tile",
    "SilverDoll", "GoldenDoll", "ButtonBlack",   "RubberDuck",   "Beryl",
    "ColdCola",   "Helmet",     "BombBox",       "BlueBerryJam", "BlueBerryJamJar",
    "Golf",       "Drinks",     "Macaron",       "Weeder",       "Glowworm",
    "Parrot",     "Feather",    "FeatherPillow", "Succulent",    "SucculentLand",
    "WaterLily"};
constexpr std::string_view notHitObstacles[] = {"BlackGhost"};
constexpr std::string_view iceObstacles[] = {"Leaves", "Snow", "Carpet", "BlueBerryJam", "SucculentLand"};
// Torches and their switches, trophies, the sunflower, the glowworm, the moles.
constexpr int unbreakableObstacles[] = {80,  81,  82,  83,  84,  85,  400, 401, 402, 403, 404,
                                        405, 406, 408, 651, 970, 971, 972, 973, 974, 975, 2176};

template <class List, class Value>
bool Has(const List& list, const Value& value) {
  return std::ranges::find(list, value) != std::end(list);
}

}  // namespace

bool ObstacleTypeManager::IsBlockCanHit(std::string_view obstacleName) {
  return Has(hitAbleObstacles, obstacleName);
}

bool ObstacleTypeManager::IsNotHit(std::string_view obstacleName) {
  return !Has(notHitObstacles, obstacleName);
}

bool ObstacleTypeManager::IsIceObstacle(std::string_view obstacleName) {
  return Has(iceObstacles, obstacleName);
}

bool ObstacleTypeManager::IsUnbreakable(int id) { return Has(unbreakableObstacles, id); }

// Each kind answers for the objectives that only it knows.
bool ObstacleTypeManager::IsBoxBlock(const engine::Ref<Crate>& crate, std::string_view obstacleName) {
  return crate && !obstacleName.empty() && crate->CountsFor(obstacleName);
}
