#include "tutorial/guide/HintManager.h"

bool HintManager::IsMoveValid(const Ref<Jewel>&, const Ref<Jewel>&) { return true; }
void HintManager::IsMoveValidNext() {}
void HintManager::ShowNextOk() {}
void HintManager::UnGrayAll() {}

void HintManager::ShowHintInLevel() {}
