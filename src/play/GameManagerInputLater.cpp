#include "play/GameManager.h"

void GameManager::SwipeJewelsPos(const Ref<Jewel>&, const DropLocation&) {}
void GameManager::OnValidSwipe() {}
Steps GameManager::_OnValidSwipe() { co_return; }
