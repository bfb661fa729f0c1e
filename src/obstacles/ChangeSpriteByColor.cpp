#include "obstacles/ChangeSpriteByColor.h"

#include <algorithm>
#include <array>

#include "engine/draw/Sprite.h"

void ChangeSpriteByColor::ChangeSprite(std::string_view colour) {
  constexpr std::array<std::string_view, 5> kColors = {"red", "green", "blue", "pink", "yellow"};
  const auto index = static_cast<std::size_t>(std::ranges::find(kColors, colour) - kColors.begin());
  if (index < sprites.size()) Render->picture = sprites[index];
}

void ChangeSpriteByColor::ResetSprite() { Render->picture.clear(); }
