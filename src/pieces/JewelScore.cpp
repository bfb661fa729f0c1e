#include "pieces/JewelScore.h"

#include <algorithm>

#include "engine/draw/WorldText.h"
#include "pieces/JewelColors.h"

namespace {

// Round numbers only. What brings more than a hundred is a feat, and those bring five hundred.
int Rounded(int score) { return score >= 110 ? 500 : std::max(score / 10, 1) * 10; }

// Light enough to be read on a jewel.
engine::Color Letters(std::string_view color) {
  const engine::Color tint = JewelTint(color);
  const auto lighter = [](float part) { return engine::Lerp(part, 1, 0.45f); };
  return {lighter(tint.r), lighter(tint.g), lighter(tint.b)};
}

}  // namespace

void JewelScore::setScore(int score, std::string_view color) {
  number->text = std::to_string(Rounded(score));
  number->color = Letters(color);
  Object().SetActive(true);
}
