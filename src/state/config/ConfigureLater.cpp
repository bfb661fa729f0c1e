#include "pieces/Jewel.h"
#include "state/config/Configure.h"

// The window at the end of a festival.
void Configure::OpenFestivalEndWindow() {}

// No piece can say yet that it is a hard lily pad.
bool Configure::CheckLilipadHardStopEffect(Ref<Jewel>, std::string_view, bool isStop) { return isStop; }
