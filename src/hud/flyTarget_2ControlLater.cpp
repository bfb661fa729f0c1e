#include "hud/flyTarget_2Control.h"

void flyTarget_2Control::GemIdelAni() {}
void flyTarget_2Control::PenguinAni() {}
void flyTarget_2Control::GemAni(int) {}
void flyTarget_2Control::GemClickAni() {}
void flyTarget_2Control::GemHitAni() {}
void flyTarget_2Control::Activated() {}
