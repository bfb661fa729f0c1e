/*
 * Keeps the current SocialManager, and gives its start and cloud methods bodies without effect.
 */
#include "services/SocialManager.h"
#include "state/Configure.h"
#include "state/Service.h"

namespace {
Current<SocialManager> instance;
}

Ref<SocialManager> SocialManager::current() {
  // Until Created has set the instance, the service is obtained through MakeService.
  return instance ? Ref<SocialManager>(instance) : MakeService<SocialManager>(Configure::LoadSocialManager());
}

void SocialManager::Created() { instance = this; }

void SocialManager::Init() {}
void SocialManager::InitializeCloudAndStart() {}
std::string SocialManager::GetCloudRemoteConfigString(std::string_view) const { return {}; }
