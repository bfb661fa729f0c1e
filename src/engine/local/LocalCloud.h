#pragma once

#include <deque>

#include "engine/local/Orders.h"
#include "engine/outside/Cloud.h"

namespace engine {

class Social;

// The cloud as three files in the private folder: remote.json with the remote values, for a developer to
// write; activated.json with those that count now; and database.json.
class LocalCloud : public Cloud {
 public:
  LocalCloud(const LocalGround& ground, const Social& social);
  ~LocalCloud() override;

  Answer<Reply> Check() override;
  Answer<Reply> SetDefaults(Json values) override;
  Answer<Reply> Fetch() override;
  void Activate() override;
  std::string Value(std::string_view key) const override;
  std::vector<std::string> Keys() const override;

  void LogEvent(std::string name, Json parameters) override;
  void SetAnalyticsConsent(bool adverts, bool analytics) override;

  Answer<Reply> SignIn(std::string socialToken) override;
  Answer<Reply> InstallationToken(bool refresh) override;

  Answer<Reply> Read(std::string path) override;
  Answer<Reply> Write(std::string path, Json value) override;
  Answer<Reply> Update(std::string path, Json members) override;

  struct Event {
    std::string name;
    Json parameters;
  };
  std::deque<Event> events;  // the last ones that were logged
  bool analyticsConsent = false;
  bool advertsConsent = false;

 private:
  void DatabaseChanged();
  void SaveDatabase();

  const LocalGround& _ground;
  const Social& _social;
  Json _defaults;
  Json _fetched;
  Json _active;
  Json _database;
  bool _databaseChanged = false;
  std::string _installationToken;
};

}  // namespace engine
