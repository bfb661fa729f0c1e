#pragma once

#include "core/BackCloses.h"

// The window for the social account goes away with the back key.
class SocialLoginBack : public BackCloses {};
