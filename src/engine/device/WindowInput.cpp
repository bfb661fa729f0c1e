#include "engine/device/WindowInput.h"

#include <SDL.h>

#include <algorithm>
#include <memory>
#include <string>
#include <utility>

#include "engine/World.h"
#include "engine/base/Text.h"
#include "engine/device/Input.h"

namespace engine {
namespace {

constexpr int kMouse = 0;  // among the fingers
int FingerOf(SDL_FingerID id) { return kMouse + 1 + static_cast<int>(id % 1000); }

// As one line.
std::string Clipboard() {
  const std::unique_ptr<char, void (*)(void*)> held(SDL_GetClipboardText(), SDL_free);
  std::string text = held ? held.get() : "";
  text.resize(std::min<std::size_t>(text.size(), 4096));
  RepairUtf8(text);
  std::ranges::replace_if(text, [](unsigned char byte) { return byte < ' '; }, ' ');
  return std::string(Trim(text));
}

void TakeKey(const SDL_KeyboardEvent& event) {
  const SDL_Keycode key = event.keysym.sym;
  const bool isV = key == SDLK_v || (key > 0x7f && event.keysym.scancode == SDL_SCANCODE_V);  // in any script
  if (key == SDLK_ESCAPE && !event.repeat) input().PressBack();
  if (key == SDLK_BACKSPACE) input().Type("\b");
  if (key == SDLK_RETURN || key == SDLK_KP_ENTER) input().Type("\n");
  if ((isV && (event.keysym.mod & KMOD_CTRL)) || (key == SDLK_INSERT && (event.keysym.mod & KMOD_SHIFT)))
    input().Type(Clipboard());
}

bool IsOnAScreen(int finger) {
  for (int i = 0; i < SDL_GetNumTouchDevices(); ++i) {
    const SDL_TouchID device = SDL_GetTouchDevice(i);
    for (int k = 0; k < SDL_GetNumTouchFingers(device); ++k) {
      const SDL_Finger* each = SDL_GetTouchFinger(device, k);
      if (each && FingerOf(each->id) == finger) return true;
    }
  }
  return false;
}

// A desktop that takes fingers for a gesture of its own, or for a palm, doesn't lift them: SDL forgets them
// without an event.
void CancelForgottenFingers() {
  for (const Touch& touch : input().Touches()) {
    if (touch.finger != kMouse && touch.IsDown() && !IsOnAScreen(touch.finger)) input().Cancel(touch.finger);
  }
}

// Debian 12's SDL doesn't even forget them. It lifts such a finger only when it comes down anew, and so with
// the pressure of that. Then all others that were down are gone, too.
bool WasTaken(const SDL_TouchFingerEvent& lifted) {
  SDL_Event next;
  return lifted.pressure > 0 && SDL_PeepEvents(&next, 1, SDL_PEEKEVENT, SDL_FIRSTEVENT, SDL_LASTEVENT) == 1 &&
         next.type == SDL_FINGERDOWN && next.tfinger.fingerId == lifted.fingerId;
}

void TakeFinger(const SDL_TouchFingerEvent& event, Vec2 place) {
  const int finger = FingerOf(event.fingerId);
  if (event.type == SDL_FINGERDOWN) return input().Press(place, finger);
  if (event.type == SDL_FINGERMOTION) return input().Move(place, finger);
  if (WasTaken(event)) input().CancelTouches();
  input().Release(finger);
}

}  // namespace

WindowInput::WindowInput(SDL_Window& window, Places places) : _window(window), _places(std::move(places)) {}

void WindowInput::Begin() { SDL_GetWindowSize(&_window, &_width, &_height); }

void WindowInput::Take(const SDL_Event& event) {
  switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
      if (event.button.button != SDL_BUTTON_LEFT) break;
      input().CancelTouches();  // no finger rests on the screen while the other hand has the mouse
      input().Press(MousePlace(event.button.x, event.button.y));
      break;
    case SDL_MOUSEMOTION:
      input().Move(MousePlace(event.motion.x, event.motion.y));
      break;
    case SDL_MOUSEBUTTONUP:
      if (event.button.button == SDL_BUTTON_LEFT) input().Release();
      break;
    case SDL_MOUSEWHEEL:
      input().TurnWheel(event.wheel.preciseY);
      break;
    case SDL_FINGERDOWN:
    case SDL_FINGERMOTION:
    case SDL_FINGERUP:
      TakeFinger(event.tfinger, _places(event.tfinger.x, event.tfinger.y));
      break;
    case SDL_TEXTINPUT:
      input().Type(event.text.text);
      break;
    case SDL_KEYDOWN:
      TakeKey(event.key);
      break;
    default:
      break;
  }
}

void WindowInput::FindUntold() {
  CancelForgottenFingers();
  FindLostButton();
}

Vec2 WindowInput::MousePlace(int x, int y) const {
  return _places((static_cast<float>(x) + 0.5f) / static_cast<float>(_width),
                 (static_cast<float>(y) + 0.5f) / static_cast<float>(_height));
}

// SDL doesn't hear the button go up while the window is hidden, or outside it once another window has taken
// the keyboard. It then passes over the next press.
void WindowInput::FindLostButton() {
  int x = 0, y = 0;
  const bool seemsDown = SDL_GetMouseState(&x, &y) & SDL_BUTTON_LMASK;
  const bool isDown = seemsDown && (SDL_GetGlobalMouseState(nullptr, nullptr) & SDL_BUTTON_LMASK);
  const bool wasLetGo = std::exchange(_isLetGo, seemsDown && !isDown);
  // Some desktops don't tell the button either while the mouse is outside: then a drag goes on.
  if (wasLetGo && _isLetGo && !SDL_GetKeyboardFocus()) input().Cancel();
  if (wasLetGo && isDown && SDL_GetMouseFocus() == &_window) input().Press(MousePlace(x, y));
}

}  // namespace engine
