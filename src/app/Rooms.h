#pragma once

namespace engine {
class Templates;
}

// Registers the templates and scenes of every room.
void AddRooms(engine::Templates& templates);
