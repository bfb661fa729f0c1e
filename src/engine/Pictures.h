#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/Painter.h"

namespace engine {

class Fonts;

// The game's sprites by their path below the sprite folder, without extension ("jewel_red"). Vector art is
// drawn at the size in which it is shown, once for each size. A sprite that nobody has drawn yet is a soft
// tile with its name.
class Pictures {
 public:
  // The fonts write the names on the tiles.
  Pictures(std::filesystem::path folder, Fonts& fonts);

  bool Exists(const std::string& name);
  // The size it was drawn for, in its own units: a cell's picture is 128 x 128.
  Vec2 Size(const std::string& name);

  // Both are good until the next call of Tidy. `scale` is pixels per unit of the picture.
  const Bitmap& At(const std::string& name, int width, int height);
  const Bitmap& SlicedAt(const std::string& name, const Border& border, float scale, int width, int height);

  // A picture that the program made; it replaces one of the same name.
  void Add(const std::string& name, Bitmap image);

  // Those that were asked for and don't exist, in alphabetical order.
  std::vector<std::string> Missing() const;

  // Once a frame: when the drawn sizes take too much memory, those that weren't used for long go.
  void Tidy();

 private:
  struct Measure {
    int width, height;
    int sliceScale;  // 0: a plain picture; else 1/1000 pixels per unit
    auto operator<=>(const Measure&) const = default;
  };
  struct Drawn {
    Bitmap image;
    int asked = 0;
    long used = 0;
  };
  struct Sprite {
    std::filesystem::path file;  // none: made by the program, or missing
    Vec2 size{128, 128};
    Bitmap pixels;  // of a picture that is no vector art
    bool missing = false;
    std::map<Measure, Drawn> drawn;
  };

  Sprite& Find(const std::string& name);
  Bitmap Render(const Sprite& sprite, const std::string& name, int width, int height);
  Bitmap Tile(const std::string& name, int width, int height);

  std::filesystem::path _folder;
  Fonts& _fonts;
  std::unordered_map<std::string, Sprite> _sprites;
  long _frame = 0;
};

}  // namespace engine
