#pragma once

#include <memory>
#include <string>

#include "engine/draw/Fonts.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/TextMaterial.h"

namespace engine {

// A text in a window. Its letters shrink where a translation would not fit.
class Text : public Graphic {
 public:
  std::string text;
  TextStyle style;                               // the colour of the letters is `color`
  bool wraps = false;                            // long lines are broken at the edge of its rectangle
  bool fits = true;                              // shrinks until all of it fits
  float rise = 0.5f;                             // how high in its rectangle it stands: 1 is the top
  std::shared_ptr<const TextMaterial> material;  // replaces the outline of the style

  Text() { catchesTouches = false; }
  virtual const std::string& Shown() const { return text; }
  void Draw(Brush& brush) const override;

 private:
  struct Fitted {
    std::string text;
    TextStyle style;
    Vec2 room;
    bool wraps = false;
    Vec2 size{};  // of the fitted text
    TextStyle result{};
  };
  void Fit(Fonts& fonts) const;
  void DrawShadow(Brush& brush, Vec2 middle) const;

  mutable Fitted _fitted;  // the last result, because shrinking takes several tries
};

}  // namespace engine
