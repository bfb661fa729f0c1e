#pragma once

#include <array>
#include <string_view>

// The names of the jewels' colours. Map codes and droppers count them in one order, lists of pictures in
// another.
namespace colors {

constexpr std::array<std::string_view, 6> kByCode = {"blue", "green", "red", "pink", "yellow", "white"};
constexpr std::array<std::string_view, 5> kDealt = {"blue", "green", "red", "pink",
                                                    "yellow"};  // without white
constexpr std::array<std::string_view, 6> kByPicture = {"blue", "red", "green", "pink", "yellow", "white"};

// Where a map code names a colour, its last digit does: 3 is blue, 8 is white.
constexpr std::string_view OfCode(int code) { return kByCode.at((code < 0 ? -code : code) % 10 - 3); }

}  // namespace colors
