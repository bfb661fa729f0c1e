#include "pieces/JewelMagicTipsControl.h"

#include "engine/draw/Sprite.h"
#include "pieces/Jewel.h"
#include "pieces/JewelColors.h"

void JewelMagicTipsControl::SetJewelTipsBg(std::string_view tipsName, int PowerUp, bool Horizontal) {
  if (PowerUp == Jewel::kBomb) {
    Icon->picture = "jewels/bomb_mark";
  } else if (PowerUp == Jewel::kLine) {
    Icon->picture = Horizontal ? "jewels/line_mark_lying" : "jewels/line_mark_standing";
  } else if (PowerUp == Jewel::kPlain) {
    Icon->picture = JewelPicture(tipsName);
  }
}
