#include "events/volcano/VolcanoData.h"

void VolcanoData::Init() {}
void VolcanoData::SetISPlayEnd(bool) {}
void VolcanoData::SetPassLevel() {}
void VolcanoData::SetLose() {}
void VolcanoData::SetNextTime() {}
