#include "events/fishing/GeocachingData.h"

void GeocachingData::Init() {}
void GeocachingData::Load() {}
void GeocachingData::Reset() {}
int GeocachingData::GetCount() const { return 0; }
int GeocachingData::LevelNum() const { return 0; }
void GeocachingData::Set_Geocaching_Now(int) {}
