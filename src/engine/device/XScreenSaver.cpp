#include "engine/device/XScreenSaver.h"

#include <SDL.h>
#include <SDL_syswm.h>  // brings X's macros, such as None: no other file here may follow this one

namespace engine {

void FreeXScreenSaver(SDL_Window& window) {
  SDL_SysWMinfo system;
  SDL_VERSION(&system.version);
  if (!SDL_GetWindowWMInfo(&window, &system) || system.subsystem != SDL_SYSWM_X11) return;
  static void* const library = SDL_LoadObject("libXss.so.1");  // SDL itself has it open
  void* const query = library ? SDL_LoadFunction(library, "XScreenSaverQueryExtension") : nullptr;
  void* const suspend = library ? SDL_LoadFunction(library, "XScreenSaverSuspend") : nullptr;
  ::Display* const server = system.info.x11.display;
  int none = 0;
  // Of a server without this extension, Xlib would complain aloud.
  if (query && suspend && reinterpret_cast<Bool (*)(::Display*, int*, int*)>(query)(server, &none, &none))
    reinterpret_cast<void (*)(::Display*, Bool)>(suspend)(server, False);
}

}  // namespace engine
