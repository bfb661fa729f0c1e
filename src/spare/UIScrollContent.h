#pragma once

#include <vector>

#include "engine/Engine.h"
#include "engine/ui/Image.h"
#include "engine/ui/UiRect.h"

// Makes what a scroll view scrolls as tall as its pictures, one below the other, and a margin.
class UIScrollContent : public Component {
 public:
  std::vector<Ref<engine::Image>> images;

 protected:
  void Started() override {
    float height = 400;
    for (const Ref<engine::Image>& image : images) height += engine::UiRect::Of(image->Object())->Height();
    engine::UiRect::Ensure(Object()).place.size = {720, height};
  }
};
