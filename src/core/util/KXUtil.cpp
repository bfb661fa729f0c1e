#include "core/util/KXUtil.h"

#include <algorithm>
#include <stdexcept>

#include "engine/World.h"
#include "engine/base/Codec.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "engine/draw/Bitmap.h"
#include "state/save/RewardString.h"

std::string KXUtil::Base64Decode(std::string_view encoded) {
  std::optional<std::string> bytes = engine::FromBase64(encoded);
  if (!bytes) throw std::runtime_error("a packed text is no Base64");
  return *std::move(bytes);
}

std::vector<engine::Json> KXUtil::DeserializeJSONFriends(std::string_view response) {
  const engine::Json reply = engine::Json::Parse(response);
  std::vector<engine::Json> friends = reply["invitable_friends"]["data"].Items();
  const std::vector<engine::Json>& players = reply["friends"]["data"].Items();
  friends.insert(friends.end(), players.begin(), players.end());
  return friends;
}

// --- Neither the game nor a tool calls these ---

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

int KXUtil::StrToInteger(std::string_view input, int defaultValue) {
  return engine::ToInt(input, defaultValue);
}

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

std::string KXUtil::MD5(std::string_view text) { return engine::Md5(text); }

std::string KXUtil::GenerateUniqueId(int length) {
  constexpr std::string_view kLetters = "0123456789abcdefghijklmnopqrstuvwxABCDEFGHIJKLMNOPQRSTUVWXYZ";
  std::string id;
  while (std::ssize(id) < length) id += kLetters[engine::random().rewards.Range(0, int{kLetters.size()})];
  return id;
}
