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

constexpr SDL_Color kNight{13, 8, 36, 255};  // around the frame, until there are margins

template <class Handle>
Handle* Need(Handle* handle) {
  if (!handle) throw std::runtime_error(std::string("nothing can be shown in the window: ") + SDL_GetError());
  return handle;
}

SDL_Rect RectOf(const PixelBox& box) { return {box.left, box.top, box.Width(), box.Height()}; }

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
  void SetMargins(const Bitmap& margins) override {
    Load(_margins, margins, {0, 0, margins.width, margins.height});
  }

  void Show(const Bitmap& frame, std::span<const PixelBox> changed, const PixelBox& place) override {
    for (const PixelBox& box : changed) Load(_frame, frame, box);
    SDL_SetRenderDrawColor(_card.get(), kNight.r, kNight.g, kNight.b, kNight.a);
    SDL_RenderClear(_card.get());
    if (_margins) SDL_RenderCopy(_card.get(), _margins.get(), nullptr, nullptr);
    const SDL_Rect to = RectOf(place);
    SDL_RenderCopy(_card.get(), _frame.get(), nullptr, &to);
    SDL_RenderPresent(_card.get());
  }

 private:
  using Texture = std::unique_ptr<SDL_Texture, void (*)(SDL_Texture*)>;

  void Load(Texture& texture, const Bitmap& image, const PixelBox& part) {
    int width = 0, height = 0;
    if (texture) SDL_QueryTexture(texture.get(), nullptr, nullptr, &width, &height);
    if (width != image.width || height != image.height) {
      texture.reset(Need(SDL_CreateTexture(_card.get(), SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STREAMING,
                                           image.width, image.height)));
      SDL_SetTextureBlendMode(texture.get(), SDL_BLENDMODE_NONE);
    }
    const SDL_Rect rect = RectOf(part);
    SDL_UpdateTexture(texture.get(), &rect, image.Row(part.top) + part.left, image.width * 4);
  }

  std::unique_ptr<SDL_Renderer, void (*)(SDL_Renderer*)> _card;
  Texture _frame{nullptr, SDL_DestroyTexture}, _margins{nullptr, SDL_DestroyTexture};
};

class SurfaceDisplay : public Display {
 public:
  explicit SurfaceDisplay(SDL_Window& window) : _window(window) { Surface(); }

  PixelBox Size() override { return {0, 0, Surface().w, Surface().h}; }
  bool Stretches() const override { return false; }
  void SetMargins(const Bitmap& margins) override {
    Put(margins, {0, 0, margins.width, margins.height}, {});
    _filled = Size();
    _isAllNew = true;
  }

  void Show(const Bitmap& frame, std::span<const PixelBox> changed, const PixelBox& place) override {
    const PixelBox whole{0, 0, frame.width, frame.height};
    if (std::exchange(_filled, Size()) != Size()) {
      SDL_FillRect(&Surface(), nullptr, SDL_MapRGB(Surface().format, kNight.r, kNight.g, kNight.b));
      _isAllNew = true;
    }
    if (std::exchange(_isAllNew, false) || (!changed.empty() && changed.front() == whole)) {
      Put(frame, whole, place);
      SDL_UpdateWindowSurface(&_window);
      return;
    }
    std::vector<SDL_Rect> rects;
    for (const PixelBox& box : changed) rects.push_back(Put(frame, box, place));
    SDL_UpdateWindowSurfaceRects(&_window, rects.data(), static_cast<int>(rects.size()));
  }

 private:
  SDL_Surface& Surface() { return *Need(SDL_GetWindowSurface(&_window)); }

  // Answers where that part of the image has come to lie.
  SDL_Rect Put(const Bitmap& image, const PixelBox& part, const PixelBox& place) {
    const SDL_Surface& surface = Surface();
    const PixelBox seen = part.Within({0, 0, surface.w - place.left, surface.h - place.top});
    if (!seen) return {};
    const SDL_Rect to{place.left + seen.left, place.top + seen.top, seen.Width(), seen.Height()};
    char* first = static_cast<char*>(surface.pixels) + std::ptrdiff_t{to.y} * surface.pitch +
                  std::ptrdiff_t{to.x} * surface.format->BytesPerPixel;
    SDL_ConvertPixels(to.w, to.h, SDL_PIXELFORMAT_RGB888, image.Row(seen.top) + seen.left, image.width * 4,
                      surface.format->format, first, surface.pitch);
    return to;
  }

  SDL_Window& _window;
  PixelBox _filled;  // the size for which it has its margins
  bool _isAllNew = false;
};

}  // namespace

std::unique_ptr<Display> Display::Of(SDL_Window& window) {
  if (!UsesSurface()) return std::make_unique<CardDisplay>(window);
  SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
  return std::make_unique<SurfaceDisplay>(window);
}

}  // namespace engine
