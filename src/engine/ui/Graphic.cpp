#include "engine/ui/Graphic.h"

#include "engine/ui/UiRect.h"

namespace engine {

void Graphic::Attached() { UiRect::Ensure(Object()); }

Rect Graphic::Area() const { return UiRect::Of(Object())->Area(); }

}  // namespace engine
