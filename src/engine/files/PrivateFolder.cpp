#include "engine/files/PrivateFolder.h"

#include <cstdlib>
#include <stdexcept>
#include <string>

namespace engine {

PrivateFolder::PrivateFolder() {
  std::string name = (std::filesystem::temp_directory_path() / "tessmere-XXXXXX").string();
  if (!mkdtemp(name.data())) throw std::runtime_error("cannot make a folder for files that are not kept");
  _path = name;
}

PrivateFolder::~PrivateFolder() {
  std::error_code ignored;
  std::filesystem::remove_all(_path, ignored);
}

}  // namespace engine
