// Shows sprites as the game draws them: contact_sheet out.png [-s size]... [-c columns] [-b rrggbb]
// sprite.svg... Each appears at every size, 54 and 108 pixels unless said, on the board's dark colour unless
// said.
#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Painter.h"

int main(int count, char** words) {
  std::vector<int> sizes;
  std::vector<std::string> files;
  int columns = 8;
  std::uint32_t ground = 0x2c1a66;
  for (int i = 2; i < count; ++i) {
    const std::string word = words[i];
    const char* value = i + 1 < count ? words[i + 1] : "";
    if (word == "-s")
      sizes.push_back(std::clamp(std::atoi(value), 8, 2048)), ++i;
    else if (word == "-c")
      columns = std::clamp(std::atoi(value), 1, 64), ++i;
    else if (word == "-b")
      ground = static_cast<std::uint32_t>(std::strtoul(value, nullptr, 16)), ++i;
    else
      files.push_back(word);
  }
  if (files.empty() || !std::string_view(words[1]).ends_with(".png")) {  // or the first sprite is lost
    std::puts("contact_sheet out.png [-s size]... [-c columns] [-b rrggbb] sprite.svg...");
    return 1;
  }
  if (sizes.empty()) sizes = {54, 108};

  const int gap = 8, total = static_cast<int>(files.size());
  int width = gap, height = 0;
  for (const int size : sizes) width += size + gap, height = std::max(height, size + gap);
  columns = std::min(columns, total);
  engine::Bitmap sheet(width * columns, height * ((total + columns - 1) / columns) + gap,
                       0xff000000 | ground);
  engine::Painter painter(sheet);
  for (int i = 0; i < total; ++i) {
    int x = i % columns * width + gap;
    for (const int size : sizes) {
      const engine::Bitmap sprite = engine::ReadSvg(files[static_cast<std::size_t>(i)], size, size);
      const int top = i / columns * height + gap;
      const engine::Rect place{float(x), float(sheet.height - top - sprite.height), float(sprite.width),
                               float(sprite.height)};
      painter.Draw(sprite, place, {});
      x += size + gap;
    }
  }
  return engine::SavePng(sheet, words[1]) ? 0 : 1;
}
