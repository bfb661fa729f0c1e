#include "play/GameManager.h"

void GameManager::EventProcess(std::string_view, const Value&) {}
void GameManager::Created() {}
void GameManager::Started() {}
void GameManager::Update() {}
void GameManager::Deactivated() {}
void GameManager::Destroyed() {}
void GameManager::Quitting() {}
void GameManager::PlaceSwapArrow(const Ref<Jewel>&, int, int) {}
void GameManager::HitNeighbors(const CellHit&) {}
