#include "engine/device/Window.h"

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <optional>
#include <stdexcept>
#include <string_view>
#include <thread>
#include <utility>
#include <vector>

#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/device/Display.h"
#include "engine/device/EndSignals.h"
#include "engine/device/Screen.h"
#include "engine/device/WindowInput.h"
#include "engine/device/WindowWishes.h"
#include "engine/device/XScreenSaver.h"
#include "engine/draw/Bitmap.h"
#include "engine/draw/Renderer.h"
#include "engine/files/Assets.h"
#include "engine/scene/Clock.h"

namespace engine {
namespace {

template <class Handle>
using Owned = std::unique_ptr<Handle, void (*)(Handle*)>;

template <class Handle>
Owned<Handle> Own(Handle* handle, void (*release)(Handle*)) {
  if (!handle) throw std::runtime_error(std::string("no window can be opened: ") + SDL_GetError());
  return {handle, release};
}

// Where no desktop answers, SDL falls back to windows that nobody sees. Who names a driver gets it.
void StartVideo() {
  const bool isChosen = SDL_GetHint(SDL_HINT_VIDEODRIVER) != nullptr;
  const bool mayBeWayland = SDL_getenv("WAYLAND_DISPLAY") || SDL_getenv("XDG_RUNTIME_DIR");
  if (!isChosen && !mayBeWayland) SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11,kmsdrm");  // it would complain aloud
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) {
    const std::string_view driver = SDL_GetCurrentVideoDriver();
    if (isChosen || (driver != "offscreen" && driver != "dummy" && driver != "evdev")) return;
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
  }
  throw std::runtime_error("there is no display for a window");
}

// As tall as the desktop comfortably allows, and the picture fills it to the pixel.
SDL_Point FirstSize() {
  SDL_Rect desk{0, 0, 540, 960};
  SDL_GetDisplayUsableBounds(0, &desk);
  const int unit = std::clamp(desk.h * 9 / 10 / 16, 30, 120);
  return {9 * unit, 16 * unit};
}

void FillScreen(SDL_Window& window, Vec2 pixels) {
  const SDL_DisplayMode mode{0, RoundToInt(pixels.x), RoundToInt(pixels.y), 0, nullptr};
  if (SDL_SetWindowDisplayMode(&window, &mode) != 0 ||
      SDL_SetWindowFullscreen(&window, SDL_WINDOW_FULLSCREEN) != 0)
    Log::Warning("No full screen of {} x {}: {}", mode.w, mode.h, SDL_GetError());
}

// Where a question wouldn't be seen, none is asked.
bool AsksBeforeClosing(const World& world) {
  const auto& asks = windowWishes->asksBeforeClosing;
  return !world.Paused() && asks && asks();
}

// Spreads the pictures that are wished for evenly over the steps.
bool IsPictureDue(long frame, int steps) {
  const long wished = windowWishes->picturesPerSecond;
  return wished < 1 || frame * wished / 60 != (frame - steps) * wished / 60;
}

}  // namespace

struct Window::Handles {
  struct Video {
    Video() {
      SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
      SDL_SetHint("SDL_PEN_TOUCH_EVENTS", "0");  // SDL 3 below SDL 2: a pen is a mouse, and no finger as well
      SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");  // who comes back from another window clicks once
      SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "1");
      SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0");  // its cross and the desktop's end are told apart
      SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");    // until somebody plays
      // Or KDE takes shadows and transparency from the whole desktop while the window is open.
      SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");
      StartVideo();
    }
    ~Video() { SDL_QuitSubSystem(SDL_INIT_VIDEO); }
  } video;
  Owned<SDL_Window> window{nullptr, SDL_DestroyWindow};
  std::unique_ptr<Display> display;
  std::unique_ptr<WindowInput> input;
  PixelBox picture{};        // in the window's pixels
  PixelBox all{0, 0, 1, 1};  // of the window itself
  bool isDamaged = true;     // the desktop has lost what was shown
  bool isResized = false;    // since the last picture
  bool isTooSlow = false;    // to wait for all that is to be seen
};

Window::Window(const std::string& title) : _handles(std::make_unique<Handles>()) {
  SDL_SetHint(SDL_HINT_APP_NAME, title.c_str());  // desktops list who makes sounds and keeps the screen awake
  const SDL_Point size = FirstSize();
  // For a graphics card SDL makes the window anew, and X would show both. Wayland wouldn't, and it doesn't
  // tell a window that was made unseen that it opens maximized.
  const Uint32 unseen = std::string_view(SDL_GetCurrentVideoDriver()) == "x11" ? SDL_WINDOW_HIDDEN : 0;
  _handles->window =
      Own(SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                           unseen | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI),
          SDL_DestroyWindow);
  _handles->display = Display::Of(*_handles->window);
  SDL_ShowWindow(_handles->window.get());
  SDL_SetWindowMinimumSize(_handles->window.get(), 270, 480);  // a window that is made anew forgets it
  _handles->input =
      std::make_unique<WindowInput>(*_handles->window, [this](float x, float y) { return Place(x, y); });
}

Window::~Window() = default;

void Window::SetIcon(const std::string& sprite) {
  constexpr int kSide = 128;
  const auto file = assets().File("sprites/" + sprite, {".svg"});
  Bitmap image = file ? ReadSvg(*file, kSide, kSide) : Bitmap();
  if (!image) return;
  const auto surface = Own(SDL_CreateRGBSurfaceWithFormatFrom(image.pixels.data(), kSide, kSide, 32,
                                                              kSide * 4, SDL_PIXELFORMAT_ARGB8888),
                           SDL_FreeSurface);
  SDL_SetWindowIcon(_handles->window.get(), surface.get());
}

void Window::Run(World& world, Renderer& renderer, long frames) {
  using Time = std::chrono::steady_clock;
  constexpr std::chrono::duration<double> kStep(Clock::kFrame);
  constexpr int kMostSteps = 4;
  renderer.Hurry();
  auto due = Time::now();
  const auto goesOn = [&] { return !world.Quitting() && (frames == 0 || clock().Frame() < frames); };
  while (goesOn()) {
    TakeEvents(world);
    if (world.Paused()) {  // nobody sees it: the game waits where it is
      SDL_WaitEventTimeout(nullptr, 200);
      due = Time::now();
      continue;
    }
    // Half a step early is in time: so each picture of a 60 Hz screen shows one step, not none and then two.
    int steps = 0;
    for (; steps < kMostSteps && Time::now() + kStep / 2 >= due && goesOn(); ++steps) {
      world.Step();
      due += std::chrono::duration_cast<Time::duration>(kStep);
    }
    if (steps == kMostSteps) due = std::max(due, Time::now());  // what is late now is dropped
    if (steps == 0) {
      std::this_thread::sleep_until(due - kStep / 2);
      continue;
    }
    if (IsPictureDue(clock().Frame(), steps) && Show(world, renderer)) due = Time::now();
  }
}

void Window::FitPicture() {
  Handles& h = *_handles;
  const PixelBox all = h.display->Size();
  if (!all) return;
  if (std::exchange(h.all, all) != all) {
    h.isDamaged = true;
    h.isResized = static_cast<bool>(h.picture);  // not by its first size
  }
  const int width = std::min(all.right, all.bottom * 9 / 16),
            height = std::min(all.bottom, all.right * 16 / 9);
  const int left = (all.right - width) / 2, top = (all.bottom - height) / 2;
  h.picture = {left, top, left + width, top + height};
  // Beyond the reference size more pixels show nothing new.
  const float share = h.display->Stretches() && height > 1920 ? 1920.f / static_cast<float>(height) : 1;
  const auto pixels = [&](int length) { return RoundToInt(static_cast<float>(length) * share); };
  const Vec2 size{static_cast<float>(pixels(width)), static_cast<float>(pixels(height))};
  if (screen().Size() != size) screen().Resize(size.x, size.y);
  screen().margins = {.left = pixels(left),
                      .bottom = pixels(all.bottom - h.picture.bottom),
                      .right = pixels(all.right - h.picture.right),
                      .top = pixels(top)};
}

Vec2 Window::Place(float x, float y) const {
  const Handles& h = *_handles;
  const auto share = [](float at, int all, int from, int size) {
    return (at * static_cast<float>(all) - static_cast<float>(from)) / static_cast<float>(std::max(1, size));
  };
  return {share(x, h.all.right, h.picture.left, h.picture.Width()) * screen().width,
          (1 - share(y, h.all.bottom, h.picture.top, h.picture.Height())) * screen().height};
}

void Window::TakeEvents(World& world) {
  Handles& h = *_handles;
  if (const auto pixels = std::exchange(windowWishes->fullScreen, std::nullopt))
    FillScreen(*h.window, *pixels);
  FitPicture();
  h.input->Begin();
  if (IsAskedToEnd()) world.Quit();
  SDL_Event event;
  while (SDL_PollEvent(&event)) {
    const auto happensTo = [&](SDL_WindowEventID what) {
      return event.type == SDL_WINDOWEVENT && event.window.event == what;
    };
    if (event.type == SDL_QUIT) world.Quit();  // the desktop has gone, and nobody could answer
    if (happensTo(SDL_WINDOWEVENT_CLOSE) && !AsksBeforeClosing(world)) world.Quit();
    if (happensTo(SDL_WINDOWEVENT_EXPOSED) || event.type == SDL_RENDER_DEVICE_RESET) h.isDamaged = true;
    h.input->Take(event);
  }
  h.input->FindUntold();

  const Uint32 state = SDL_GetWindowFlags(h.window.get());
  const bool isHidden = state & (SDL_WINDOW_MINIMIZED | SDL_WINDOW_HIDDEN);
  isHidden ? world.Pause() : world.Resume();
  // The screen stays awake for who plays, not for a game that was left open behind other windows.
  const bool hasKeyboard = state & SDL_WINDOW_INPUT_FOCUS;
  if (hasKeyboard) {
    SDL_DisableScreenSaver();
  } else if (!SDL_IsScreenSaverEnabled()) {
    SDL_EnableScreenSaver();
    FreeXScreenSaver(*h.window);
  }
}

// Answers whether that took longer than a frame should.
bool Window::Show(World& world, Renderer& renderer) {
  Handles& h = *_handles;
  const Bitmap& frame = renderer.Draw();
  // Who draws a window larger sees at once how large it is.
  const bool hasWaited = !std::exchange(h.isResized, false) && AwaitPictures(world, renderer);
  std::vector<PixelBox> changed = renderer.Changed();
  if (std::exchange(h.isDamaged, false)) changed = {{0, 0, frame.width, frame.height}};
  if (!changed.empty()) h.display->Show(frame, changed);
  return hasWaited;
}

// A backdrop that has only just come into sight is drawn first: better a moment later than blurred. The game
// waits meanwhile, so that the player misses nothing of it, but never for long.
bool Window::AwaitPictures(World& world, Renderer& renderer) {
  using Time = std::chrono::steady_clock;
  constexpr std::chrono::seconds kLongest(2);
  Handles& h = *_handles;
  const auto begun = Time::now();
  bool hasWaited = false;
  while (renderer.pictures.Awaits() && !h.isTooSlow && !h.isResized && !world.Quitting()) {
    std::this_thread::sleep_for(std::chrono::milliseconds(4));
    TakeEvents(world);
    renderer.Draw();
    h.isDamaged = hasWaited = true;  // nobody has seen what has changed meanwhile
    h.isTooSlow = Time::now() - begun > kLongest;
  }
  h.isTooSlow = h.isTooSlow && renderer.pictures.Awaits();  // so it doesn't wait again for the same ones
  return hasWaited;
}

}  // namespace engine
