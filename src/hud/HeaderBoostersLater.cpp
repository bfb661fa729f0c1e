/*
 * The booster calls change neither slots nor stock here. GetBoosterIndex answers -1 for any name
 * and CheckUpBooster false for any number, so a caller finds no booster through them.
 */
#include "hud/Header.h"

void Header::ShowBoosterSlots() {}
void Header::ActivateBooster(std::string_view) {}
void Header::ActivateBoosterByAd(int, engine::Vec3) {}
void Header::CancelBoosters() {}
int Header::GetBoosterIndex(std::string_view) { return -1; }
bool Header::CheckUpBooster(int) { return false; }
void Header::HighlightBooster(int, int) {}
void Header::BoosterComplete(int, int) {}
void Header::BoosterJustUpdate() {}
void Header::ShowBoosterCounts() {}
void Header::ShowPropEffect(int) {}
Steps Header::PropsPlayAnim() { co_return; }
void Header::SendItemUse(int) {}
void Header::ShowLaserWin() {}
