#include "events/snail/SnailRacingData.h"

void SnailRacingData::Add_BalloonCount(int) {}
void SnailRacingData::Add_curFloorProgress(int) {}
void SnailRacingData::ClearData() {}
void SnailRacingData::GM_UpdateData() {}
