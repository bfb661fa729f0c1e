#pragma once

#include "core/windows/BackCloses.h"

// The window for the social account goes away with the back key.
class SocialLoginBack : public BackCloses {};
