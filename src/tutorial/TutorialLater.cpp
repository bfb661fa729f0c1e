#include "tutorial/guide/HintManager.h"

void HintManager::ChooseMapLesson() { Object().Destroy(); }
void HintManager::FirstLevelShowHand() {}
void HintManager::LiftMaskOfWindow() {}
