#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <string>
#include <string_view>
#include <variant>

#include "engine/files/Files.h"

namespace engine {

// What the game remembers from one run to the next: whole numbers, decimals and texts under their keys.
// Values are readable at once. Flush() only asks for the file to be written, which happens once at the
// frame's end.
class Store {
 public:
  // Reads the file. If it is damaged it is set aside and the last good one, kept beside it, is used.
  explicit Store(std::filesystem::path file, Power power = Power::MayFail);

  // A value that was stored as another kind counts as missing.
  int GetInt(std::string_view key, int otherwise = 0) const;
  float GetFloat(std::string_view key, float otherwise = 0) const;
  std::string GetText(std::string_view key, std::string_view otherwise = "") const;
  bool Has(std::string_view key) const;

  void SetInt(std::string_view key, int value);
  void SetFloat(std::string_view key, float value);
  void SetText(std::string_view key, std::string_view value);
  void Copy(std::string_view from, std::string_view to);  // with nothing to copy, `to` is deleted
  void Delete(std::string_view key);

  void Flush() { _flushAsked = true; }

  // The world calls WriteIfAsked at the end of each frame, and Write when the game is paused or quits.
  void WriteIfAsked();
  bool Write();
  bool HasFailed() const { return _hasFailed; }  // the last attempt to write the file

 private:
  using Value = std::variant<std::int32_t, float, std::string>;
  using Values = std::map<std::string, Value, std::less<>>;

  void Set(std::string_view key, Value value);
  bool Load(const std::filesystem::path& file);
  std::string AsText() const;
  static bool FromText(std::string_view text, Values& values);

  std::filesystem::path _file;
  std::filesystem::path _lastGood;
  Power _power;
  Values _values;
  bool _changed = false;
  bool _hasFailed = false;
  bool _flushAsked = false;
};

}  // namespace engine
