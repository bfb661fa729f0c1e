#pragma once

#include "engine/draw/Visual.h"

// Images and texts without their colours: what can't be used now, or isn't won yet.
class UIGray {
 public:
  static void SetUIGray(engine::Visual& element) { element.grey = true; }
  static void Recovery(engine::Visual& element) { element.grey = false; }
};
