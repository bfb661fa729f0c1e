/*
 * Acts as a social network with a single account, whose log-in is a token together with a list of
 * permissions. LogIn and Initialise both set the two through Admit, and Query, Post and Invite
 * look in the list before they answer. The session file holds the id and the permissions, so a
 * restored log-in gets a fresh token.
 */
#include "engine/local/LocalSocial.h"

#include <algorithm>

namespace engine {
namespace {

constexpr const char* kSessionFile = "social.json";
constexpr const char* kNotAllowed = "the player has not allowed that";

}  // namespace

LocalSocial::LocalSocial(const LocalGround& ground, LocalTokens& tokens, Json profile)
    : account(std::move(profile)), _ground(ground), _tokens(tokens) {}

Answer<Reply> LocalSocial::Initialise() {
  const Json session = _ground.Load(kSessionFile);
  std::vector<std::string> permissions;
  for (const Json& permission : session["permissions"].Items()) permissions.push_back(permission.Text());
  // LogOut saves an empty list, which therefore means no session. A session of another id than the
  // present account's is passed over too.
  if (!permissions.empty() && session["id"].Text() == account["id"].Text()) Admit(std::move(permissions));
  // Needs no network, so a remembered log-in also comes back offline.
  return _ground.Later({}, LocalGround::Needs::Nothing);
}

Answer<Reply> LocalSocial::LogIn(std::vector<std::string> permissions) {
  // Returned at once and filled later; the callbacks below hold copies of it.
  const Answer<Reply> answer;
  const auto decided = [this, answer, permissions = std::move(permissions)](bool agreed) {
    if (agreed) {
      Admit(permissions);
      Remember();
    }
    _ground.answers.Add([answer, agreed] { answer.Give({.error = agreed ? "" : "cancelled"}); });
  };
  // An ordered error or a missing network ends the log-in before the player is asked.
  _ground.Later().Then([this, answer, decided](const Reply& reply) {
    if (!reply) return answer.Give(reply);
    if (!_ground.orders.panels) return decided(!declines);
    _ground.orders.panels->AskLogIn(account["name"].Text(), decided);
  });
  return answer;
}

void LocalSocial::LogOut() {
  _token.clear();
  // Must be empty before Remember, which saves the list and, with the token gone, an empty id.
  _permissions.clear();
  Remember();
}

Answer<Reply> LocalSocial::Query(std::string) {
  return May("public_profile") ? _ground.Later(account.Write()) : _ground.Refuse(kNotAllowed);
}

Answer<Reply> LocalSocial::Post(std::string path, Fields fields) {
  if (!May("publish_actions")) return _ground.Refuse(kNotAllowed);
  const Answer<Reply> answer = _ground.Later("{}");
  // Only a post that succeeded is recorded; a refused or failed one leaves no trace in the list.
  answer.Then([this, posted = Posted{std::move(path), std::move(fields)}](const Reply& reply) {
    if (reply) posts.Add(posted);
  });
  return answer;
}

Answer<Reply> LocalSocial::Invite(std::string title, std::string message, int most) {
  if (!May("public_profile")) return _ground.Refuse(kNotAllowed);
  const Answer<Reply> answer = _ground.Later("{}");
  answer.Then([this, sent = Invitation{std::move(title), std::move(message), most}](const Reply& reply) {
    if (reply) invitations.Add(sent);
  });
  return answer;
}

bool LocalSocial::May(std::string_view permission) const {
  return std::ranges::find(_permissions, permission) != _permissions.end();
}

void LocalSocial::Admit(std::vector<std::string> permissions) {
  // A token that is not empty is what counts as logged in, so this has to come before Remember,
  // which would else save an empty id.
  _token = _tokens.Issue({account["id"].Text(), account["name"].Text()});
  _permissions = std::move(permissions);
}

void LocalSocial::Remember() const {
  Json permissions = Json::Array();
  for (const std::string& permission : _permissions) permissions.Add(permission);
  _ground.Save(kSessionFile, Json::Object({{"id", UserId()}, {"permissions", std::move(permissions)}}));
}

}  // namespace engine
