#include "engine/draw/WorldText.h"

#include "engine/draw/Brush.h"

namespace engine {

void WorldText::Draw(Brush& brush) const { brush.Text(text, style); }

}  // namespace engine
