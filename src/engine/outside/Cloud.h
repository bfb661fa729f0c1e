#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "engine/outside/Answer.h"

namespace engine {

// Who has signed in, or why nobody has.
struct CloudUser {
  std::string id{};
  std::string name{};
  std::string error{};
  bool cancelled = false;  // asking again is of no use

  explicit operator bool() const { return error.empty(); }

  // Only such an id may become part of a path.
  static bool IsId(std::string_view text) {
    constexpr std::string_view kSigns = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789_-";
    return !text.empty() && text.size() <= 128 && text.find_first_not_of(kSigns) == text.npos;
  }
};

// What the game's makers keep on their side: values that tune the game, a copy of the save, and counts of
// what players do.
class Cloud {
 public:
  virtual ~Cloud() = default;
  virtual Answer<Reply> Check() = 0;  // the error says why the cloud cannot be used here

  // Remote values. A fetched value counts once it is activated; until then the one of an earlier run does.
  virtual Answer<Reply> SetDefaults(Json values) = 0;
  virtual Answer<Reply> Fetch() = 0;
  virtual void Activate() = 0;
  virtual std::string Value(std::string_view key) const = 0;  // empty when nobody knows the key
  virtual std::vector<std::string> Keys() const = 0;

  virtual void LogEvent(std::string name, Json parameters) = 0;
  virtual void SetAnalyticsConsent(bool adverts, bool analytics) = 0;

  virtual Answer<CloudUser> SignIn(std::string socialToken) = 0;
  virtual void SignOut() = 0;
  virtual Answer<Reply> InstallationToken(bool refresh) = 0;

  // The database is one large JSON value; a path such as "messages/42/player_coin" leads into it. Who is
  // signed in reaches "messages" and "users" below his own id, and nothing else.
  virtual Answer<Reply> Read(std::string path) = 0;  // JSON; an empty text when nothing is there
  virtual Answer<Reply> Write(std::string path, Json value) = 0;
  virtual Answer<Reply> Update(std::string path, Json members) = 0;  // other members stay
};

}  // namespace engine
