#include "play/GameManager.h"

void GameManager::ShakeByTweenEffect(float, int) {}
