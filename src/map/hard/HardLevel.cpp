#include "map/hard/HardLevel.h"

#include <algorithm>

#include "engine/base/Text.h"

bool HardLevel::HasThreeLevels() const {
  const auto levels = engine::Split(levellist, ':');
  return levels.size() == kLevels && engine::Split(numberb, ':').size() == kLevels &&
         std::ranges::all_of(levels, [](const std::string& level) { return engine::ToInt(level) > 0; });
}

std::size_t HardLevel::PlaceOf(int level) const {
  const std::vector<std::string> levels = engine::Split(levellist, ':');
  const auto place =
      static_cast<std::size_t>(std::ranges::find(levels, std::to_string(level)) - levels.begin());
  return place < star.size() ? place : 0;
}

void HardLevel::SetLocalData(int anId, int openLevel, std::string_view aNumber, std::string_view aNumberb,
                             std::string_view levels, std::string_view anAward, int box) {
  id = anId;
  openlevel = openLevel;
  number = aNumber;
  numberb = aNumberb;
  levellist = levels;
  award = anAward;
  boxType = box;
}

bool HardLevel::SetServerData(std::string_view stars, std::string_view taken) {
  const auto parts = engine::Split(stars, ':');
  if (parts.size() != star.size()) return false;
  std::array<int, 3> read{};
  std::ranges::transform(parts, read.begin(),
                         [](const std::string& part) { return engine::ToInt(part, -1); });
  const int claimed = engine::ToInt(taken, -1);
  if (claimed < 0 || std::ranges::any_of(read, [](int n) { return n < 0 || n > 3; })) return false;
  star = read;
  isGet = claimed;
  return true;
}
