#pragma once

namespace engine {
class Templates;
}

// Registers the templates and scenes of every room.
void AddRooms(engine::Templates& templates);

// Registers the rooms and the dragon's lessons, as a player gets them. Tests and tools, which only want to
// play, call AddRooms.
void AddWholeGame(engine::Templates& templates);
