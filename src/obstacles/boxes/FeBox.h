#pragma once

#include "engine/Engine.h"

// An iron box shows what lies in it once it has opened.
class FeBox : public Component {
 public:
  void SetDropImage(bool isActive, int dropid);  // -999: the picture stays
};
