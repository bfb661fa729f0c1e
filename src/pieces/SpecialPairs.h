#pragma once

#include "engine/Engine.h"

class Jewel;

// Two specials that were swapped with each other go off together: two lines, two bombs, or a line and a bomb.
Steps FirePair(Ref<Jewel> dragged, Ref<Jewel> other);

void EndExplosionPreview();  // of a lesson, before anything fires
