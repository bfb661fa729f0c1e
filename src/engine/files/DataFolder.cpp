#include "engine/files/DataFolder.h"

#include <fstream>

#include "engine/base/Log.h"
#include "engine/files/Files.h"

namespace engine {

bool DataFolder::Exists(std::string_view name) const {
  std::error_code ignored;
  const std::filesystem::path file = PathOf(name);
  return !file.empty() && std::filesystem::exists(file, ignored);
}

std::optional<std::string> DataFolder::Read(std::string_view name) const {
  const std::filesystem::path file = PathOf(name);
  return file.empty() ? std::nullopt : ReadFile(file);
}

bool DataFolder::Write(std::string_view name, std::string_view text) {
  const std::filesystem::path file = PathOf(name);
  return !file.empty() && WriteFile(file, text);
}

bool DataFolder::AppendLine(std::string_view name, std::string_view line) {
  const std::filesystem::path file = PathOf(name);
  if (file.empty()) return false;
  std::error_code ignored;
  std::filesystem::create_directories(file.parent_path(), ignored);
  std::ofstream out(file, std::ios::app | std::ios::binary);
  out << line << '\n' << std::flush;
  if (!out) Log::Error("Could not write to {}", name);
  return static_cast<bool>(out);
}

std::filesystem::path DataFolder::PathOf(std::string_view name) const {
  if (IsSafeName(name)) return _root / name;
  Log::Warning("Refused the file name \"{}\"", name);
  return {};
}

}  // namespace engine
