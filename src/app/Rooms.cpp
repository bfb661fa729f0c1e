#include "app/Rooms.h"

#include "engine/Templates.h"

void AddRooms(engine::Templates& templates) {}
