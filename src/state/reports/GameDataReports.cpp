/*
 * Sends player records as JSON to a log server and keeps those that fail for another try.
 * SendUserDataToWeb stamps the record, then lists it, posts it at once, or starts a run through
 * the backlog. The text itself identifies a record in UserDataSendFailList, in _underWay and in
 * the two memories of what was sent last. Each attempt also updates the network state, whose first
 * success and first failure are stored on the device.
 */
#include "state/reports/GameDataReports.h"

#include <algorithm>

#include "engine/World.h"
#include "engine/base/Json.h"
#include "engine/device/Device.h"
#include "engine/files/Store.h"
#include "engine/outside/Web.h"
#include "state/config/Configure.h"
#include "state/reports/UserData.h"
#include "state/save/GameData.h"

namespace {

// Offline, new records are dropped once 50 are listed. Failed posts may fill the list up to 500,
// where the oldest gives way.
constexpr std::size_t kMostListedOffline = 50;
constexpr std::size_t kMostListed = 500;
constexpr int kMostInOneRun = 11;
constexpr float kTimeLimit = 15;
constexpr std::string_view kSuccessKey = "LastConnectSuccess", kFailKey = "LastConnectFail";

std::string LOG_URL() { return engine::settings()["web"]["log"].Text(); }

// Writes version, id and platform into the caller's data before turning every field into JSON.
std::string Stamped(UserData& data) {
  const Configure& configure = *Configure::instance();
  data.version = configure.BundleVersion;
  data.id = configure.DeviceId;
  data.platform = "20001";
  engine::Json record;
  for (const UserData::Field& field : data.Fields()) record.Set(field.name, *field.text);
  return record.Write();
}

}  // namespace

// --- Sending ---

void GameDataReports::SendUserDataToWeb(UserData& data, bool joinsBacklog) {
  if (!Configure::instance() || !NeedSendUserData()) return;
  if (LOG_URL().empty()) {
    isInternetAvailable = CheckInternet();
    return;
  }
  // Stamped reads the version and the device id that this call fills in.
  SetSystemInfoInit();
  const std::string text = Stamped(data);
  if (!CheckInternet()) {
    if (UserDataSendFailList.size() < kMostListedOffline) List(text);
    UpdateNetworkConnect(false);
  } else if (joinsBacklog && !UserDataSendFailList.empty()) {
    if (IsListed(text)) return;
    List(text);
    // The new record was added last and the run starts with the newest, so it needs no post of its
    // own.
    GameData::current->Start(SendUserDataToWeb_Old());
  } else if (std::exchange(user_jsonTemp, text) != text) {
    // Reached only when the text differs from the last one posted this way, so an immediate repeat
    // is not sent twice.
    GameData::current->Start(Post(text));
  }
}

// The newest first. Several runs may go side by side: each leaves alone what another has taken.
Steps GameDataReports::SendUserDataToWeb_Old() {
  // A copy, because posts change the list while this run is waiting.
  const std::vector<std::string> newestFirst(UserDataSendFailList.rbegin(), UserDataSendFailList.rend());
  int handled = 0;
  for (const std::string& text : newestFirst) {
    // Checked anew for each text: during the last wait another run may have sent it or begun to.
    if (!IsListed(text) || _underWay.contains(text)) continue;
    // Repeats that are merely removed count too, so a run handles 11 texts at most.
    if (++handled > kMostInOneRun) break;
    if (std::exchange(oldDataTemp, text) == text) {
      std::erase(UserDataSendFailList, text);
    } else {
      co_await Post(text);
    }
  }
}

// The text is taken by value because the coroutine must still own it after the wait.
Steps GameDataReports::Post(std::string text) {
  const auto underWay = _underWay.insert(text);
  const engine::WebPage page = co_await engine::web().Post(LOG_URL(), {{"json", text}}, kTimeLimit);
  // Erases by iterator, so only this post's own entry goes, even if the same text is under way
  // twice.
  _underWay.erase(underWay);
  UpdateNetworkConnect(static_cast<bool>(page));
  if (page) {
    std::erase(UserDataSendFailList, text);
  } else {
    List(text);
    // Without this, the next run could take the failed text for a repeat and remove it unsent.
    if (oldDataTemp == text) oldDataTemp.clear();
  }
}

void GameDataReports::List(const std::string& text) {
  if (IsListed(text)) return;
  // New texts join at the end, so the first is the oldest.
  if (UserDataSendFailList.size() >= kMostListed) UserDataSendFailList.erase(UserDataSendFailList.begin());
  UserDataSendFailList.push_back(text);
}

bool GameDataReports::IsListed(const std::string& text) const {
  return std::ranges::find(UserDataSendFailList, text) != UserDataSendFailList.end();
}

// --- The network ---

bool GameDataReports::NeedSendUserData() {
  return Configure::instance()->versionDebug != Configure::debug_marker;
}

bool GameDataReports::CheckInternet() { return engine::device().IsOnline(); }

bool GameDataReports::CheckNetworkConnect_Special() const {
  // Any one of the three is enough: a purchase was made, the check is not switched on, or the
  // network was last seen working.
  return GameData::current->firstPay != 0 || Configure::instance()->s5_ab_winbuff_webcheck != 1 ||
         isInternetAvailable;
}

void GameDataReports::UpdateNetworkConnect(bool connected) {
  isInternetAvailable = connected;
  // Each outcome is stored once: the first failure writes its key, later ones return here until a
  // reset.
  if (std::exchange(connected ? IsSendNConnectSeccess : IsSendConnectFail, true)) return;
  engine::store().SetInt(connected ? kSuccessKey : kFailKey, 1);
  engine::store().Flush();
}

void GameDataReports::InitNetworkConnectSended() {
  IsSendNConnectSeccess = engine::store().GetInt(kSuccessKey) == 1;
  IsSendConnectFail = engine::store().GetInt(kFailKey) == 1;
}

void GameDataReports::ResetNetworkConnectSended() {
  IsSendNConnectSeccess = IsSendConnectFail = false;
  engine::store().SetInt(kSuccessKey, 0);
  engine::store().SetInt(kFailKey, 0);
  engine::store().Flush();
}

void GameDataReports::SetSystemInfoInit() {
  Configure& configure = *Configure::instance();
  // The version doubles as the sign that both values are filled in, so later calls change nothing.
  if (!configure.BundleVersion.empty()) return;
  configure.BundleVersion = engine::device().version;
  configure.DeviceId = engine::device().id;
}
