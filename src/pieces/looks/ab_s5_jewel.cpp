#include "pieces/looks/ab_s5_jewel.h"

#include <algorithm>
#include <utility>

#include "board/Colors.h"
#include "state/config/Configure.h"

namespace {

using Pictures = std::vector<std::string> Configure::*;

const std::string* Find(std::string_view color, Pictures first, Pictures second) {
  const Ref<Configure> settings = Configure::current;
  if (!settings || (settings->s5_ab_jewel != 1 && settings->s5_ab_jewel != 2)) return nullptr;
  const std::vector<std::string>& pictures = *settings.*(settings->s5_ab_jewel == 1 ? first : second);
  const auto index =
      static_cast<std::size_t>(std::ranges::find(colors::kByPicture, color) - colors::kByPicture.begin());
  return index < pictures.size() ? &pictures[index] : nullptr;
}

}  // namespace

std::string ab_s5_jewel::Plain(std::string_view color, std::string usual) {
  const std::string* picture = Find(color, &Configure::targetResAB, &Configure::targetResAB2);
  return picture ? *picture : std::move(usual);
}

bool ab_s5_jewel::ColorsSpecials() {
  const Ref<Configure> settings = Configure::current;
  return settings && settings->s5_ab_powerup_trigger == 0;
}

std::string ab_s5_jewel::Line(std::string_view color, bool horizontal, std::string usual) {
  if (!ColorsSpecials()) return horizontal ? "jewels/common_line_lying" : "jewels/common_line_standing";
  const std::string* stem =
      Find(color, &Configure::targetResHorizontalVertical, &Configure::targetResHorizontalVertical2);
  return stem ? *stem + (horizontal ? "_lying" : "_standing") : std::move(usual);
}

std::string ab_s5_jewel::Bomb(std::string_view color, std::string usual) {
  if (!ColorsSpecials()) return "jewels/common_bomb";
  const std::string* picture = Find(color, &Configure::targetResBomb, &Configure::targetResBomb2);
  return picture ? *picture : std::move(usual);
}
