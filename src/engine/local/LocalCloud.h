#pragma once

#include <optional>

#include "engine/local/LocalTokens.h"
#include "engine/local/Orders.h"
#include "engine/outside/Cloud.h"

namespace engine {

// The cloud as files. Remote values are those of remote.json in the private folder, else of the asset of that
// name; the database is a file for each user below the server's folder.
class LocalCloud : public Cloud {
 public:
  LocalCloud(const LocalGround& ground, LocalTokens& tokens, std::filesystem::path server);

  Answer<Reply> Check() override;
  Answer<Reply> SetDefaults(Json values) override;
  Answer<Reply> Fetch() override;
  void Activate() override;
  std::string Value(std::string_view key) const override;
  std::vector<std::string> Keys() const override;

  void LogEvent(std::string name, Json parameters) override;
  void SetAnalyticsConsent(bool adverts, bool analytics) override;

  Answer<CloudUser> SignIn(std::string socialToken) override;
  void SignOut() override;
  Answer<Reply> InstallationToken(bool refresh) override;

  Answer<Reply> Read(std::string path) override;
  Answer<Reply> Write(std::string path, Json value) override;
  Answer<Reply> Update(std::string path, Json members) override;

  struct Event {
    std::string name;
    Json parameters;
  };
  Recent<Event, 1000> events;
  bool analyticsConsent = false;
  bool advertsConsent = false;
  bool cancelsSignIn = false;

 private:
  struct Place {
    std::filesystem::path file;
    std::vector<std::string> keys;  // the way on, inside the file
  };
  std::optional<Place> Reach(const std::string& path) const;  // none for what is not the user's own
  Answer<Reply> Change(const std::string& path, const std::function<void(Json& place)>& change);

  const LocalGround& _ground;
  LocalTokens& _tokens;
  std::filesystem::path _server;
  Json _defaults;
  Json _fetched;
  Json _active;
  std::string _user;  // of the session; empty: there is none
  int _signOuts = 0;
  std::string _installationToken;
};

}  // namespace engine
