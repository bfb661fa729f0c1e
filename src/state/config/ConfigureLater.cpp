#include "state/config/Configure.h"

// The window at the end of a festival.
void Configure::OpenFestivalEndWindow() {}
