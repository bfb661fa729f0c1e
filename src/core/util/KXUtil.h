#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"

namespace engine {
struct Bitmap;
}

// Helpers for texts, rewards and the player's social account.
struct KXUtil {
  static std::string Base64Decode(std::string_view encoded);  // what is no Base64 is an error
  // Friends who could join, then those who play already.
  static std::vector<engine::Json> DeserializeJSONFriends(std::string_view response);

  // --- Neither the game nor a tool calls these ---
  // The round part of a profile picture; all around it is clear.
  static engine::Bitmap CalculateTexture(float radius, float centerX, float centerY,
                                         const engine::Bitmap& source);
  static int StrToInteger(std::string_view input, int defaultValue);
  // "3#5:7#1:3#2" is "3#7:7#1": each item once, in the order in which they came.
  static std::string MergeString(std::string_view rewards);
  static std::string MD5(std::string_view text);
  static std::string GenerateUniqueId(int length);  // of digits and letters
};
