#include "engine/files/Assets.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/files/Files.h"

namespace engine {

std::optional<std::string> Assets::Text(std::string_view path) const {
  const auto file = File(path, {".json", ".txt", ".csv"});
  auto text = file ? ReadFile(*file) : std::nullopt;
  if (!text) return {};
  if (text->starts_with("\xEF\xBB\xBF")) text->erase(0, 3);  // a mark some editors put in front
  if (RepairUtf8(*text)) Log::Warning("{} holds bytes that are not UTF-8", path);
  return text;
}

std::optional<std::string> Assets::Bytes(std::string_view path) const {
  const auto file = File(path, {".bytes", ".json", ".txt", ".csv"});
  return file ? ReadFile(*file) : std::nullopt;
}

const std::string* Assets::CachedText(std::string_view path) {
  auto found = _cached.find(path);
  if (found == _cached.end()) found = _cached.emplace(path, Text(path)).first;
  return found->second ? &*found->second : nullptr;
}

std::optional<std::filesystem::path> Assets::File(std::string_view path,
                                                  std::initializer_list<std::string_view> endings) const {
  if (!IsSafeName(path)) return {};
  for (const std::string_view ending : endings) {
    std::filesystem::path file = _root / path;
    file += ending;
    std::error_code ignored;
    if (std::filesystem::is_regular_file(file, ignored)) return file;
  }
  return {};
}

}  // namespace engine
