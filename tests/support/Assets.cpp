#include "support/Assets.h"

std::string AssetsFolder() { return TESSMERE_ASSETS; }
