#pragma once

#include "engine/draw/Visual.h"
#include "engine/scene/Component.h"

namespace engine {

// The sheet on which windows and bars lie. It hangs in front of the scene's camera and moves with it; found
// by the name of its object ("Canvas", "CanvasH"). Below another canvas it is an element that can be raised.
class Canvas : public Surrounding {
 public:
  SortingLayer layer = SortingLayer::Default;
  int order = 0;
  bool overrides = false;  // below another canvas: has a layer and order of its own
  float match = 0;         // the reference size fits in width (0), in height (1), or in between
  bool scales = true;      // off: its units are pixels

  Vec2 Size() const;  // of the whole screen, in its units
  float PixelsPerUnit() const;
  bool IsTop() const;  // hangs in front of the camera itself

  void Enter(DrawScope& scope) const override;

 private:
  friend class UiRect;

  void Attached() override;
  void HangUp(Vec3& position, Vec3& scale) const;
};

// From places in the scene to pixels, as the main camera sees them. Without one the middle of the board's
// first cell lies in the middle of the screen.
Affine SceneToPixels();

// Fades a part of a window, or switches it off for fingers.
class CanvasGroup : public Surrounding, public Tintable {
 public:
  float alpha = 1;
  bool interactable = true;    // buttons below it answer
  bool catchesTouches = true;  // off: fingers reach what lies behind

  void Enter(DrawScope& scope) const override { scope.tint.a *= alpha; }
  Color GetColor() const override { return Color{}.WithAlpha(alpha); }
  void SetColor(Color color) override { alpha = color.a; }
};

}  // namespace engine
