/*
 * Sets the tip's icon for kinds up to the bomb; higher ones leave it unchanged.
 */
#include "pieces/looks/JewelMagicTipsControl.h"

#include "engine/draw/Sprite.h"
#include "pieces/Jewel.h"
#include "pieces/JewelColors.h"

void JewelMagicTipsControl::SetJewelTipsBg(std::string_view tipsName, int PowerUp, bool Horizontal) {
  if (PowerUp <= Jewel::kBomb) Icon->picture = SpecialPicture(tipsName, PowerUp, Horizontal);
}
