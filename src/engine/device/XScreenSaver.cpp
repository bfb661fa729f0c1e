#include "engine/device/XScreenSaver.h"

#include <SDL.h>
#include <SDL_syswm.h>  // brings X's macros, such as None: no other file here may follow this one

namespace engine {

void FreeXScreenSaver(SDL_Window& window) {
  SDL_SysWMinfo system;
  SDL_VERSION(&system.version);
  if (!SDL_GetWindowWMInfo(&window, &system) || system.subsystem != SDL_SYSWM_X11) return;
  static void* const library = SDL_LoadObject("libXss.so.1");  // SDL itself has it open
  void* const suspend = library ? SDL_LoadFunction(library, "XScreenSaverSuspend") : nullptr;
  if (suspend) reinterpret_cast<void (*)(::Display*, Bool)>(suspend)(system.info.x11.display, False);
}

}  // namespace engine
