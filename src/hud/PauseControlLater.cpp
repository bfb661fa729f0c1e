#include "core/SceneTransition.h"
#include "hud/PauseControl.h"

void PauseControl::Show(bool) {}
void PauseControl::GameContinue() {}
void PauseControl::GameQuit() {}
void PauseControl::SetupSpeedGuide() {}
void PauseControl::ButtonClickAudio() {}
bool PauseControl::OnBack() { return false; }
