/*
 * Brings up the cloud, takes over its remote values and sends analytics events. The start checks
 * the service, sets the built-in defaults, fetches when online and hands the values to Configure;
 * then a separate coroutine asks for the installation token and reports two device events. A
 * failure skips the steps that depend on it, but StartCloud still ends in
 * FinishRemoteConfigPipeline, which releases the callbacks waiting for remote values. Reading
 * values and sending events need no such order, as those methods check for a missing cloud
 * themselves.
 */
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/files/Store.h"
#include "engine/outside/Cloud.h"
#include "engine/outside/Consent.h"
#include "engine/scene/Clock.h"
#include "services/social/SocialManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::Json;
using engine::Log;
using engine::Reply;

namespace {

engine::Cloud* Cloud() { return engine::services().cloud; }

// What remote values are before anybody has published others.
Json BuildRemoteConfigDefaults() {
  // Once these are set, a key that nobody has published reads as its default, such as 0.08 for
  // AdsLTV_Top10, while an unpublished key outside this list reads as an empty text.
  return Json::Object({{"config_test_string", "default local string"},
                       {"config_test_int", 1},
                       {"config_test_float", 1.0},
                       {"config_test_bool", false},
                       {"AdsLTV_Top10", 0.08},
                       {"LevelProtectionDict", ""},
                       {"s5_ab_open_fishing2", 1},
                       {"s5_ab_luckyspin2", 1},
                       {"s5_ads_ivideo", 1}});
}

engine::Answer<Reply> InitializeRemoteConfigDefaultsOnly() {
  return Cloud()->SetDefaults(BuildRemoteConfigDefaults());
}

}  // namespace

// --- The start ---

void SocialManager::InitializeCloudAndStart() { Start(StartCloud(), "cloud"); }

// Can run again: after a successful check only the check is skipped, while defaults and fetch are
// repeated. After a failed one the next call checks anew.
Steps SocialManager::StartCloud() {
  if (Cloud() && !_cloudAvailable) {
    const Reply reply = co_await Cloud()->Check();
    _cloudAvailable = static_cast<bool>(reply);
    if (!reply) Log::Error("The cloud cannot be used here: {}", reply.error);
  }
  if (_cloudAvailable) co_await InitializeCloudAndInit();
  FinishRemoteConfigPipeline();
}

bool SocialManager::ShouldFetchRemoteConfigFromNetwork() { return engine::device().IsOnline(); }

// After a fetch that fails the game goes on with the values of the last run, and sends no events.
Steps SocialManager::InitializeCloudAndInit() {
  GameData::instance()->LevelEvent(0);
  const double began = engine::clock().Unscaled();
  // Asked once, before the waiting, so that the fetch, the log line and the activation agree even
  // if the connection changes meanwhile.
  const bool fetches = ShouldFetchRemoteConfigFromNetwork();
  Reply reply = co_await InitializeRemoteConfigDefaultsOnly();
  // Offline the reply to SetDefaults stands, so the values at hand are still applied below.
  if (reply && fetches) reply = co_await Cloud()->Fetch();
  Log::Debug("Remote values{} took {:.3f} s", fetches ? "" : ", offline,",
             engine::clock().Unscaled() - began);
  if (!reply) {
    Log::Error("The remote values were not fetched: {}", reply.error);
    co_return;
  }
  if (fetches) Cloud()->Activate();
  // The token is asked for only when Configure has taken the values. It is not awaited, so the
  // waiting callbacks are not held up by it.
  if (ApplyRemoteValues()) Start(GetTextID());
}

bool SocialManager::ApplyRemoteValues() {
  // Stays true even if Configure throws below; the result tells only whether Configure took the
  // values.
  cloudInitialized = true;
  ProcessCMP();
  try {
    Configure::instance()->GetCloudRemoteConfig();
    return true;
  } catch (const std::exception& error) {
    Log::Error("Remote values: {}", error.what());
    return false;
  }
}

void SocialManager::FinishRemoteConfigPipeline() {
  _remoteConfigPipelineFinished = true;
  // The flag is set and the list emptied before the first callback runs. One that calls
  // WhenRemoteConfigReady again is therefore served at once and does not change the list being
  // walked.
  for (const auto& callback : std::exchange(_pendingRemoteConfigReady, {})) callback();
}

// --- Remote values ---

Running SocialManager::FetchDataAsync() { return Start(FetchAgain()); }

Steps SocialManager::FetchAgain() {
  Log::Info("Fetching data...");
  // Without the cloud, or after a failed fetch, nothing is applied.
  if (_cloudAvailable && co_await Cloud()->Fetch()) ApplyRemoteValues();
}

std::string SocialManager::GetCloudRemoteConfigString(std::string_view key) const {
  return Cloud() ? Cloud()->Value(key) : std::string();
}

float SocialManager::GetCloudRemoteConfigDouble(std::string_view key) const {
  return engine::ToFloat(GetCloudRemoteConfigString(key));
}

// --- Analytics ---

void SocialManager::SendEvent(std::string_view name, const Json& parameters) {
  try {
    if (Cloud()) Cloud()->LogEvent(std::string(name), parameters);
  } catch (const std::exception& error) {
    // An exception from the cloud ends here, so that a lost event does not interrupt the caller.
    Log::Debug("The event {} is lost: {}", name, error.what());
  }
}

void SocialManager::SetCloudAnalyticsConsent(bool adConsent, bool analyticsConsent) {
  if (Cloud()) Cloud()->SetAnalyticsConsent(adConsent, analyticsConsent);
}

void SocialManager::ProcessCMP() {
  using enum engine::ConsentStatus;
  const engine::Consent* consent = engine::services().consent;
  // A missing consent service counts as a refusal, and NotRequired as consent. Adverts and
  // analytics get the same answer.
  const bool given = consent && (consent->Status() == Obtained || consent->Status() == NotRequired);
  SetCloudAnalyticsConsent(given, given);
}

// Uses Cloud() unchecked, because it is started only from InitializeCloudAndInit, which runs after
// a successful check. Without a token the device events are not reported either.
Steps SocialManager::GetTextID() {
  const Reply reply = co_await Cloud()->InstallationToken(true);
  if (!reply) co_return;
  cloudToken = reply.text;
  ASTCReporter();
}

// Each is told once a device. Pictures are painted in memory here, so no device takes packed ones.
void SocialManager::ASTCReporter() {
  const engine::Device& device = engine::device();
  // Each event has its own mark in the store, such as "astc_not_supported_reported", so one can be
  // skipped while the other is still sent.
  for (const std::string event : {"astc_not_supported", "etc_not_supported"}) {
    if (engine::store().Has(event + "_reported")) continue;
    SendEvent(event, Json::Object({{"gpu_name", device.graphics},
                                   {"device_model", device.model},
                                   {"country", GetCountryCode()}}));
    engine::store().SetInt(event + "_reported", 1);
  }
  engine::store().Flush();
}

std::string SocialManager::GetCountryCode() {
  const std::string& region = engine::device().region;
  // Only the length is checked: "DE" is passed on, while an empty region or "DEU" becomes "XX".
  return region.size() == 2 ? region : "XX";
}

// --- Neither the game nor a tool calls these ---

Steps SocialManager::GetTextIDTrue() {
  if (!Cloud()) co_return;
  const Reply reply = co_await Cloud()->InstallationToken(false);
  if (reply) cloudToken = reply.text;
}

void SocialManager::WhenRemoteConfigReady(std::function<void()> callback) {
  if (!callback) return;
  // Afterwards there is nothing left to wait for, so the callback runs inside this call; before
  // that it is kept until FinishRemoteConfigPipeline.
  if (_remoteConfigPipelineFinished) return callback();
  _pendingRemoteConfigReady.push_back(std::move(callback));
}
