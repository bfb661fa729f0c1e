#include "engine/local/LocalCloud.h"

#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/files/Assets.h"
#include "engine/files/Files.h"

namespace engine {
namespace {

constexpr const char* kRemoteFile = "remote.json";
constexpr const char* kActiveFile = "activated.json";
constexpr const char* kDenied = "permission denied";

// A remote value that is an object or a list travels as its text.
std::string TextOf(const Json& value) {
  return value.IsObject() || value.IsArray() ? value.Write() : value.Text();
}

// Null is nothing: a member that becomes it is removed.
void DropNulls(Json& object) {
  const std::vector<JsonMember> members = object.Members();
  for (const JsonMember& member : members)
    if (member.value.IsNull()) object.Remove(member.key);
}

}  // namespace

LocalCloud::LocalCloud(const LocalGround& ground, LocalTokens& tokens, std::filesystem::path server)
    : _ground(ground), _tokens(tokens), _server(std::move(server)), _active(ground.Load(kActiveFile)) {}

Answer<Reply> LocalCloud::Check() { return _ground.Later({}, LocalGround::Needs::Nothing); }

Answer<Reply> LocalCloud::SetDefaults(Json values) {
  _defaults = std::move(values);
  return _ground.answers.Later(Reply{});
}

Answer<Reply> LocalCloud::Fetch() {
  const Answer<Reply> answer = _ground.Later();
  answer.Then([this](const Reply& reply) {
    if (!reply) return;
    _fetched = _ground.Load(kRemoteFile);
    const std::optional<std::string> shipped = assets().Text("remote");
    if (!_fetched.IsNull() || !shipped) return;
    JsonResult read = Json::TryParse(*shipped);
    if (!read) Log::Warning("assets/remote.json is not used: {}", read.error);
    _fetched = std::move(read.value);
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
  events.Add({std::move(name), std::move(parameters)});
}

void LocalCloud::SetAnalyticsConsent(bool adverts, bool analytics) {
  advertsConsent = adverts;
  analyticsConsent = analytics;
}

Answer<CloudUser> LocalCloud::SignIn(std::string socialToken) {
  SignOut();
  CloudUser user{.error = _ground.TakeError()};
  const std::optional<LocalTokens::Member> member = _tokens.Check(socialToken);
  if (cancelsSignIn) {
    user = {.error = "cancelled", .cancelled = true};
  } else if (user && !member) {
    user.error = "the social log-in is not valid";
  } else if (user) {
    user = {.id = member->id, .name = member->name};
  }
  const Answer<CloudUser> answer = _ground.answers.Later(std::move(user), _ground.orders.delay);
  answer.Then([this, asked = _signOuts](const CloudUser& signedIn) {
    if (asked == _signOuts) _user = signedIn.id;
  });
  return answer;
}

void LocalCloud::SignOut() {
  _user.clear();
  ++_signOuts;
}

Answer<Reply> LocalCloud::InstallationToken(bool refresh) {
  if (refresh || _installationToken.empty()) _installationToken = RandomId();
  return _ground.Later(_installationToken);
}

// --- The database ---

std::optional<LocalCloud::Place> LocalCloud::Reach(const std::string& path) const {
  const std::vector<std::string> keys = Split(path, '/');
  if (_user.empty() || keys.size() < 2 || keys[1] != _user) return {};
  if (keys[0] != "messages" && keys[0] != "users") return {};
  return Place{_server / keys[0] / (_user + ".json"), {keys.begin() + 2, keys.end()}};
}

// A whole file is handed out as it stands, so that a damaged one meets the game's own checks.
Answer<Reply> LocalCloud::Read(std::string path) {
  const std::optional<Place> place = Reach(path);
  if (!place) return _ground.Refuse(kDenied);
  const std::optional<std::string> text = ReadFile(place->file);
  std::error_code unknown;
  if (!text && std::filesystem::exists(place->file, unknown))
    return _ground.Refuse("the data cannot be read");
  if (place->keys.empty()) return _ground.Later(text.value_or(""));
  const Json record = Json::Parse(text.value_or(""));
  const Json* value = &record;
  for (const std::string& key : place->keys) value = &(*value)[key];
  return _ground.Later(value->IsNull() ? "" : value->Write());
}

Answer<Reply> LocalCloud::Write(std::string path, Json value) {
  return Change(path, [&](Json& place) { place = std::move(value); });
}

Answer<Reply> LocalCloud::Update(std::string path, Json members) {
  return Change(path, [&](Json& place) {
    for (const auto& [key, value] : members.Members()) place.Set(key, value);
    DropNulls(place);
  });
}

// The file is read anew each time: another device may have written it.
Answer<Reply> LocalCloud::Change(const std::string& path, const std::function<void(Json& place)>& change) {
  const std::optional<Place> place = Reach(path);
  if (!place) return _ground.Refuse(kDenied);
  if (std::string error = _ground.TakeError(); !error.empty()) return _ground.Refuse(std::move(error));
  Json record = Json::Parse(ReadFile(place->file).value_or(""));
  Json* value = &record;
  for (const std::string& key : place->keys) value = &value->Edit(key);
  change(*value);
  DropNulls(record);
  if (!WriteFile(place->file, record.IsNull() ? "" : record.Write(), Power::StaysOn))
    return _ground.Refuse("the data cannot be written");
  return _ground.answers.Later(Reply{}, _ground.orders.delay);
}

}  // namespace engine
