#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace engine {

// The tokens by which the social stand-in vouches for a member, and by which the cloud knows him. They are
// signed with a key that is made at its first use and lies on the servers' side.
class LocalTokens {
 public:
  struct Member {
    std::string id, name;
  };

  explicit LocalTokens(const std::filesystem::path& server) : _keyFile(server / "token_key") {}

  std::string Issue(const Member& member);
  // None for one that is forged or expired, or whose id could not stand in a path.
  std::optional<Member> Check(std::string_view token);

 private:
  const std::string& Key();

  std::filesystem::path _keyFile;
  std::string _key;
};

}  // namespace engine
