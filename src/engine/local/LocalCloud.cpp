#include "engine/local/LocalCloud.h"

#include "engine/base/Text.h"
#include "engine/outside/Social.h"

namespace engine {
namespace {

constexpr const char* kRemoteFile = "remote.json";
constexpr const char* kActiveFile = "activated.json";
constexpr const char* kDatabaseFile = "database.json";
constexpr std::size_t kRememberedEvents = 1000;
constexpr float kSavePause = 1;  // the save is copied key by key; one write a second is enough

// A remote value that is an object or a list travels as its text.
std::string TextOf(const Json& value) {
  return value.IsObject() || value.IsArray() ? value.Write() : value.Text();
}

std::vector<std::string> KeysOf(const std::string& path) {
  std::vector<std::string> keys = Split(path, '/');
  std::erase(keys, "");
  return keys;
}

const Json& Find(const Json& root, const std::string& path) {
  const Json* place = &root;
  for (const std::string& key : KeysOf(path)) place = &(*place)[key];
  return *place;
}

// Null removes what was there.
void Put(Json& root, const std::string& path, Json value) {
  std::vector<std::string> keys = KeysOf(path);
  if (keys.empty()) {
    root = std::move(value);
    return;
  }
  const std::string last = std::move(keys.back());
  keys.pop_back();
  Json* place = &root;
  for (const std::string& key : keys) place = &place->Edit(key);
  if (value.IsNull())
    place->Remove(last);
  else
    place->Set(last, std::move(value));
}

}  // namespace

LocalCloud::LocalCloud(const LocalGround& ground, const Social& social)
    : _ground(ground),
      _social(social),
      _active(ground.Load(kActiveFile)),
      _database(ground.Load(kDatabaseFile)) {}

LocalCloud::~LocalCloud() { SaveDatabase(); }

// Asks about the device, so it needs no network.
Answer<Reply> LocalCloud::Check() {
  return _ground.orders.offline ? _ground.answers.Later(Reply{}, _ground.orders.delay) : _ground.Later();
}

Answer<Reply> LocalCloud::SetDefaults(Json values) {
  _defaults = std::move(values);
  return _ground.answers.Later(Reply{});
}

Answer<Reply> LocalCloud::Fetch() {
  const Answer<Reply> answer = _ground.Later();
  answer.Then([this](const Reply& reply) {
    if (reply) _fetched = _ground.Load(kRemoteFile);
  });
  return answer;
}

void LocalCloud::Activate() {
  if (_fetched == _active) return;
  _active = _fetched;
  _ground.Save(kActiveFile, _active);
}

std::string LocalCloud::Value(std::string_view key) const {
  return TextOf(_active.Has(key) ? _active[key] : _defaults[key]);
}

std::vector<std::string> LocalCloud::Keys() const {
  std::vector<std::string> keys;
  for (const JsonMember& member : _active.Members()) keys.push_back(member.key);
  for (const JsonMember& member : _defaults.Members())
    if (!_active.Has(member.key)) keys.push_back(member.key);
  return keys;
}

void LocalCloud::LogEvent(std::string name, Json parameters) {
  events.push_back({std::move(name), std::move(parameters)});
  if (events.size() > kRememberedEvents) events.pop_front();
}

void LocalCloud::SetAnalyticsConsent(bool adverts, bool analytics) {
  advertsConsent = adverts;
  analyticsConsent = analytics;
}

Answer<Reply> LocalCloud::SignIn(std::string socialToken) {
  if (socialToken.empty() || socialToken != _social.Token())
    return _ground.answers.Later(Reply{.error = "the social log-in is not valid"}, _ground.orders.delay);
  return _ground.Later("cloud-" + _social.UserId());
}

Answer<Reply> LocalCloud::InstallationToken(bool refresh) {
  if (refresh || _installationToken.empty()) _installationToken = RandomId();
  return _ground.Later(_installationToken);
}

Answer<Reply> LocalCloud::Read(std::string path) { return _ground.Later(Find(_database, path).Write()); }

Answer<Reply> LocalCloud::Write(std::string path, Json value) {
  const Answer<Reply> answer = _ground.Later();
  answer.Then([this, path = std::move(path), value = std::move(value)](const Reply& reply) {
    if (!reply) return;
    Put(_database, path, value);
    DatabaseChanged();
  });
  return answer;
}

Answer<Reply> LocalCloud::Update(std::string path, Json members) {
  const Answer<Reply> answer = _ground.Later();
  answer.Then([this, path = std::move(path), members = std::move(members)](const Reply& reply) {
    if (!reply) return;
    for (const auto& [key, value] : members.Members()) Put(_database, path + "/" + key, value);
    DatabaseChanged();
  });
  return answer;
}

void LocalCloud::DatabaseChanged() {
  if (!std::exchange(_databaseChanged, true)) _ground.answers.Add([this] { SaveDatabase(); }, kSavePause);
}

void LocalCloud::SaveDatabase() {
  if (std::exchange(_databaseChanged, false)) _ground.Save(kDatabaseFile, _database);
}

}  // namespace engine
