#include "core/SceneTransition.h"
#include "hud/LevelLost_1Control.h"

void LevelLost_1Control::PlayAgain() {}
void LevelLost_1Control::GameQuit() {}
void LevelLost_1Control::SenData() {}
