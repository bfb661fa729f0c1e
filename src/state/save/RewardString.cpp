/*
 * Turns reward text into entries and back. Entries are parted by ':' and the item and count within
 * one by '#'; reading and checking use the same test, so they agree on what counts as an entry.
 */
#include "state/save/RewardString.h"

#include <fmt/format.h>

#include <algorithm>
#include <optional>

#include "engine/base/Log.h"
#include "engine/base/Text.h"

namespace {

std::optional<RewardString::Entry> EntryOf(std::string_view part) {
  constexpr int kMost = 1'000'000'000;  // what is held can still be added to it
  const std::vector<std::string> numbers = engine::Split(part, '#');
  if (numbers.size() != 2) return std::nullopt;
  // An item that is no number becomes -1 and is refused, since 0 is a real item.
  const int item = engine::ToInt(numbers[0], -1), count = engine::ToInt(numbers[1]);
  if (item < 0 || count < 1 || count > kMost) return std::nullopt;
  return RewardString::Entry{static_cast<EnumAll::ITEM_ID>(item), count};
}

}  // namespace

bool RewardString::IsSound(std::string_view text) {
  return !text.empty() && std::ranges::all_of(engine::Split(text, ':'), [](const std::string& part) {
    return EntryOf(part).has_value();
  });
}

std::vector<RewardString::Entry> RewardString::Read(std::string_view text) {
  std::vector<Entry> entries;
  if (text.empty()) return entries;
  for (const std::string& part : engine::Split(text, ':')) {
    // One bad part doesn't spoil the rest: "9#100:5:0#1" gives two entries, as "5" has no count.
    if (const std::optional<Entry> entry = EntryOf(part)) {
      entries.push_back(*entry);
    } else {
      engine::Log::Warning("The reward \"{}\" has an entry that gives nothing: \"{}\"", text, part);
    }
  }
  return entries;
}

std::string RewardString::Write(const std::vector<Entry>& entries) {
  std::string text;
  for (const Entry& entry : entries) {
    // Only the first entry goes without a colon before it.
    text += fmt::format("{}{}#{}", text.empty() ? "" : ":", static_cast<int>(entry.item), entry.count);
  }
  return text;
}
