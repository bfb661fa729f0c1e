#pragma once

#include "obstacles/Crate.h"

// Grows on its own ground and shields it. It breaks at any hit, and counts; after a move in which none broke,
// one more grows.
class Succulent : public Crate {
 public:
  Look<Animator> rootAnim;

  void Init(bool isDie);  // true: it grows only now

 protected:
  bool Yields(const Hit&) override { return true; }
  void TakeHit(const Hit& hit) override;
};
