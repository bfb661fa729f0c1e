#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// The folder where the game keeps files of its own, such as saves of older versions and pictures for
// developers. Names may lead into folders below it ("levels/7.png"), never out of it; such a name is refused
// and logged.
class DataFolder {
 public:
  explicit DataFolder(std::filesystem::path root) : _root(std::move(root)) {}

  bool Exists(std::string_view name) const;
  std::optional<std::string> Read(std::string_view name) const;
  bool Write(std::string_view name, std::string_view text);
  bool AppendLine(std::string_view name, std::string_view line);

  const std::filesystem::path& Root() const { return _root; }

 private:
  std::filesystem::path PathOf(std::string_view name) const;  // empty for a refused name

  std::filesystem::path _root;
};

}  // namespace engine
