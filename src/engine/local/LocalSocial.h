#pragma once

#include "engine/local/Orders.h"
#include "engine/outside/Social.h"

namespace engine {

// A social network with one member. Its profile is social.json in the private folder: id, name, and what else
// a test wants to be answered, such as friends.
class LocalSocial : public Social {
 public:
  explicit LocalSocial(const LocalGround& ground);

  Answer<Reply> Initialise() override { return _ground.Later(); }
  void ReportActivation() override {}

  Answer<Reply> LogIn(std::vector<std::string> permissions) override;
  void LogOut() override;
  bool IsLoggedIn() const override { return !_token.empty(); }
  std::string Token() const override { return _token; }
  std::string UserId() const override { return IsLoggedIn() ? _profile["id"].Text() : ""; }
  std::vector<std::string> Permissions() const override { return _permissions; }

  Answer<Reply> Query(std::string path) override;
  Answer<Reply> Post(std::string path, std::vector<std::pair<std::string, std::string>> fields) override;
  Answer<Reply> Invite(std::string title, std::string message, int most) override;

  bool declines = false;  // the player closes the log-in without logging in

 private:
  void Remember(bool loggedIn);

  const LocalGround& _ground;
  Json _profile;
  std::string _token;
  std::vector<std::string> _permissions;
};

}  // namespace engine
