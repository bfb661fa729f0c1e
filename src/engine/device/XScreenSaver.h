#pragma once

struct SDL_Window;

namespace engine {

// Where the desktop itself keeps no screen awake, SDL has the X server do it, and never takes that back.
void FreeXScreenSaver(SDL_Window& window);

}  // namespace engine
