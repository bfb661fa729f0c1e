/*
 * Turns a text of words into settings for the advert rotator, and tells which network comes next
 * for a format. LoadConfiguration starts a delayed step that hands the built-in text to Apply,
 * which stores it, writes values into MyAdRotator::current and fills the network lists. Later
 * queries combine those lists with the network's own answer. MyAdRotator::current has to exist by
 * the time Apply runs.
 */
#include "services/adverts/AdRotatorConfig.h"

#include <algorithm>

#include "core/util/KXUtil.h"
#include "engine/World.h"
#include "engine/base/Codec.h"
#include "engine/base/Json.h"
#include "engine/base/Text.h"
#include "services/adverts/AdService.h"
#include "services/adverts/MyAdRotator.h"

namespace {

using Names = std::vector<std::string>;

std::string BuiltInText() {
  return "userid-" + engine::settings()["adverts"]["user_number"].Text() +
         "  giftbox-p5KrHCEkGERcm1opmf== newversion  refresh5 interval2 bcfg- fcfg-ad-lo vcfg-ad-lo "
         "adservicemediation nosocialevents nosocialkit hash-5be1c0d47a9e43f08c62d3b17e5a9f04 "
         "time-1544001772";
}

bool Lists(const Names& list, std::string_view name) { return std::ranges::count(list, name) > 0; }

// With A, B and C in the list and B disabled, asking after A gives C. Asking after C, or after a
// name that is not listed, gives the empty string.
std::string Next(const Names& list, std::string_view after, bool (*isEnabled)(std::string_view name)) {
  bool passed = after.empty();
  for (const std::string& name : list) {
    if (passed && isEnabled(name)) return name;
    // The mark is set after the test above, so the search starts behind the named network and not
    // at it.
    passed = passed || name == after;
  }
  return {};
}

std::string AsciiOf(std::string_view base64) {
  std::string text = engine::FromBase64(base64).value_or("");
  // The sign is taken as unsigned, because a plain char can be negative and would then never
  // exceed 127.
  std::ranges::replace_if(text, [](unsigned char sign) { return sign > 127; }, '?');
  return text;
}

}  // namespace

void AdRotatorConfig::Created() {
  // A later instance does not replace one that is already current.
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
  // The rotator is told after the first load only, when its settings are already in place.
  if (!std::exchange(isInit, true)) MyAdRotator::current->OnConfigurationLoaded();
}

void AdRotatorConfig::Apply(std::string text) {
  configuration = std::move(text);
  ReadSettings();
  if (AdService::current) AdService::current->SetEnabled(true);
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
    // The search is for a substring, so "interval10" also matches at n = 1. That sets 60 first,
    // and n = 10 then overwrites it with 600; the rising order is what makes the larger number
    // win.
    if (HasProperty("interval" + std::to_string(n))) rotator.interstitialsInterval = n * 60;
  }
}

void AdRotatorConfig::ReadTokens() {
  MyAdRotator& rotator = *MyAdRotator::current;
  for (const std::string& token : engine::Split(configuration, ' ')) {
    // Cuts at the first hyphen only, so later ones stay in the value. Without a hyphen npos + 1
    // wraps to 0 and rest is the whole token, which none of the prefixes below accepts.
    const std::string rest = token.substr(token.find('-') + 1);
    if (token.starts_with("userid-")) rotator.UserId = engine::ToInt(rest);
    if (token.starts_with("giftbox-")) rotator.GiftBox = AsciiOf(rest);
    if (token.starts_with("hash-")) hashKey = rest;
  }
}

INetwork* AdRotatorConfig::GetNetworkByName(std::string_view name) {
  // Null for another name, and also while there is no current AdService.
  return name == AdService::GetName() && AdService::current ? &*AdService::current : nullptr;
}

bool AdRotatorConfig::Says(std::string_view name, Question question) {
  const INetwork* network = GetNetworkByName(name);
  // The pointer names a virtual method of INetwork, so the call reaches the network's own
  // override.
  return network && (network->*question)();
}

bool AdRotatorConfig::IsBannerNetworkEnabled(std::string_view name) {
  return Says(name, &INetwork::IsBannerEnabled);
}

bool AdRotatorConfig::IsInterstitialNetworkEnabled(std::string_view name) {
  return Says(name, &INetwork::IsInterstitialEnabled);
}

bool AdRotatorConfig::IsVideoNetworkEnabled(std::string_view name) {
  return Says(name, &INetwork::IsVideoEnabled);
}

bool AdRotatorConfig::IsInterstitialNetworkActive(std::string_view name) const {
  return Lists(interstitialNetworks, name) && IsInterstitialNetworkEnabled(name);
}

bool AdRotatorConfig::IsVideoNetworkActive(std::string_view name) const {
  return Lists(videoNetworks, name) && IsVideoNetworkEnabled(name);
}

std::string AdRotatorConfig::getNextBannerNetwork(std::string_view currentNetwork) const {
  return Next(bannerNetworks, currentNetwork, IsBannerNetworkEnabled);
}

std::string AdRotatorConfig::getNextInterstitialNetwork(std::string_view currentNetwork) const {
  return Next(interstitialNetworks, currentNetwork, IsInterstitialNetworkEnabled);
}

std::string AdRotatorConfig::getNextVideoNetwork(std::string_view currentNetwork) const {
  return Next(videoNetworks, currentNetwork, IsVideoNetworkEnabled);
}

// --- Neither the game nor a tool calls these ---

bool AdRotatorConfig::IsBannerNetworkActive(std::string_view name) const {
  return Lists(bannerNetworks, name) && IsBannerNetworkEnabled(name);
}

std::string AdRotatorConfig::GenerateUniqueId(int length) { return KXUtil::GenerateUniqueId(length); }
