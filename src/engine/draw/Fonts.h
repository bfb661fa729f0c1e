#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Math.h"
#include "engine/draw/Bitmap.h"

namespace engine {

class MeshEffect;
using MeshEffects = std::vector<const MeshEffect*>;

enum class Align { Left, Center, Right };

// The letters that a text prefers; others step in for signs that these don't know. China, Taiwan, Japan and
// Korea draw many of the same signs differently.
enum class Letters : char { Round, Plain, SimplifiedChinese, TraditionalChinese, Japanese, Korean };

// How a text looks. Lengths are in the units of whoever draws it.
struct TextStyle {
  float size = 40;
  Color color;
  Letters letters = Letters::Round;
  Color outline = Color::Rgb(0x1c0f3d);
  float outlineWidth = 0;
  Align align = Align::Center;
  bool bold = true;
  float wrap = 0;  // a longer line is broken; 0: never
  float lineSpacing = 1;

  bool operator==(const TextStyle&) const = default;
};

// Writes in the game's round letters, and in their nearest kin for scripts they don't know. Works without a
// window. Lines break at the same words whatever the size of the window.
class Fonts {
 public:
  Fonts();
  ~Fonts();

  Vec2 Measure(const std::string& text, const TextStyle& style);

  struct Written {
    const Bitmap& image;
    Rect area;  // where the image lies, in the style's units; {0, 0} is the middle of the text
  };
  // `scale` is pixels per unit. Good until the next call of Tidy.
  Written Write(const std::string& text, const TextStyle& style, float scale);

  // The same text letter by letter, changed by effects. Spaces are letters, too.
  Written Write(const std::string& text, const TextStyle& style, float scale, const MeshEffects& effects);

  // From now on a text that grows or shrinks is stretched, and written anew only when it rests or has changed
  // much.
  void Hurry();
  float ScaleFor(unsigned long writer, float scale);  // at which that visual's text is written in this frame

  // Once a frame: forgets the texts that are no longer shown.
  void Tidy();

 private:
  struct Pages;
  std::unique_ptr<Pages> _pages;
};

}  // namespace engine
