#include "pieces/JewelForwardShakeControl.h"

#include "engine/draw/Sprite.h"
#include "pieces/Jewel.h"
#include "pieces/JewelColors.h"

namespace {

void Show(const JewelForwardShakeControl::Pictures& pictures,
          const JewelForwardShakeControl::Special& special) {
  if (const std::string jewel = JewelPicture(special.color); !jewel.empty()) pictures.jewel->picture = jewel;
  pictures.mark->picture = special.PowerUp == Jewel::kBomb ? "jewels/bomb_mark"
                           : special.Horizontal            ? "jewels/line_mark_lying"
                                                           : "jewels/line_mark_standing";
}

}  // namespace

void JewelForwardShakeControl::Init(const Special& first, const Special& second) {
  Show(specials[0], first);
  Show(specials[1], second);
}
