/*
 * Gives the bomb its picture and its visuals their glow by colour, and sets the scale to 1.4 or 1.
 */
#include "pieces/effects/JewelBombForwardShakeControl.h"

#include "engine/draw/Sprite.h"
#include "pieces/Jewel.h"
#include "pieces/JewelColors.h"

void JewelBombForwardShakeControl::Init(std::string_view color, bool isBig) {
  Object().SetLocalScale(isBig ? 1.4f : 1);
  jewel->picture = SpecialPicture(color, Jewel::kBomb, false);
  for (const Ref<engine::Visual>& each : colored) each->color = JewelGlow(color);
}
