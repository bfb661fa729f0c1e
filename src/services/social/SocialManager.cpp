#include "services/social/SocialManager.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Device.h"
#include "engine/outside/Cloud.h"
#include "engine/outside/Services.h"
#include "state/Service.h"
#include "state/config/Configure.h"

using engine::Json;
using engine::Log;
using engine::Reply;

namespace {

Current<SocialManager> running;

// What remote values are before anybody has published others.
Json Defaults() {
  Json values;
  values.Set("config_test_string", "default local string")
      .Set("config_test_int", 1)
      .Set("config_test_float", 1.0)
      .Set("config_test_bool", false)
      .Set("AdsLTV_Top10", 0.08)
      .Set("LevelProtectionDict", "")
      .Set("s5_ab_open_fishing2", 1)
      .Set("s5_ab_luckyspin2", 1)
      .Set("s5_ads_ivideo", 1);
  return values;
}

}  // namespace

Ref<SocialManager> SocialManager::current() {
  return running ? Ref<SocialManager>(running) : MakeService<SocialManager>(Configure::LoadSocialManager());
}

void SocialManager::Created() { running = this; }

void SocialManager::InitializeCloudAndStart() { Start(StartCloud(), "cloud"); }

// Values that cannot be fetched or read cost a log line; the game goes on with those of the last run.
Steps SocialManager::StartCloud() {
  engine::Cloud* cloud = engine::services().cloud;
  if (!cloud) co_return;
  Reply reply = co_await cloud->Check();
  if (reply) reply = co_await cloud->SetDefaults(Defaults());
  if (reply && engine::device().IsOnline()) {
    reply = co_await cloud->Fetch();
    if (reply) cloud->Activate();
  }
  if (reply) {
    try {
      Configure::instance()->GetCloudRemoteConfig();
    } catch (const std::exception& error) {
      Log::Error("Remote values: {}", error.what());
    }
  } else {
    Log::Info("No remote values: {}", reply.error);
  }
  cloudInitialized = true;
  cloudToken = (co_await cloud->InstallationToken(false)).text;
}

std::string SocialManager::GetCloudRemoteConfigString(std::string_view key) const {
  const engine::Cloud* cloud = engine::services().cloud;
  return cloud ? cloud->Value(key) : std::string();
}

float SocialManager::GetCloudRemoteConfigDouble(std::string_view key) const {
  return engine::ToFloat(GetCloudRemoteConfigString(key));
}
