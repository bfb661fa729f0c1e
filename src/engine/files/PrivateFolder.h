#pragma once

#include <filesystem>
#include <string_view>

namespace engine {

// An empty folder of one's own, gone with this object: for tests and for runs that keep nothing.
class PrivateFolder {
 public:
  PrivateFolder();
  ~PrivateFolder();
  PrivateFolder(const PrivateFolder&) = delete;
  PrivateFolder& operator=(const PrivateFolder&) = delete;

  const std::filesystem::path& Path() const { return _path; }
  std::filesystem::path operator/(std::string_view name) const { return _path / name; }

 private:
  std::filesystem::path _path;
};

}  // namespace engine
