#include "hud/windows/OutControl.h"

#include "engine/World.h"

void OutControl::QuitGame() { engine::world().Quit(); }
