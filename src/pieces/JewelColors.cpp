#include "pieces/JewelColors.h"

#include <algorithm>

#include "pieces/Jewel.h"
#include "pieces/looks/ab_s5_jewel.h"

namespace {

struct JewelColor {
  std::string_view name;
  engine::Color tint, glow;
};
constexpr JewelColor kColors[] = {
    {"blue", engine::Color::Rgb(0x2f9bff), engine::Color::Rgb(0x58c8ff)},
    {"red", engine::Color::Rgb(0xd80e2a), engine::Color::Rgb(0xf22c3e)},
    {"green", engine::Color::Rgb(0x37c95a), engine::Color::Rgb(0x68f070)},
    {"pink", engine::Color::Rgb(0xff74e6), engine::Color::Rgb(0xff8cf0)},
    {"yellow", engine::Color::Rgb(0xffc81f), engine::Color::Rgb(0xffe048)},
    {"white", engine::Color::Rgb(0xe6ecf7), engine::Color::Rgb(0xffffff)},
};

const JewelColor* Find(std::string_view name) {
  const auto* color = std::ranges::find(kColors, name, &JewelColor::name);
  return color == std::end(kColors) ? nullptr : color;
}

}  // namespace

std::string JewelPicture(std::string_view color) {
  return Find(color) ? ab_s5_jewel::Plain(color, "jewels/jewel_" + std::string(color)) : "";
}

std::string SpecialPicture(std::string_view color, int power, bool horizontal) {
  if (!Find(color) || (power != Jewel::kLine && power != Jewel::kBomb)) return JewelPicture(color);
  const std::string name(color);
  if (power == Jewel::kBomb) return ab_s5_jewel::Bomb(color, "jewels/bomb_" + name);
  return ab_s5_jewel::Line(color, horizontal,
                           (horizontal ? "jewels/line_lying_" : "jewels/line_standing_") + name);
}

engine::Color JewelGlow(std::string_view color) {
  const JewelColor* found = Find(color);
  return found ? found->glow : engine::Color{};
}

engine::Color JewelTint(std::string_view color) {
  const JewelColor* found = Find(color);
  return found ? found->tint : engine::Color{};
}
