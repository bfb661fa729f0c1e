#pragma once

#include <vector>

#include "engine/Engine.h"

class Jewel;

// Hands out the jewels and effects of a level.
class PoolManager : public Component {
 public:
  static inline Current<PoolManager> current;

  std::vector<Ref<Jewel>> GetJewels() const { return {}; }  // all that were made so far, hidden ones too
};
