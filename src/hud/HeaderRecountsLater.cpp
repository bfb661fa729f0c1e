/*
 * Creating obstacles and recounting objectives do nothing here, so the board and the level's
 * numbers stay as they are.
 */
#include "hud/Header.h"

void Header::CreateObstacle(std::string_view, int, int, float) {}
Steps Header::CreateLawn(int, int, float) { co_return; }
Steps Header::CreateSnowman(int, int, float) { co_return; }
Steps Header::CreateBlueBerryJam(int, int, float) { co_return; }
void Header::IsLeavesTargetUpdate(bool) {}
void Header::IsFireTargetUpdate() {}
void Header::UpdateLeavesSpreadNumber() {}
void Header::UpdateTragetNum(std::string_view) {}
