#include "play/GameManager.h"

void GameManager::BirdBlueHit(const std::vector<Ref<RocketGun>>&) {}
Steps GameManager::BirdBlueHitSteps(std::vector<Ref<RocketGun>>) { co_return; }
void GameManager::BigWindwillHit(int, int) {}
Steps GameManager::BigWindwillHitWait(int, int) { co_return; }
void GameManager::OrbDoubleHit(float, Cell, Cell, bool) {}
Steps GameManager::OrbDoubleHitWait(float, Cell, Cell, bool) { co_return; }
std::vector<std::string> GameManager::GetOrbDoubleColor() const { return {}; }
void GameManager::LaserExplode() {}
Steps GameManager::LaserExplodeWait() { co_return; }
void GameManager::ReturnToNormalState() {}
