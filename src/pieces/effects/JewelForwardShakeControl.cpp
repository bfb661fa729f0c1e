/*
 * Puts the pictures of two specials on two sprites, in the order given.
 */
#include "pieces/effects/JewelForwardShakeControl.h"

#include "engine/draw/Sprite.h"
#include "pieces/JewelColors.h"

namespace {

void Show(const Look<engine::Sprite>& sprite, const JewelForwardShakeControl::Special& special) {
  const std::string picture = SpecialPicture(special.color, special.PowerUp, special.Horizontal);
  // Without a picture for this special, the sprite keeps the one it has.
  if (!picture.empty()) sprite->picture = picture;
}

}  // namespace

void JewelForwardShakeControl::Init(const Special& first, const Special& second) {
  Show(specials[0], first);
  Show(specials[1], second);
}
