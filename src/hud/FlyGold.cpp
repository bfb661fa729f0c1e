/*
 * Enables the animator, which must already be set by then.
 */
#include "hud/FlyGold.h"

void FlyGold::ShowInit() { animator->SetEnabled(true); }
