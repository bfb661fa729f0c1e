#pragma once

#include <string>

#include "engine/draw/Fonts.h"
#include "engine/draw/Painter.h"

namespace engine {

class Pictures;

// From where a picture fills up.
enum class FillFrom { Left, Right, Bottom, Top, Clock };

struct PictureShape {
  float unit = 1;  // the visual's units for one of the picture's: how wide the edges of a frame are
  float filled = 1;
  FillFrom fillFrom = FillFrom::Left;
  bool mirrored = false;
  bool soft = false;  // light that may turn slowly
  MeshEffects effects{};
};

// Whether an area with this place on the screen hides all of its picture.
bool CoversPicture(const Affine& place, const Rect& area);

// What a visual draws with, in the units of its own object, wherever that lies on the screen.
class Brush {
 public:
  Brush(Painter& p, Pictures& all, Fonts& letters) : painter(p), pictures(all), fonts(letters) {}

  void Picture(const std::string& sprite, const Rect& area, const PictureShape& shape = {});
  void Text(const std::string& text, const TextStyle& style, Vec2 middle = {},
            const MeshEffects& effects = {});
  void Fill(const Rect& area, Color color);

  float PixelsPerUnit() const;

  Painter& painter;
  Pictures& pictures;
  Fonts& fonts;
  unsigned long owner = 0;  // the id of the object
  Affine place;             // from the object's units to pixels
  Vec2 stretch{1, 1};       // in a hurry: how much larger than at rest
  Ink ink;                  // the visual's colour and what it inherits
  Color own;                // its colour alone, which letters take but their outlines don't
  Color inherited;
};

}  // namespace engine
