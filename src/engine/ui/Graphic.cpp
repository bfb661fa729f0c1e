#include "engine/ui/Graphic.h"

#include "engine/draw/MeshEffect.h"
#include "engine/ui/UiRect.h"

namespace engine {

void Graphic::Attached() { UiRect::Ensure(Object()); }

Rect Graphic::Area() const { return UiRect::Of(Object())->Area(); }

MeshEffects Graphic::Effects() const {
  MeshEffects effects;
  for (const Component* component : Object().Components()) {
    const auto* effect = component->IsActive() ? dynamic_cast<const MeshEffect*>(component) : nullptr;
    if (effect) effects.push_back(effect);
  }
  return effects;
}

}  // namespace engine
