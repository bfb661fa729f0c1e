#pragma once

#include <algorithm>
#include <array>
#include <string>
#include <string_view>

#include "engine/Engine.h"
#include "engine/draw/Sprite.h"

// Gives an object a jewel's colour: its tag, and the picture that belongs to it.
class ColorCrate : public Component {
 public:
  std::array<std::string, 6> crateSprites;  // blue, red, green, pink, yellow, white
  Look<engine::Sprite> spriteRenderer;

  void SetColor(std::string_view color) {
    static constexpr std::string_view kColors[] = {"blue", "red", "green", "pink", "yellow", "white"};
    Object().tag = color;
    const auto index = std::ranges::find(kColors, color) - kColors;
    if (index < 6) spriteRenderer->picture = crateSprites[index];
  }
};
