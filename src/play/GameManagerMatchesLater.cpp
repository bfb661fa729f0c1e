#include "play/GameManager.h"

Steps GameManager::ProcessMatchWait(Match, Ref<Jewel>) { co_return; }
Steps GameManager::ProcessMatchWait2(Match) { co_return; }
