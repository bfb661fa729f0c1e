#pragma once

#include "engine/Engine.h"

// Music, sounds and hints are on at the very first start. Stands in the first scene, before all that reads
// them.
class InitialPrefs : public Component {
 protected:
  void Created() override;
};
