#include "core/EventSystemMan.h"

#include "core/EventSystem.h"

namespace QVTripleEngine {

void EventSystemMan::Update() { EventSystem::Instance()->Tick(); }

}  // namespace QVTripleEngine
