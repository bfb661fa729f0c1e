#include "state/save/RewardString.h"

#include <fmt/format.h>

#include "engine/base/Log.h"
#include "engine/base/Text.h"

std::vector<RewardString::Entry> RewardString::Read(std::string_view text) {
  constexpr int kMost = 1'000'000'000;  // what is held can still be added to it
  std::vector<Entry> entries;
  if (text.empty()) return entries;
  for (const std::string& part : engine::Split(text, ':')) {
    const std::vector<std::string> numbers = engine::Split(part, '#');
    const int item = engine::ToInt(numbers[0], -1);
    const int count = numbers.size() == 2 ? engine::ToInt(numbers[1]) : 0;
    if (item >= 0 && count >= 1 && count <= kMost) {
      entries.push_back({static_cast<EnumAll::ITEM_ID>(item), count});
    } else {
      engine::Log::Warning("The reward \"{}\" has an entry that gives nothing: \"{}\"", text, part);
    }
  }
  return entries;
}

std::string RewardString::Write(const std::vector<Entry>& entries) {
  std::string text;
  for (const Entry& entry : entries) {
    text += fmt::format("{}{}#{}", text.empty() ? "" : ":", static_cast<int>(entry.item), entry.count);
  }
  return text;
}
