/*
 * Makes and checks signed tokens of the form claim, dot, signature. The claim is Base64 of a JSON
 * object with the member's id and name and the time at which it expires. Issue and Check get the
 * same key from Key, which loads or makes it when first needed.
 */
#include "engine/local/LocalTokens.h"

#include "engine/World.h"
#include "engine/base/Codec.h"
#include "engine/base/Signature.h"
#include "engine/base/Text.h"
#include "engine/device/WallClock.h"
#include "engine/files/Files.h"
#include "engine/local/Orders.h"
#include "engine/outside/Cloud.h"

namespace engine {
namespace {

constexpr std::int64_t kLifeMilliseconds = std::int64_t{24} * 3600 * 1000;

std::int64_t Now() { return wallClock().Utc().UnixMilliseconds(); }

}  // namespace

std::string LocalTokens::Issue(const Member& member) {
  // The salt makes two tokens differ even if one member gets both in the same millisecond.
  const std::string claim = Base64(Json::Object({{"id", member.id},
                                                 {"name", member.name},
                                                 {"until", Now() + kLifeMilliseconds},
                                                 {"salt", RandomId()}})
                                       .Write());
  return claim + "." + Sign(claim, Key());
}

std::optional<LocalTokens::Member> LocalTokens::Check(std::string_view token) {
  const std::vector<std::string> parts = Split(token, '.');
  // The signature covers the encoded claim, so it is checked before anything is decoded.
  if (parts.size() != 2 || !IsSignedBy(parts[0], parts[1], PublicKeyOf(Key()))) return {};
  const Json claim = Json::Parse(FromBase64(parts[0]).value_or(""));
  if (claim["until"].Long() < Now() || !CloudUser::IsId(claim["id"].Text())) return {};
  return Member{claim["id"].Text(), claim["name"].Text()};
}

// A key that yields no public key is replaced, and tokens signed with the old one then fail the
// check.
const std::string& LocalTokens::Key() {
  if (_key.empty()) _key = ReadFile(_keyFile).value_or("");
  if (!PublicKeyOf(_key).empty()) return _key;
  _key = MakePrivateKey();
  WriteFile(_keyFile, _key);
  using std::filesystem::perms;
  std::error_code ignored;
  std::filesystem::permissions(_keyFile, perms::owner_read | perms::owner_write, ignored);
  return _key;
}

}  // namespace engine
