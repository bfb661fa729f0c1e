#include "engine/outside/Links.h"

#include <fmt/format.h>
#include <spawn.h>
#include <strings.h>
#include <sys/wait.h>

#include "engine/base/Log.h"

extern char** environ;

namespace engine {
namespace {

bool IsAllowed(std::string_view address) {
  for (const std::string_view start : {"https://", "http://", "mailto:", "market:"})
    if (address.size() > start.size() && strncasecmp(address.data(), start.data(), start.size()) == 0)
      return true;
  return false;
}

}  // namespace

bool Links::Open(std::string_view address) {
  if (address.empty()) return false;  // a page that this delivery of the game does not have
  if (!IsAllowed(address)) {
    Log::Warning("Refused to open \"{}\"", address.substr(0, 80));
    return false;
  }
  _opened.push_back(Encode(address));
  if (!_opens) return true;

  std::erase_if(_running, [](int program) { return waitpid(program, nullptr, WNOHANG) != 0; });
  std::string opener = "xdg-open";
  char* arguments[] = {opener.data(), _opened.back().data(), nullptr};
  pid_t program = 0;
  if (posix_spawnp(&program, opener.c_str(), nullptr, nullptr, arguments, environ) != 0) {
    Log::Warning("This machine has no {} to open links with", opener);
    return false;
  }
  _running.push_back(program);
  return true;
}

std::string Links::Encode(std::string_view text, bool everything) {
  constexpr std::string_view kPlain = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-._~";
  constexpr std::string_view kParting = ":/?#[]@!$&()*+,;=%";
  std::string encoded;
  for (const char letter : text) {
    const bool stays =
        kPlain.find(letter) != kPlain.npos || (!everything && kParting.find(letter) != kParting.npos);
    if (stays)
      encoded += letter;
    else
      encoded += fmt::format("%{:02X}", static_cast<unsigned char>(letter));
  }
  return encoded;
}

}  // namespace engine
