#include "play/GameManager.h"

void GameManager::EventProcess(std::string_view, const Value&) {}
void GameManager::Deactivated() {}
void GameManager::Destroyed() {}
void GameManager::Quitting() {}
