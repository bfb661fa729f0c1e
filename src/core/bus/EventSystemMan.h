#pragma once

#include "core/SceneSingleton.h"

namespace QVTripleEngine {

// Gives the event bus its turn in each frame.
class EventSystemMan : public SceneSingleton<EventSystemMan> {
 protected:
  void Update() override;
};

}  // namespace QVTripleEngine

using QVTripleEngine::EventSystemMan;
