#pragma once

#include <filesystem>
#include <initializer_list>
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// The files that come with the game. They are asked for by path without ending: "DB/taskdb",
// "LanguageConf/en". What is missing reads as none, and so does a path that tries to leave the folder.
class Assets {
 public:
  explicit Assets(std::filesystem::path root) : _root(std::move(root)) {}

  std::optional<std::string> Text(std::string_view path) const;   // always good UTF-8
  std::optional<std::string> Bytes(std::string_view path) const;  // as they stand in the file

  // Reads a text once a scene, and remembers that there is none too. The pointer is good until the next
  // scene.
  const std::string* CachedText(std::string_view path);
  void ForgetCached() { _cached.clear(); }

  // The file itself, for those who read pictures, sounds and fonts: File("sprites/orb", {".svg", ".png"}).
  std::optional<std::filesystem::path> File(std::string_view path,
                                            std::initializer_list<std::string_view> endings) const;

 private:
  std::filesystem::path _root;
  std::map<std::string, std::optional<std::string>, std::less<>> _cached;
};

}  // namespace engine
