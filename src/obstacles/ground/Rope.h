#pragma once

#include <span>

#include "engine/Engine.h"

struct DropLocation;

// Hangs between two cells: above its own cell, or to the right of it. Nothing is swapped or falls across it.
class Rope : public Component {
 public:
  int Column = 0, Row = 0;
  bool IsHorizontal = true;                                  // above
  Look<SceneObject> LeftEnd, LeftKnot, RightEnd, RightKnot;  // of an upright one, left is up
  Look<Animator> _anim;

  // `allRopes` run the same way: where it meets one of them there is a knot, otherwise a peg.
  void Init(bool isHorizontal, int column, int row, std::span<const DropLocation> allRopes);
  void SwingLeft() { Swing("Rope_L"); }
  void SwingRight() { Swing("Rope_R"); }

 private:
  void Swing(const char* clip);
};
