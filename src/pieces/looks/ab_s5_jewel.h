#pragma once

#include <string>
#include <string_view>

// The jewels' style: cut as usual, or with the switch at 1 polished and at 2 enamelled. Whatever is made
// after a change shows it. Each call gives `usual` back for a colour that has no other look.
namespace ab_s5_jewel {

std::string Plain(std::string_view color, std::string usual);

// A special that a tap fires joins no match. So it has one look for all colours, and nobody tries to match
// it.
bool ColorsSpecials();
std::string Line(std::string_view color, bool horizontal, std::string usual);
std::string Bomb(std::string_view color, std::string usual);

}  // namespace ab_s5_jewel
