#include "engine/WorldText.h"

#include "engine/Brush.h"

namespace engine {

void WorldText::Draw(Brush& brush) const { brush.Text(text, style); }

}  // namespace engine
