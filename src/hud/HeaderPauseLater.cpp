#include "hud/Header.h"

void Header::ShowPauseMenu() {}
Steps Header::ShowPauseMenuWait() { co_return; }
void Header::PauseBtnIe() {}
