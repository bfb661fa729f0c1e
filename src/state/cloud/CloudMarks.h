#pragma once

#include <string_view>

namespace engine {
class Json;
}

// What the copy in the cloud held when this device last saw it: a digest of each value. At the next log-in
// they tell whether another device has played since.
class CloudMarks {
 public:
  static void Note(std::string_view key, const engine::Json& value);  // it has arrived there
  static void NoteAll(const engine::Json& record);
  static bool IsAsLeft(const engine::Json& record);
};
