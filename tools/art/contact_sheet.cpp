// Shows sprites as the game draws them: contact_sheet out.png [-s size]... [-c columns] [-b rrggbb]
// sprite.svg... Every sprite appears at each size (54 and 108 unless said) on the board's dark cell colour.
#include <SDL2/SDL.h>
#include <SDL2/SDL_image.h>

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <string>
#include <vector>

int main(int count, char** words) {
  std::vector<int> sizes;
  std::vector<std::string> files;
  int columns = 8;
  unsigned ground = 0x2c1a66;
  for (int i = 2; i < count; ++i) {
    const std::string word = words[i];
    const bool option = (word == "-s" || word == "-c" || word == "-b") && i + 1 < count;
    if (!option)
      files.push_back(word);
    else if (word == "-s")
      sizes.push_back(std::max(1, std::atoi(words[++i])));
    else if (word == "-c")
      columns = std::max(1, std::atoi(words[++i]));
    else
      ground = static_cast<unsigned>(std::strtoul(words[++i], nullptr, 16));
  }
  if (files.empty())
    return std::puts("contact_sheet out.png [-s size]... [-c columns] [-b rrggbb] sprite.svg..."), 1;
  if (sizes.empty()) sizes = {54, 108};

  const int gap = 8;
  int cellWidth = gap, cellHeight = 0;
  for (const int size : sizes) cellWidth += size + gap, cellHeight = std::max(cellHeight, size + gap);
  const int rows = (static_cast<int>(files.size()) + columns - 1) / columns;
  SDL_Surface* sheet = SDL_CreateRGBSurfaceWithFormat(0, cellWidth * columns, cellHeight * rows + gap, 32,
                                                      SDL_PIXELFORMAT_RGBA32);
  SDL_FillRect(sheet, nullptr,
               SDL_MapRGB(sheet->format, ground >> 16 & 255, ground >> 8 & 255, ground & 255));

  int faults = 0;
  for (int i = 0; i < static_cast<int>(files.size()); ++i) {
    int x = i % columns * cellWidth + gap;
    for (const int size : sizes) {
      SDL_RWops* file = SDL_RWFromFile(files[i].c_str(), "rb");
      SDL_Surface* sprite = file ? IMG_LoadSizedSVG_RW(file, size, size) : nullptr;
      if (file) SDL_RWclose(file);
      if (!sprite) std::printf("%s: %s\n", files[i].c_str(), SDL_GetError()), ++faults;
      SDL_Rect place{x, i / columns * cellHeight + gap, size, size};
      if (sprite) SDL_BlitSurface(sprite, nullptr, sheet, &place);
      SDL_FreeSurface(sprite);
      x += size + gap;
    }
  }
  if (IMG_SavePNG(sheet, words[1]) != 0) std::printf("%s: %s\n", words[1], SDL_GetError()), ++faults;
  SDL_FreeSurface(sheet);
  return faults ? 1 : 0;
}
