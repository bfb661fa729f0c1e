#include "engine/device/Display.h"

#include <SDL.h>

#include <filesystem>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/draw/Bitmap.h"

namespace engine {
namespace {

template <class Handle>
Handle* Need(Handle* handle) {
  if (!handle) throw std::runtime_error(std::string("nothing can be shown in the window: ") + SDL_GetError());
  return handle;
}

// Asking the driver would load it, and one that only imitates a card takes more memory than the whole game.
bool HasGraphicsCard() {
  std::error_code none;
  for (const auto& device : std::filesystem::directory_iterator("/dev/dri", none)) {
    if (device.path().filename().string().starts_with("renderD")) return true;
  }
  return std::filesystem::exists("/dev/nvidiactl", none);
}

// Only under X has a window a surface of its own.
bool UsesSurface() { return !HasGraphicsCard() && std::string_view(SDL_GetCurrentVideoDriver()) == "x11"; }

class CardDisplay : public Display {
 public:
  explicit CardDisplay(SDL_Window& window)
      : _card(Need(SDL_CreateRenderer(&window, -1, SDL_RENDERER_PRESENTVSYNC)), SDL_DestroyRenderer) {}

  PixelBox Size() override {
    PixelBox all;
    SDL_GetRendererOutputSize(_card.get(), &all.right, &all.bottom);
    return all;
  }
  bool Stretches() const override { return true; }
  void Show(const Bitmap& frame, std::span<const PixelBox> changed) override {
    for (const PixelBox& box : changed) Load(frame, box);
    SDL_RenderCopy(_card.get(), _frame.get(), nullptr, nullptr);
    SDL_RenderPresent(_card.get());
  }

 private:
  void Load(const Bitmap& image, const PixelBox& part) {
    int width = 0, height = 0;
    if (_frame) SDL_QueryTexture(_frame.get(), nullptr, nullptr, &width, &height);
    if (width != image.width || height != image.height) {
      _frame.reset(Need(SDL_CreateTexture(_card.get(), SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STREAMING,
                                          image.width, image.height)));
      SDL_SetTextureBlendMode(_frame.get(), SDL_BLENDMODE_NONE);
    }
    const SDL_Rect rect{part.left, part.top, part.Width(), part.Height()};
    SDL_UpdateTexture(_frame.get(), &rect, image.Row(part.top) + part.left, image.width * 4);
  }

  std::unique_ptr<SDL_Renderer, void (*)(SDL_Renderer*)> _card;
  std::unique_ptr<SDL_Texture, void (*)(SDL_Texture*)> _frame{nullptr, SDL_DestroyTexture};
};

class SurfaceDisplay : public Display {
 public:
  explicit SurfaceDisplay(SDL_Window& window) : _window(window) { Surface(); }

  PixelBox Size() override { return {0, 0, Surface().w, Surface().h}; }
  bool Stretches() const override { return false; }
  void Show(const Bitmap& frame, std::span<const PixelBox> changed) override {
    const PixelBox whole{0, 0, frame.width, frame.height};
    if (std::exchange(_filled, Size()) != Size() || (!changed.empty() && changed.front() == whole)) {
      Put(frame, whole);
      SDL_UpdateWindowSurface(&_window);
      return;
    }
    std::vector<SDL_Rect> rects;
    for (const PixelBox& box : changed) rects.push_back(Put(frame, box));
    SDL_UpdateWindowSurfaceRects(&_window, rects.data(), static_cast<int>(rects.size()));
  }

 private:
  SDL_Surface& Surface() { return *Need(SDL_GetWindowSurface(&_window)); }

  // Answers what of that part lies in the window.
  SDL_Rect Put(const Bitmap& image, const PixelBox& part) {
    const SDL_Surface& surface = Surface();
    const PixelBox seen = part.Within({0, 0, surface.w, surface.h});
    if (!seen) return {};
    // From the left edge on: where SDL 3 stands below SDL 2, it copies whole rows from wherever it begins.
    char* first = static_cast<char*>(surface.pixels) + std::ptrdiff_t{seen.top} * surface.pitch;
    SDL_ConvertPixels(seen.right, seen.Height(), SDL_PIXELFORMAT_RGB888, image.Row(seen.top), image.width * 4,
                      surface.format->format, first, surface.pitch);
    return {seen.left, seen.top, seen.Width(), seen.Height()};
  }

  SDL_Window& _window;
  PixelBox _filled;  // its size when it was last painted
};

}  // namespace

std::unique_ptr<Display> Display::Of(SDL_Window& window) {
  if (!UsesSurface()) return std::make_unique<CardDisplay>(window);
  SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
  return std::make_unique<SurfaceDisplay>(window);
}

}  // namespace engine
