#pragma once

#include "engine/base/Math.h"

namespace engine {

// What tweens and clips can change on a component besides its object's place. A component joins by
// deriving from the interface next to `Component`:
//
//   class Sprite : public Component, public Tintable {
//     Color GetColor() const override { return color; }
//     void SetColor(Color value) override { color = value; }

// Sprites, texts and images; a group answers with the opacity of all that lies below it.
class Tintable {
 public:
  virtual Color GetColor() const = 0;
  virtual void SetColor(Color color) = 0;

 protected:
  ~Tintable() = default;
};

// Images that show a part of themselves, from 0 to 1: bars and clocks.
class Fillable {
 public:
  virtual float GetFill() const = 0;
  virtual void SetFill(float share) = 0;

 protected:
  ~Fillable() = default;
};

// Elements of the user interface, placed from an anchor of their parent.
class Anchored {
 public:
  virtual Vec2 GetAnchoredPosition() const = 0;
  virtual void SetAnchoredPosition(Vec2 position) = 0;

 protected:
  ~Anchored() = default;
};

}  // namespace engine
