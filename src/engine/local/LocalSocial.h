#pragma once

#include "engine/local/LocalTokens.h"
#include "engine/local/Orders.h"
#include "engine/outside/Social.h"

namespace engine {

// A social network at which the player has one account. It remembers a log-in from run to run, but never its
// token.
class LocalSocial : public Social {
 public:
  using Fields = std::vector<std::pair<std::string, std::string>>;

  LocalSocial(const LocalGround& ground, LocalTokens& tokens, Json profile);

  Answer<Reply> Initialise() override;
  void ReportActivation() override { ++activations; }

  Answer<Reply> LogIn(std::vector<std::string> permissions) override;
  void LogOut() override;
  bool IsLoggedIn() const override { return !_token.empty(); }
  std::string Token() const override { return _token; }
  std::string UserId() const override { return IsLoggedIn() ? account["id"].Text() : ""; }
  std::vector<std::string> Permissions() const override { return _permissions; }

  Answer<Reply> Query(std::string path) override;
  Answer<Reply> Post(std::string path, Fields fields) override;
  Answer<Reply> Invite(std::string title, std::string message, int most) override;

  Json account;           // who logs in next: "id", "name", and what else a query is to answer
  bool declines = false;  // without a panel: the player closes the log-in

  // What it was told.
  struct Posted {
    std::string path;
    Fields fields;
  };
  struct Invitation {
    std::string title, message;
    int most = 0;
  };
  Recent<Posted> posts;
  Recent<Invitation> invitations;
  int activations = 0;

 private:
  bool May(std::string_view permission) const;
  void Admit(std::vector<std::string> permissions);
  void Remember() const;

  const LocalGround& _ground;
  LocalTokens& _tokens;
  std::string _token;
  std::vector<std::string> _permissions;
};

}  // namespace engine
