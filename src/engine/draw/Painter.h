#pragma once

#include <span>
#include <vector>

#include "engine/base/Math.h"
#include "engine/draw/Bitmap.h"
#include "engine/draw/Changes.h"

namespace engine {

// How a picture is put on: a tint, greyed out, or as light that adds to what lies below.
struct Ink {
  Color tint;
  bool grey = false;
  bool additive = false;
  bool soft = false;  // nobody sees its every pixel: a quarter of them will do

  bool operator==(const Ink&) const = default;
};

// A corner of a shape; `at` is its place in the picture, from {0, 0} at the lower left to {1, 1}.
struct Vertex {
  Vec2 place;
  Vec2 at;
  Color tint;
};

// Paints one frame into memory, in pixels from the lower left corner. The window shows what it painted and a
// screenshot saves it, so both always look the same.
class Painter {
 public:
  explicit Painter(Bitmap& frame);

  // Until `PaintOnly` nothing is painted: strokes are only noted there.
  void Survey(Changes& changes) { _survey = &changes; }
  PixelBox TakeSurveyed();  // around those since it was last asked
  void PaintOnly(std::vector<PaintArea> areas);
  // What a coat hides of those before it is never painted.
  int NextCoat() { return ++_coat; }
  void SetCoat(int coat) { _coat = coat; }
  bool Paints(const PixelBox& box) const;  // anything of it

  bool Reaches(const Rect& area, const Affine& place) const;  // into what can be seen

  void Clear(Color color);

  // Only what lies inside is painted until the matching Unclip; an inner clip never reaches beyond its outer.
  void Clip(const Rect& area);
  void Unclip();

  // `area` is in the thing's own units, `place` leads from there to pixels. `part` cuts a piece out of
  // the picture, from {0, 0, 1, 1} for all of it. A picture that fits its place to the pixel is copied as it
  // is.
  void Draw(const Bitmap& image, const Rect& area, const Affine& place, const Ink& ink = {},
            const Rect& part = {0, 0, 1, 1});
  void Fill(const Rect& area, const Affine& place, Color color, bool additive = false);
  // Four corners each, around the shape; neighbours that share an edge leave no gap.
  void DrawQuads(const Bitmap& image, std::span<const Vertex> corners, const Ink& ink = {});

  int width() const { return _frame.width; }
  int height() const { return _frame.height; }

 private:
  struct Texture;

  template <class Print, class Paint>
  void Stroke(const PixelBox& box, const PixelBox& hides, const Print& print, const Paint& paint);
  PixelBox Hidden(const Bitmap& image, const Texture& texture, const Ink& ink) const;
  void Copy(const Bitmap& image, int left, int top, const Ink& ink);
  void Sample(const Bitmap& image, const Texture& texture, const PixelBox& box, const Ink& ink);
  void SampleSoft(const Bitmap& image, const Texture& texture, const PixelBox& box, const Ink& ink);
  void DrawTriangle(const Bitmap& image, const Vertex& first, const Vertex& second, const Vertex& third,
                    const PixelBox& clip, const Ink& ink);
  void Put(int x, int y, int count, const std::uint32_t* pixels, const Ink& ink, std::uint32_t tint);

  Bitmap& _frame;
  std::vector<PixelBox> _clips;
  std::vector<PaintArea> _areas;
  int _coat = 0;
  Changes* _survey = nullptr;
  PixelBox _surveyed;
  std::vector<std::uint32_t> _row;
};

// A picture stretched to a size in pixels whose corners and edges keep their width. The border is in pixels
// of the source: left, bottom, right, top.
struct Border {
  float left = 0, bottom = 0, right = 0, top = 0;

  explicit operator bool() const { return left > 0 || bottom > 0 || right > 0 || top > 0; }
  bool operator==(const Border&) const = default;
};
Bitmap Sliced(const Bitmap& source, const Border& border, int width, int height);

}  // namespace engine
