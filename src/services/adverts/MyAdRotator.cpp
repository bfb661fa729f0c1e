#include "services/adverts/MyAdRotator.h"

#include <algorithm>

#include "engine/World.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "services/adverts/AdRotatorConfig.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

AdRotatorConfig& Config() { return *AdRotatorConfig::current; }
INetwork* Network(std::string_view name) { return AdRotatorConfig::GetNetworkByName(name); }
INetwork* FirstVideoNetwork() { return Network(Config().getNextVideoNetwork("")); }

}  // namespace

MyAdRotator::MyAdRotator()
    : Subscriber({EventNameConfig::EVENT_ADS_SHOW_INTERSTITIALS}, Hears::SinceCreated) {}

void MyAdRotator::Created() {
  if (current) {
    UnRegistEventHandle();
    return Object().Destroy();
  }
  current = this;
  Object().SetName("BrenvickAdRotator");
  Object().KeepAcrossScenes();
  DetermineDeviceMemoryClass();
  engine::scenes().onLoaded.push_back([](const std::string&) {
    if (current) current->Start(current->SceneLoadHandler());
  });
  After(0.1, [this] {
    LoadConfiguration();
    Every(reloadConfigSeconds, LoadConfiguration);
  });
}

void MyAdRotator::LoadConfiguration() { Config().LoadConfiguration(); }

void MyAdRotator::OnConfigurationLoaded() {
  if (!IsReady) {
    lastInterstitialShown = engine::clock().Now() + delayToFirstInterstitial - interstitialsInterval;
    if (OnLoaded) OnLoaded();
  }
  RequestVideo();
  RequestInterstitials();
  IsReady = true;
}

void MyAdRotator::ShutDown() {
  for (const std::string& name : networkList) {
    if (INetwork* network = Network(name)) network->Destroy();
  }
}

void MyAdRotator::EventProcess(std::string_view, const Value&) { ShowInterstitials(true); }

// --- What is ready ---

bool MyAdRotator::AnyNetwork(AdRotatorConfig::Question question) const {
  return std::ranges::any_of(networkList,
                             [=](const std::string& name) { return AdRotatorConfig::Says(name, question); });
}

bool MyAdRotator::IsInterstitialsNetworkLoaded(std::string_view networkName) {
  return AdRotatorConfig::Says(networkName, &INetwork::IsInterstitialReady);
}

bool MyAdRotator::IsVideoNetworkLoaded(std::string_view networkName) {
  return AdRotatorConfig::Says(networkName, &INetwork::IsVideoReady);
}

bool MyAdRotator::IsBannersLoaded() const { return !adsRemoved && AnyNetwork(&INetwork::IsBannerReady); }

bool MyAdRotator::IsInterstitialsLoaded() const {
  return !adsRemoved && std::ranges::any_of(networkList, [](const std::string& name) {
    return Config().IsInterstitialNetworkActive(name) && IsInterstitialsNetworkLoaded(name);
  });
}

bool MyAdRotator::IsVideoLoaded() const {
  return std::ranges::any_of(networkList, [](const std::string& name) {
    return Config().IsVideoNetworkActive(name) && IsVideoNetworkLoaded(name);
  });
}

bool MyAdRotator::IsVideoAllLoaded() const {
  return IsVideoLoaded() && AnyNetwork(&INetwork::IsVideoAllReady);
}
bool MyAdRotator::IsInterstitialVideoLoaded() const {
  return AnyNetwork(&INetwork::IsInterstitialVideoReady);
}
bool MyAdRotator::IsAppOpenLoaded() const { return AnyNetwork(&INetwork::IsAppOpenReady); }

// One that was shown leaves a gap until the next is ready.
bool MyAdRotator::HasAnyToRemove() {
  const Ref<MyAdRotator> adverts = current;
  if (!adverts || adverts->SparesPlayer()) return false;
  adverts->_hasUnasked = adverts->_hasUnasked || adverts->IsBannersLoaded() ||
                         adverts->IsInterstitialsLoaded() || adverts->IsInterstitialVideoLoaded() ||
                         adverts->IsAppOpenLoaded();
  return adverts->_hasUnasked;
}

// --- Asking for more ---

bool MyAdRotator::SparesPlayer() const { return adsRemoved || GameData::instance()->firstPay != 0; }

void MyAdRotator::RequestVideo() { RequestVideoByNetwork(Config().getNextVideoNetwork(""), false); }

void MyAdRotator::RequestVideoByNetwork(std::string_view name, bool all) {
  INetwork* network = Network(name);
  if (network && !(all ? network->IsVideoAllReady() : network->IsVideoReady())) network->RequestVideo();
}

void MyAdRotator::RequestInterstitials() {
  if (!SparesPlayer()) RequestInterstitialByNetwork(Config().getNextInterstitialNetwork(""));
}

void MyAdRotator::RequestInterstitialByNetwork(std::string_view name) {
  INetwork* network = Network(name);
  if (network && !network->IsInterstitialReady()) network->RequestInterstitial();
}

void MyAdRotator::RequestInterstitialVideo() {
  RequestInterstitialVideoByNetwork(Config().getNextVideoNetwork(""));
}

void MyAdRotator::RequestInterstitialVideoByNetwork(std::string_view name) {
  INetwork* network = Network(name);
  if (network && network->IsVideoEnabled() && !network->IsInterstitialVideoReady())
    network->RequestInterstitialVideo();
}

void MyAdRotator::OnAdEvent(std::string_view strMessage) {
  if (!strMessage.starts_with(AdNetworkName)) return;
  const std::string_view network = AdNetworkName, what = strMessage.substr(network.size());
  if (what == "-yes") OnBannerLoaded(network);
  if (what == "-no") OnBannerFailed(network);
  if (what == "-interstitial-no") OnInterstitialsFailed(network);
  if (what == "-video-no") OnVideoFailed(network);
  if (what == "-ivideo-no") OnIVideoFailed(network);
}

// What fails is asked of the next network, if there is one.
void MyAdRotator::OnInterstitialsFailed(std::string_view network) {
  RequestInterstitialByNetwork(Config().getNextInterstitialNetwork(network));
}

void MyAdRotator::OnVideoFailed(std::string_view network) {
  RequestVideoByNetwork(Config().getNextVideoNetwork(network), false);
}

// --- Banners ---

void MyAdRotator::ShowBanner(std::string_view networkName) {
  if (adsRemoved) return;
  CurrentNetwork.clear();
  if (INetwork* network = Network(networkName)) network->RequestBanner();
}

void MyAdRotator::OnBannerFailed(std::string_view network) {
  if (RefreshInterval != 0) ShowBanner(Config().getNextBannerNetwork(network));
}

void MyAdRotator::HideBanner() {
  if (!adsRemoved) EventSystem::PushDelayEvent(EventNameConfig::EVENT_ADSERVICE_BANNER_HIDE);
}

void MyAdRotator::DestroyBanners(std::string_view exception) {
  for (const std::string& name : networkList) {
    if (INetwork* network = Network(name); network && name != exception) network->DestroyBanner();
  }
}

void MyAdRotator::RemoveAds() {
  adsRemoved = true;
  DestroyBanners();
}

// --- Between levels ---

bool MyAdRotator::HasIntervalPassed() const {
  return lastInterstitialShown == 0 || engine::clock().Now() - lastInterstitialShown > interstitialsInterval;
}

bool MyAdRotator::CanShowInterstitials() const {
  return AggresiveMode || (!adsRemoved && HasIntervalPassed());
}

void MyAdRotator::ShowInterstitials(bool noDelay) {
  GameData& player = *GameData::instance();
  const Configure& settings = *Configure::instance();
  player.SetAdScoreZero();
  const int from = settings.s5_ab_show_banner == 1 ? 6 : settings.ads_level;
  if (player.openedLevel < from || SparesPlayer() || !(noDelay || CanShowInterstitials())) return;
  if (ShowInterstitalByName(Config().getNextInterstitialNetwork(""))) OnInterstitialShown();
}

void MyAdRotator::OnInterstitialShown() { lastInterstitialShown = engine::clock().Now(); }

bool MyAdRotator::ShowInterstitalByName(std::string_view name) {
  if (!IsInterstitialsNetworkLoaded(name) || !AdRotatorConfig::IsInterstitialNetworkEnabled(name))
    return false;
  Network(name)->ShowInterstitial();
  return true;
}

void MyAdRotator::ShowInterstitialVideo() {
  INetwork* network = FirstVideoNetwork();
  if (network && network->IsInterstitialVideoReady() && !SparesPlayer()) network->ShowInterstitialVideo();
}

void MyAdRotator::ShowAppOpen() {
  INetwork* network = FirstVideoNetwork();
  if (network && network->IsAppOpenReady()) network->ShowAppOpen();
}

// --- Neither the game nor a tool calls these ---

bool MyAdRotator::CurIsLowBanner() const {
  return ShouldRequestBanner() && AnyNetwork(&INetwork::CurIsLowBanner);
}

Steps MyAdRotator::RefreshBanners() {
  if (SparesPlayer()) co_return;
  co_await Until([this] { return IsReady; });
  if (RefreshInterval >= 1) ShowFirstBanner();
  co_await Seconds(std::max(RefreshInterval, 1));
}

void MyAdRotator::RequestAppOpen() {
  INetwork* network = FirstVideoNetwork();
  if (network && network->IsAppOpenEnabled() && !network->IsAppOpenReady()) network->RequestAppOpen();
}

void MyAdRotator::RequestVideoAll() { RequestVideoByNetwork(Config().getNextVideoNetwork(""), true); }

void MyAdRotator::ShowFirstBanner() { ShowBanner(Config().getNextBannerNetwork("")); }
