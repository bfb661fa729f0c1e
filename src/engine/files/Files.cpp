#include "engine/files/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <cerrno>
#include <cstring>

#include "engine/base/Log.h"

namespace engine {
namespace {

class Descriptor {
 public:
  Descriptor(const std::filesystem::path& file, int flags)
      : _number(open(file.c_str(), flags | O_CLOEXEC, 0644)) {}
  ~Descriptor() {
    if (_number >= 0) close(_number);
  }
  Descriptor(const Descriptor&) = delete;
  Descriptor& operator=(const Descriptor&) = delete;

  explicit operator bool() const { return _number >= 0; }
  int Number() const { return _number; }

 private:
  int _number;
};

bool WriteAll(const Descriptor& file, std::string_view text, Power power) {
  while (!text.empty()) {
    const ssize_t written = write(file.Number(), text.data(), text.size());
    if (written < 0 && errno != EINTR) return false;
    if (written > 0) text.remove_prefix(static_cast<std::size_t>(written));
  }
  return power == Power::StaysOn || fsync(file.Number()) == 0;
}

bool Replace(const std::filesystem::path& file, std::string_view text, Power power) {
  std::filesystem::path fresh = file;
  fresh += ".new";
  unlink(fresh.c_str());  // a save from somebody else may have a link there, to any file of the player's
  const Descriptor target(fresh, O_WRONLY | O_CREAT | O_EXCL);
  if (!target || !WriteAll(target, text, power) || rename(fresh.c_str(), file.c_str()) != 0) return false;
  if (power == Power::StaysOn) return true;
  const Descriptor folder(file.parent_path().empty() ? "." : file.parent_path(), O_RDONLY | O_DIRECTORY);
  if (folder) fsync(folder.Number());  // makes the new name last; some file systems know no such thing
  return true;
}

}  // namespace

std::optional<std::string> ReadFile(const std::filesystem::path& file) {
  const Descriptor source(file, O_RDONLY);
  struct stat about{};
  if (!source || fstat(source.Number(), &about) != 0 || !S_ISREG(about.st_mode)) return {};
  std::string text(static_cast<std::size_t>(about.st_size), '\0');
  std::size_t filled = 0;
  while (filled < text.size()) {
    const ssize_t got = read(source.Number(), text.data() + filled, text.size() - filled);
    if (got < 0 && errno == EINTR) continue;
    if (got < 0) return {};
    if (got == 0) break;
    filled += static_cast<std::size_t>(got);
  }
  text.resize(filled);
  return text;
}

bool WriteFile(const std::filesystem::path& file, std::string_view text, Power power) {
  std::error_code ignored;
  if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path(), ignored);
  if (Replace(file, text, power)) return true;
  Log::Error("Could not write {}: {}", file.filename().string(), std::strerror(errno));
  return false;
}

bool IsSafeName(std::string_view name) {
  return !name.empty() && name.front() != '/' && name.find("..") == name.npos && name.find('\0') == name.npos;
}

}  // namespace engine
