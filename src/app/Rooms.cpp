#include "app/Rooms.h"

#include "engine/Templates.h"
#include "state/Templates.h"

void AddRooms(engine::Templates& templates) { AddStateTemplates(templates); }
