#pragma once

#include "obstacles/riders/Butterfly.h"

// A butterfly that also hits the four cells beside its target. It has its colour from its template.
class Darts : public Butterfly {
 public:
  void OnHit() override {}
  void SetColor(std::string_view) override {}
};
