#pragma once

namespace engine {
class Templates;
}

// Registers the templates and scenes of every room.
void AddRooms(engine::Templates& templates);

// With the dragon's lessons: what a player gets. Tests and tools that play a level don't want to be taught.
void AddWholeGame(engine::Templates& templates);
