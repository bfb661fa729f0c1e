#include "core/bus/EventSystemMan.h"

#include "core/bus/EventSystem.h"

namespace QVTripleEngine {

void EventSystemMan::Update() { EventSystem::Instance()->Tick(); }

}  // namespace QVTripleEngine
