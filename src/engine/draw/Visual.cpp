#include "engine/draw/Visual.h"

#include <algorithm>

namespace engine {

void DrawScope::Clip(const Rect& area) {
  const Vec3 a = place.Apply({area.x, area.y}), b = place.Apply({area.x + area.width, area.y + area.height});
  float left = std::min(a.x, b.x), right = std::max(a.x, b.x);
  float bottom = std::min(a.y, b.y), top = std::max(a.y, b.y);
  if (clip) {
    left = std::max(left, clip->x);
    right = std::max(left, std::min(right, clip->x + clip->width));
    bottom = std::max(bottom, clip->y);
    top = std::max(bottom, std::min(top, clip->y + clip->height));
  }
  clip = Rect{left, bottom, right - left, top - bottom};
}

void SetSorting(SceneObject& root, SortingLayer layer) {
  for (const auto& visual : root.GetAllInChildren<Visual>(true)) visual->layer = layer;
}

void SetSorting(SceneObject& root, SortingLayer layer, int order) {
  for (const auto& visual : root.GetAllInChildren<Visual>(true)) {
    visual->layer = layer;
    visual->order = order;
  }
}

void RaiseSorting(SceneObject& root, int by) {
  for (const auto& visual : root.GetAllInChildren<Visual>(true)) visual->order += by;
}

}  // namespace engine
