#include "core/windows/TitlePicture.h"

#include <cmath>

#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/ui/Build.h"
#include "engine/ui/WideImage.h"

using engine::Color;
namespace ui = engine::ui;

engine::UiRect& AddTitlePicture(engine::UiRect& area) {
  // The sky is taller than the area; what stands out is beyond the screen.
  ui::AddWideImage(area, "Sky", {.anchor = {{0, -0.0556f}, {1, 1.0556f}}}, "board/sky", 2);
  engine::UiRect& content = ui::AddRect(area, "Content", {.size = {1080, 2160}});
  const auto fit = [&area, &content] {
    content.Object().SetLocalScale(area.Width() / engine::Screen::kReference.x);
  };
  fit();
  area.OnResized(fit);

  ui::AddImage(content, "Logo", {.at = {0, 420}, .size = {1024, 512}}, "ui/logo");
  ui::AddImage(content, "Glow", {.at = {0, -130}, .size = {620, 620}}, "effects/glow",
               Color::Rgb(0xb98cff, 0.5f));
  return content;
}

engine::Vec2 TitlePictureSize() {
  const engine::Vec2 screen = engine::screen().Size();
  if (screen.y < 2 * screen.x) return {screen.x, 2 * screen.x};
  return {std::floor(screen.y / 2), screen.y};
}
