#include "core/util/KXUtil.h"

#include <algorithm>

#include "engine/draw/Bitmap.h"
#include "state/save/RewardString.h"

std::string KXUtil::MergeString(std::string_view rewards) {
  std::vector<RewardString::Entry> merged;
  for (const RewardString::Entry& entry : RewardString::Read(rewards)) {
    const auto same = std::ranges::find(merged, entry.item, &RewardString::Entry::item);
    if (same == merged.end()) {
      merged.push_back(entry);
    } else {
      same->count += entry.count;
    }
  }
  return RewardString::Write(merged);
}

std::vector<engine::Json> KXUtil::DeserializeJSONFriends(std::string_view response) {
  const engine::Json reply = engine::Json::Parse(response);
  std::vector<engine::Json> friends = reply["invitable_friends"]["data"].Items();
  const std::vector<engine::Json>& players = reply["friends"]["data"].Items();
  friends.insert(friends.end(), players.begin(), players.end());
  return friends;
}

engine::Bitmap KXUtil::CalculateTexture(float radius, float centerX, float centerY,
                                        const engine::Bitmap& source) {
  engine::Bitmap round = source;
  for (int y = 0; y < round.height; ++y) {
    for (int x = 0; x < round.width; ++x) {
      const float dx = static_cast<float>(x) - centerX;
      const float dy = static_cast<float>(y) - centerY;
      if (dx * dx + dy * dy > radius * radius) round.Row(y)[x] = 0;
    }
  }
  return round;
}
