#include "services/adverts/AdRotatorConfig.h"

#include <algorithm>

#include "engine/World.h"
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "services/adverts/AdService.h"
#include "services/adverts/MyAdRotator.h"

namespace {

using Names = std::vector<std::string>;
using Enabled = bool (INetwork::*)() const;

std::string BuiltInText() {
  return "userid-" + engine::settings()["adverts"]["user_number"].Text() +
         "  giftbox-p5KrHCEkGERcm1opmf== newversion  refresh5 interval2 bcfg- fcfg-ad-lo vcfg-ad-lo "
         "adservicemediation nosocialevents nosocialkit hash-5be1c0d47a9e43f08c62d3b17e5a9f04 "
         "time-1544001772";
}

bool IsEnabled(std::string_view name, Enabled enabled) {
  const INetwork* network = AdRotatorConfig::GetNetworkByName(name);
  return network && (network->*enabled)();
}

bool Serves(const Names& list, std::string_view name, Enabled enabled) {
  return std::ranges::count(list, name) > 0 && IsEnabled(name, enabled);
}

std::string Next(const Names& list, std::string_view after, Enabled enabled) {
  bool passed = after.empty();
  for (const std::string& name : list) {
    if (passed && IsEnabled(name, enabled)) return name;
    passed = passed || name == after;
  }
  return {};
}

std::string AsciiOf(std::string_view base64) {
  std::string text = engine::FromBase64(base64).value_or("");
  std::ranges::replace_if(
      text, [](unsigned char sign) { return sign > 127; }, '?');
  return text;
}

}  // namespace

void AdRotatorConfig::Created() {
  if (!current) current = this;
}

void AdRotatorConfig::LoadConfiguration() {
  StopAll();
  Start(LoadConfig());
}

Steps AdRotatorConfig::LoadConfig() {
  co_await Seconds(0.5);
  ++configLoadAttempt;
  Apply(BuiltInText());
  if (!std::exchange(isInit, true)) MyAdRotator::current->OnConfigurationLoaded();
}

void AdRotatorConfig::Apply(std::string text) {
  configuration = std::move(text);
  ReadSettings();
  if (AdService::current) AdService::current->isEnabled = true;
  bannerNetworks = interstitialNetworks = videoNetworks = {std::string(AdNetworkName)};
  ReadTokens();
}

// They may stand anywhere in the text; of several the largest counts.
void AdRotatorConfig::ReadSettings() {
  constexpr int kRefreshSeconds[] = {0, 30, 45, 60, 90, 120};
  MyAdRotator& rotator = *MyAdRotator::current;
  rotator.AggresiveMode = HasProperty("aggrmode") || HasProperty("interval0");
  for (int n = 0; n <= 5; ++n) {
    if (HasProperty("refresh" + std::to_string(n))) rotator.RefreshInterval = kRefreshSeconds[n];
  }
  for (int n = 0; n <= 10; ++n) {
    if (HasProperty("interval" + std::to_string(n))) rotator.interstitialsInterval = n * 60;
  }
}

void AdRotatorConfig::ReadTokens() {
  MyAdRotator& rotator = *MyAdRotator::current;
  for (const std::string& token : engine::Split(configuration, ' ')) {
    const std::string rest = token.substr(token.find('-') + 1);
    if (token.starts_with("userid-")) rotator.UserId = engine::ToInt(rest);
    if (token.starts_with("giftbox-")) rotator.GiftBox = AsciiOf(rest);
    if (token.starts_with("hash-")) hashKey = rest;
  }
}

INetwork* AdRotatorConfig::GetNetworkByName(std::string_view name) {
  return name == AdNetworkName && AdService::current ? &*AdService::current : nullptr;
}

std::string AdRotatorConfig::GenerateUniqueId(int length) {
  constexpr std::string_view kLetters = "0123456789abcdefghijklmnopqrstuvwxABCDEFGHIJKLMNOPQRSTUVWXYZ";
  std::string id;
  while (std::ssize(id) < length) id += kLetters[engine::random().rewards.Range(0, int{kLetters.size()})];
  return id;
}

bool AdRotatorConfig::IsInterstitialNetworkActive(std::string_view name) const {
  return Serves(interstitialNetworks, name, &INetwork::IsInterstitialEnabled);
}

bool AdRotatorConfig::IsVideoNetworkActive(std::string_view name) const {
  return Serves(videoNetworks, name, &INetwork::IsVideoEnabled);
}

std::string AdRotatorConfig::getNextBannerNetwork(std::string_view currentNetwork) const {
  return Next(bannerNetworks, currentNetwork, &INetwork::IsBannerEnabled);
}

std::string AdRotatorConfig::getNextInterstitialNetwork(std::string_view currentNetwork) const {
  return Next(interstitialNetworks, currentNetwork, &INetwork::IsInterstitialEnabled);
}

std::string AdRotatorConfig::getNextVideoNetwork(std::string_view currentNetwork) const {
  return Next(videoNetworks, currentNetwork, &INetwork::IsVideoEnabled);
}
