#include "levels/LevelFile.h"

#include <utility>

#include "levels/LevelValues.h"

using engine::Json;
using level_values::Refuse;

namespace {

constexpr std::string_view kEntryStart = R"({"LevelNumber":)";

std::string_view WithoutLast(char sign, std::string_view text) {
  const std::size_t last = text.find_last_not_of(" \r\n");
  return last != text.npos && text[last] == sign ? text.substr(0, last) : text;
}

}  // namespace

LevelFile::LevelFile(std::string_view text) {
  engine::JsonResult file = Json::TryParse(text);
  if (!file) {
    ReadEntryByEntry(text, file.error);
    return;
  }
  if (!file.value["Levels"].IsArray()) Refuse("there are no levels");
  for (Json& entry : file.value.Edit("Levels").TakeItems()) {
    const int number = entry["LevelNumber"].Int();
    Add(number, {.value = std::move(entry)});
  }
  _head = std::move(file.value);
  _head.Remove("Levels");
}

void LevelFile::ReadEntryByEntry(std::string_view text, const std::string& error) {
  std::size_t start = text.find(kEntryStart);
  if (start != text.npos) _head = Json::Parse(std::string(text.substr(0, start)) + "]}");
  if (!_head.IsObject()) Refuse("{}", error);
  _head.Remove("Levels");

  while (start != text.npos) {
    const std::size_t next = text.find(kEntryStart, start + 1);
    std::string_view entry = text.substr(start, next - start);
    entry = next == text.npos ? WithoutLast(']', WithoutLast('}', entry)) : WithoutLast(',', entry);
    const std::string_view fields = entry.substr(kEntryStart.size());
    Add(Json::Parse(fields.substr(0, fields.find_first_of(",}\""))).Int(), Json::TryParse(entry));
    start = next;
  }
}

void LevelFile::Add(int levelNumber, engine::JsonResult entry) {
  const auto [place, isNew] = _entries.emplace(levelNumber, std::move(entry));
  if (!isNew) place->second.error = "it stands there twice";
}

const Json* LevelFile::Find(int levelNumber) const {
  const auto entry = _entries.find(levelNumber);
  if (entry == _entries.end()) return nullptr;
  if (!entry->second) Refuse("{}", entry->second.error);
  return &entry->second.value;
}

std::vector<int> LevelFile::Numbers() const {
  std::vector<int> numbers;
  for (const auto& [number, entry] : _entries) numbers.push_back(number);
  return numbers;
}
