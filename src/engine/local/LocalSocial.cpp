#include "engine/local/LocalSocial.h"

namespace engine {
namespace {

constexpr const char* kProfileFile = "social.json";

}  // namespace

LocalSocial::LocalSocial(const LocalGround& ground) : _ground(ground), _profile(ground.Load(kProfileFile)) {
  if (_profile["id"].Text().empty()) _profile.Set("id", RandomId().substr(0, 16));
  if (!_profile["name"].IsText()) _profile.Set("name", "Player");
  if (!_profile["logged_in"].Bool()) return;
  _token = RandomId();
  for (const Json& permission : _profile["permissions"].Items()) _permissions.push_back(permission.Text());
}

Answer<Reply> LocalSocial::LogIn(std::vector<std::string> permissions) {
  const Answer<Reply> answer;
  _ground.Later().Then([this, answer, permissions = std::move(permissions)](const Reply& reply) {
    if (!reply || declines) return answer.Give({.error = reply ? "cancelled" : reply.error});
    _token = RandomId();
    _permissions = permissions;
    Remember(true);
    answer.Give({});
  });
  return answer;
}

void LocalSocial::LogOut() {
  _token.clear();
  _permissions.clear();
  Remember(false);
}

Answer<Reply> LocalSocial::Query(std::string) {
  if (!IsLoggedIn()) return _ground.answers.Later(Reply{.error = "not logged in"});
  Json answer = _profile;
  answer.Remove("logged_in");
  answer.Remove("permissions");
  return _ground.Later(answer.Write());
}

Answer<Reply> LocalSocial::Post(std::string, std::vector<std::pair<std::string, std::string>>) {
  return IsLoggedIn() ? _ground.Later("{}") : _ground.answers.Later(Reply{.error = "not logged in"});
}

Answer<Reply> LocalSocial::Invite(std::string, std::string, int) {
  return IsLoggedIn() ? _ground.Later("{}") : _ground.answers.Later(Reply{.error = "not logged in"});
}

// The token is not written down; a new one is made at the next start.
void LocalSocial::Remember(bool loggedIn) {
  Json permissions = Json::Array();
  for (const std::string& permission : _permissions) permissions.Add(permission);
  _profile.Set("logged_in", loggedIn).Set("permissions", std::move(permissions));
  _ground.Save(kProfileFile, _profile);
}

}  // namespace engine
