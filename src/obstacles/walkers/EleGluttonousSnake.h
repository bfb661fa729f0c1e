#pragma once

#include "obstacles/Hauler.h"

// A frost snake lies straight behind its head. Every hit draws its body in by a cell, and without a body it
// goes.
class EleGluttonousSnake : public Hauler {
 protected:
  std::string SegmentPicture(bool isLast) const override;
  void OnPull(const Look<SceneObject>& first) override;
  Steps StartCollect() override;
};
