#include "app/Rooms.h"

#include "core/Templates.h"
#include "engine/Templates.h"
#include "map/Templates.h"
#include "play/Templates.h"
#include "state/Templates.h"

void AddRooms(engine::Templates& templates) {
  AddStateTemplates(templates);
  AddLoadingTemplates(templates);
  AddMapTemplates(templates);
  AddPlayTemplates(templates);
}
