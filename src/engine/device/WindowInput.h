#pragma once

#include <functional>

#include "engine/base/Math.h"

struct SDL_Window;
union SDL_Event;

namespace engine {

// Brings to `Input` what SDL tells of mouse, fingers and keys, and what it fails to tell.
class WindowInput {
 public:
  // Where a point of the window lies in the picture, from shares of the window, y downward.
  using Places = std::function<Vec2(float x, float y)>;
  WindowInput(SDL_Window& window, Places places);

  void Begin();  // before the first event of a frame: all were aimed at the picture that is still shown
  void Take(const SDL_Event& event);
  void FindUntold();  // after the last event of a frame

 private:
  Vec2 MousePlace(int x, int y) const;
  void FindLostButton();

  SDL_Window& _window;
  Places _places;
  int _width = 1, _height = 1;  // of the window; the mouse has units of its own on some desktops
  bool _isLetGo = false;        // the mouse button, and SDL doesn't know
};

}  // namespace engine
