/*
 * Gives objectives a number and the text of their name. The two lists are tied together by
 * position alone, so a new objective needs its name at the same place in both.
 */
#pragma once

#include <string_view>

namespace ObstacleEnum {

// Objectives that obstacles name by value when they report themselves to the top bar.
enum class TargetType {
  ButtonBlack,
  RubberDuck,
  Battery,
  Reinforce,
  Clouds,
  GoldBrick,
  Tile,
  SilverDoll,
  GoldenDoll,
  Beryl,
  ColdCola,
  Helmet,
  BombBox,
  Carpet,
  BlueBerryJam,
  BlueBerryJamJar,
  Golf,
  Drinks,
  Macaron,
  Weeder,
  Glowworm,
  Fossil,
  Succulent,
  SucculentLand,
  FeatherPillow,
  Feather,
  Parrot,
  WaterLily,
  // This one has to stay last, because the check in NameOf counts up to it: 28 + 1 = 29 names.
  SilverCoin
};

constexpr std::string_view NameOf(TargetType target) {
  constexpr std::string_view names[] = {
      "ButtonBlack",   "RubberDuck", "Battery",      "Reinforce",       "Clouds",    "GoldBrick",
      "Tile",          "SilverDoll", "GoldenDoll",   "Beryl",           "ColdCola",  "Helmet",
      "BombBox",       "Carpet",     "BlueBerryJam", "BlueBerryJamJar", "Golf",      "Drinks",
      "Macaron",       "Weeder",     "Glowworm",     "Fossil",          "Succulent", "SucculentLand",
      "FeatherPillow", "Feather",    "Parrot",       "WaterLily",       "SilverCoin"};
  // Only the count is checked; two names that have changed places would still compile.
  static_assert(std::size(names) == static_cast<int>(TargetType::SilverCoin) + 1);
  // Battery has the value 2 and so takes the third name.
  return names[static_cast<int>(target)];
}

}  // namespace ObstacleEnum
