#include "shop/rewards/RewardFlights.h"
#include "state/save/GameData.h"

// The map has no counters yet.
Ref<SceneObject> MapBag() { return nullptr; }
void RaiseMapBag(bool) {}
bool FlyCoinsToMap(engine::Vec3, int) { return false; }
void FlyLivesToMap(engine::Vec3, int) {}
void ReleaseLifeBar(float) { GameData::instance()->AdAddLifeOne = false; }
std::string LevelGift(int) { return {}; }
void MarkLevelGift(int) {}
