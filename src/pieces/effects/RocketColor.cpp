/*
 * Tints every sprite in the list with the glow of one colour.
 */
#include "pieces/effects/RocketColor.h"

#include "engine/draw/Sprite.h"
#include "pieces/JewelColors.h"

void RocketColor::SetColor(std::string_view color) {
  for (const Ref<engine::Sprite>& each : colored) each->color = JewelGlow(color);
}
