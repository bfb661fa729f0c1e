#pragma once

#include <chrono>
#include <filesystem>
#include <functional>
#include <future>
#include <map>
#include <string>
#include <unordered_map>
#include <vector>

#include "engine/draw/Painter.h"
#include "engine/draw/Turned.h"

namespace engine {

class Assets;
class Fonts;

// The game's sprites by their path in assets/sprites without ending ("jewels/orb"). Vector art is drawn at
// the size in which it is shown, once for each size. Those that frames.txt names are stretched in the middle
// only. A sprite that nobody has drawn yet is a soft tile with its name.
class Pictures {
 public:
  // The fonts write the names on the tiles.
  Pictures(const Assets& assets, Fonts& fonts);

  bool Exists(const std::string& name);
  // The size it was drawn for, in its own units: a cell's picture is 128 x 128.
  Vec2 Size(const std::string& name);

  // In pixels; good until the next call of Tidy. `scale` is pixels per unit of the picture, for the width of
  // a frame's edges.
  const Bitmap& At(const std::string& name, int width, int height, float scale = 1);

  // From now on no frame waits long for a picture: a near size or a sketch stands in while its size changes,
  // and while a large one is drawn in the background.
  void Hurry() { _hurries = true; }
  bool Hurries() const { return _hurries; }
  // The picture that was asked for last is worth a wait, if there is no more than a sketch of it.
  void Await() { _willAwait |= _isSketch; }
  bool Awaits() const { return _awaits; }  // of the last frame

  // A picture that the program made; it replaces one of the same name.
  void Add(const std::string& name, Bitmap image);
  // The same for whoever draws this world, such as a friend's portrait.
  static void Make(const std::string& name, Bitmap image);

  Turned turned;

  // Once a frame: takes what was made for all. When the drawn sizes take too much memory, those that weren't
  // used for long go.
  void Tidy();

 private:
  struct Measure {
    int width, height;
    int frameScale;  // of a frame's edges: 1/1000 pixels per unit; 0: drawn whole
    auto operator<=>(const Measure&) const = default;
  };
  struct Drawn {
    Bitmap image;
    long wanted = -1;  // the frame since which it is asked for
    long used = -1;
  };
  struct Sprite {
    std::filesystem::path file;  // none: made by the program, or missing
    Vec2 size{128, 128};
    Border border{};
    Bitmap pixels;  // of a picture that is no vector art
    bool missing = false;
    std::map<Measure, Drawn> drawn;
  };

  // Drawn in the background.
  struct Ordered {
    std::string name;
    Measure measure;
    std::future<Bitmap> image;
  };

  void ReadFrames();
  void TakeMade();
  Sprite& Find(const std::string& name);
  Drawn& Ask(Sprite& sprite, const Measure& measure);
  const Bitmap* StandIn(Sprite& sprite, const Measure& measure, float least);
  const Bitmap& Whole(Sprite& sprite, const std::string& name, int width, int height);
  const Bitmap& InAHurry(Sprite& sprite, const std::string& name, const Measure& measure);
  void Order(const std::string& name, const Measure& measure, std::function<Bitmap()> draw);
  const Bitmap& Unframed(Sprite& sprite, const std::string& name, float scale);
  static Border EdgeOf(const Sprite& sprite, const Bitmap& picture);  // in pixels of that picture
  Bitmap Framed(const Sprite& sprite, const Bitmap& source, int width, int height);
  Bitmap Render(Sprite& sprite, const std::string& name, int width, int height);
  void TakeOrders();
  void Forget();
  Bitmap Tile(const std::string& name, int width, int height);

  const Assets& _assets;
  Fonts& _fonts;
  std::unordered_map<std::string, Sprite> _sprites;
  std::unordered_map<std::string, Border> _frames;
  std::vector<Ordered> _orders;
  bool _hurries = false;
  bool _isSketch = false, _willAwait = false, _awaits = false;
  std::chrono::steady_clock::duration _spent{};  // on vector art, in this frame
  long _frame = 0;
  long _taken = 0;  // the last one made for all
};

}  // namespace engine
