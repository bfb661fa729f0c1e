/*
 * Accepts a picture for the token and leaves targetPic unchanged.
 */
#include "hud/FlyTargetControl.h"

void FlyTargetControl::SetTargetPic(std::string_view, std::string_view) {}
