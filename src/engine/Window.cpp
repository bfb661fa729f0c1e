#include "engine/Window.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <stdexcept>

#include "engine/Bitmap.h"
#include "engine/Clock.h"
#include "engine/Input.h"
#include "engine/Renderer.h"
#include "engine/Screen.h"
#include "engine/World.h"

namespace engine {
namespace {

template <class Handle>
using Owned = std::unique_ptr<Handle, void (*)(Handle*)>;

template <class Handle>
Owned<Handle> Own(Handle* handle, void (*release)(Handle*)) {
  if (!handle) throw std::runtime_error(std::string("no window can be opened: ") + SDL_GetError());
  return {handle, release};
}

constexpr int kFirstFinger = 1;  // 0 is the mouse

// As tall as the desktop comfortably allows.
SDL_Point FirstSize() {
  SDL_Rect desk{0, 0, 540, 960};
  SDL_GetDisplayUsableBounds(0, &desk);
  const int height = std::clamp(desk.h * 9 / 10, 480, 1920);
  return {height * 9 / 16, height};
}

}  // namespace

struct Window::Handles {
  struct Video {
    Video() {
      SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
      SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "1");
      if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0)
        throw std::runtime_error(std::string("no screen: ") + SDL_GetError());
    }
    ~Video() { SDL_QuitSubSystem(SDL_INIT_VIDEO); }
  } video;
  Owned<SDL_Window> window{nullptr, SDL_DestroyWindow};
  Owned<SDL_Renderer> screen{nullptr, SDL_DestroyRenderer};
  Owned<SDL_Texture> texture{nullptr, SDL_DestroyTexture};
  SDL_Point size{};  // of the texture
};

Window::Window(const std::string& title) : _handles(std::make_unique<Handles>()) {
  const SDL_Point size = FirstSize();
  _handles->window = Own(SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                                          size.x, size.y, SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI),
                         SDL_DestroyWindow);
  SDL_SetWindowMinimumSize(_handles->window.get(), 270, 480);
  _handles->screen =
      Own(SDL_CreateRenderer(_handles->window.get(), -1, SDL_RENDERER_PRESENTVSYNC), SDL_DestroyRenderer);
}

Window::~Window() = default;

void Window::Run(World& world, Renderer& renderer, long frames) {
  using Time = std::chrono::steady_clock;
  constexpr std::chrono::duration<double> kStep(Clock::kFrame);
  constexpr int kMostSteps = 4;
  auto due = Time::now();
  const auto goesOn = [&] { return !world.Quitting() && (frames == 0 || clock().Frame() < frames); };
  while (goesOn()) {
    TakeEvents(world);
    if (world.Paused()) {  // nobody sees it: the game waits where it is
      SDL_WaitEventTimeout(nullptr, 200);
      due = Time::now();
      continue;
    }
    int steps = 0;
    for (; steps < kMostSteps && Time::now() >= due && goesOn(); ++steps) {
      world.Step();
      due += std::chrono::duration_cast<Time::duration>(kStep);
    }
    if (steps == kMostSteps) due = std::max(due, Time::now());  // what is late now is dropped
    if (steps == 0) {
      SDL_Delay(1);
      continue;
    }
    Show(renderer.Draw());
  }
}

Vec2 Window::Place(int x, int y) const {
  int width = 1, height = 1;
  SDL_GetWindowSize(_handles->window.get(), &width, &height);
  const Vec2 pixels = screen().Size();
  return {(static_cast<float>(x) + 0.5f) * pixels.x / static_cast<float>(width),
          pixels.y - (static_cast<float>(y) + 0.5f) * pixels.y / static_cast<float>(height)};
}

void Window::TakeEvents(World& world) {
  int width = 0, height = 0;
  SDL_GetRendererOutputSize(_handles->screen.get(), &width, &height);
  if (screen().Size() != Vec2{static_cast<float>(width), static_cast<float>(height)} && width > 0 &&
      height > 0) {
    screen().Resize(static_cast<float>(width), static_cast<float>(height));
  }
  const auto fingerPlace = [](const SDL_TouchFingerEvent& e) {
    return Vec2{e.x * screen().width, (1 - e.y) * screen().height};
  };
  const auto finger = [](const SDL_TouchFingerEvent& e) {
    return kFirstFinger + static_cast<int>(e.fingerId % 1000);
  };

  SDL_Event event;
  while (SDL_PollEvent(&event)) {
    switch (event.type) {
      case SDL_QUIT:
        world.Quit();
        break;
      case SDL_WINDOWEVENT:
        if (event.window.event == SDL_WINDOWEVENT_MINIMIZED) world.Pause();
        if (event.window.event == SDL_WINDOWEVENT_RESTORED) world.Resume();
        break;
      case SDL_MOUSEBUTTONDOWN:
        if (event.button.button == SDL_BUTTON_LEFT) input().Press(Place(event.button.x, event.button.y));
        break;
      case SDL_MOUSEMOTION:
        input().Move(Place(event.motion.x, event.motion.y));
        break;
      case SDL_MOUSEBUTTONUP:
        if (event.button.button == SDL_BUTTON_LEFT) input().Release();
        break;
      case SDL_MOUSEWHEEL:
        input().TurnWheel(event.wheel.preciseY);
        break;
      case SDL_FINGERDOWN:
        input().Press(fingerPlace(event.tfinger), finger(event.tfinger));
        break;
      case SDL_FINGERMOTION:
        input().Move(fingerPlace(event.tfinger), finger(event.tfinger));
        break;
      case SDL_FINGERUP:
        input().Release(finger(event.tfinger));
        break;
      case SDL_TEXTINPUT:
        input().Type(event.text.text);
        break;
      case SDL_KEYDOWN:
        if (event.key.keysym.sym == SDLK_ESCAPE && !event.key.repeat) input().PressBack();
        if (event.key.keysym.sym == SDLK_BACKSPACE) input().Type("\b");
        if (event.key.keysym.sym == SDLK_RETURN) input().Type("\n");
        break;
      default:
        break;
    }
  }
}

void Window::Show(const Bitmap& frame) {
  Handles& h = *_handles;
  if (h.size.x != frame.width || h.size.y != frame.height) {
    h.texture = Own(SDL_CreateTexture(h.screen.get(), SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STREAMING,
                                      frame.width, frame.height),
                    SDL_DestroyTexture);
    SDL_SetTextureBlendMode(h.texture.get(), SDL_BLENDMODE_NONE);
    h.size = {frame.width, frame.height};
  }
  SDL_UpdateTexture(h.texture.get(), nullptr, frame.pixels.data(), frame.width * 4);
  SDL_RenderCopy(h.screen.get(), h.texture.get(), nullptr, nullptr);
  SDL_RenderPresent(h.screen.get());
}

}  // namespace engine
