#include "pieces/JewelBombForwardShakeControl.h"

#include "engine/draw/Sprite.h"
#include "pieces/JewelColors.h"

void JewelBombForwardShakeControl::Init(std::string_view color) {
  jewel->picture = JewelPicture(color);
  for (const Ref<engine::Visual>& each : colored) each->color = JewelTint(color);
}
