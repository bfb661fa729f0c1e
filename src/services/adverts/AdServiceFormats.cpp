/*
 * Loads, shows and accounts for adverts in four formats. Each format has a slot with at most one
 * advert, which loads or waits; showing a full-screen one moves it into _shown under its request
 * number, so the slot can be filled again while it plays. The advert's events come back through
 * Hear, which uses that number to tell a shown advert from one in its slot. Load failures are
 * counted per slot and pick the ad unit of the next request. Results go on to the rotator,
 * GameData and Configure.
 */
#include <algorithm>

#include "engine/World.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "services/adverts/AdService.h"
#include "services/adverts/MyAdRotator.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::AdEvent;
using engine::AdFormat;
using engine::Log;
using Step = UserEventHandle::AdEventStep;

namespace {

constexpr int kFloorTier = 2;  // below the mediation and the middle tier

void Report(Step step) { GameData::instance()->CheckSendAdEvent(step); }

void TellRotator(std::string_view suffix) {
  if (MyAdRotator::current) MyAdRotator::current->OnAdEvent(std::string(AdNetworkName) += suffix);
}

void EndVideo() {
  if (MyAdRotator::current) MyAdRotator::current->OnRewardedVideoClosed(AdNetworkName);
}

}  // namespace

// --- Banners ---

void AdService::RequestBanner() {
  if (isEnabled && MayLoad(bannerView)) Load(bannerView);
}

void AdService::BannerClearAndQuest() {
  // Has to come first, because MayLoad refuses a slot that still holds an advert.
  bannerView.Drop();
  RequestBanner();
}

void AdService::ShowBanner() {
  if (!bannerView.loaded) return;
  bannerView.advert->Show();
  Report(Step::BannerLooked);
}

void AdService::HideBanner() {
  if (bannerView.loaded) bannerView.advert->Hide();
}

void AdService::DestroyBanner() {
  bannerView.Drop();
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_FROM_ADSERVICE_BAR_HIDE);
}

bool AdService::CurIsLowBanner() const {
  // A banner counts as low when at least two failures came before it, and only while firstPay is
  // 0.
  return bannerView.loaded && GameData::instance()->firstPay == 0 && BannerSucceedTime >= kFloorTier;
}

// --- Adverts that fill the screen ---

void AdService::RequestInterstitial() {
  // The rotator hears a no only from a service that has started but is disabled; before the start
  // the request simply ends in MayLoad.
  if (isInit && !isEnabled) return TellRotator("-interstitial-no");
  if (MayLoad(interstitial)) Load(interstitial);
}

void AdService::RequestVideo() {
  if (isInit && !isEnabled) return TellRotator("-video-no");
  if (MayLoad(Video1RewardedAd)) Load(Video1RewardedAd);
}

void AdService::RequestInterstitialVideo() {
  if (MayLoad(rewardedInterstitialAd)) Load(rewardedInterstitialAd);
}

void AdService::ShowInterstitial() {
  if (!interstitial.loaded) return;
  Show(interstitial);
  Configure::instance()->AddIVedioTimes();
}

void AdService::ShowInterstitialVideo() {
  if (!rewardedInterstitialAd.loaded) return;
  Show(rewardedInterstitialAd);
  Configure::instance()->AddIVedioTimes();
}

// One that has expired makes room for a new one.
void AdService::ShowVideo() {
  if (Video1RewardedAd.loaded && Video1RewardedAd.advert->CanShow()) return Show(Video1RewardedAd);
  Log::Error("Rewarded ad is not ready yet.{}", Video1RewardedAd.loaded ? 1 : 2);
  if (Video1RewardedAd.loaded) Video1RewardedAd.Drop();
  // Nothing was shown and no closing event will come, so the rotator is told of the end here.
  EndVideo();
}

// --- The life of an advert ---

void AdService::Slot::Drop() {
  // The count of failures stays, so the next load still picks its tier by it.
  advert.reset();
  loaded = false;
}

void AdService::DropAll() {
  for (Slot* slot : {&bannerView, &interstitial, &Video1RewardedAd, &rewardedInterstitialAd}) slot->Drop();
}

// An advert in the slot may still be loading, so this also prevents a second request for the same
// format.
bool AdService::MayLoad(const Slot& slot) const { return isInit && IsAllowed() && !slot.advert; }

void AdService::Load(Slot& slot) {
  engine::AdRequest request{
      .format = slot.format,
      .unit = engine::settings()["adverts"]["units"][slot.units][std::min(slot.failures, kFloorTier)].Text()};
  if (slot.format == AdFormat::Banner && Configure::instance()->s5_ab_open_banner == 1)
    request.extras = {{"collapsible", "bottom"}};
  // The callback keeps its own copy of the number, because slot.number moves on with the next
  // request while an older advert may still be on the screen.
  slot.number = ++_requests;
  slot.advert = engine::services().advertising->Load(
      std::move(request),
      [this, &slot, number = slot.number](const AdEvent& event) { Hear(slot, number, event); });
}

void AdService::Show(Slot& slot) {
  // Ownership moves before Show is called, so events of the showing find the advert in _shown.
  Shown& shown = _shown[slot.number] = {std::move(slot.advert)};
  slot.Drop();
  shown.advert->Show();
}

void AdService::Hear(Slot& slot, int number, const AdEvent& event) {
  const auto shown = _shown.find(number);
  const bool isShown = shown != _shown.end();
  const bool isVideo = slot.format == AdFormat::Rewarded;
  switch (event.what) {
    case AdEvent::What::Loaded:
      return Loaded(slot);
    case AdEvent::What::Failed:
      Log::Debug("{} failed to {} with error : {}", slot.name,
                 isShown ? "open full screen content" : "load an ad", event.error);
      // A failure to open ends the shown advert and leaves the slot alone, which may hold the next
      // one by now. A failure to load empties the slot, without which Failed could not request
      // again.
      isShown ? void(_shown.erase(shown)) : slot.Drop();
      // A rewarded interstitial that fails to open is not counted as a failure.
      if (!isShown || slot.format != AdFormat::RewardedFullScreen) Failed(slot);
      // Only a video that failed to open ends here; after a failed load the lower tiers are still
      // to be tried.
      if (isShown && isVideo) EndVideo();
      return;
    case AdEvent::What::Opened:
      if (isVideo) slot.failures = 0;
      return Log::Debug("{} full screen content opened.", slot.name);
    case AdEvent::What::Shown:
      return Log::Debug("{} recorded an impression.", slot.name);
    case AdEvent::What::Clicked:
      return Log::Debug("{} was clicked.", slot.name);
    case AdEvent::What::Paid:
      // A banner is paid for while it sits in its slot, a full-screen advert normally after it has
      // moved to _shown.
      return Paid(slot, isShown ? *shown->second.advert : *slot.advert, event);
    case AdEvent::What::Rewarded:
      Log::Debug("{} granted a reward: {} {}", slot.name, event.amount, event.reward);
      // The flag lets each shown advert grant its reward once, even if the event is repeated.
      if (isShown && !std::exchange(shown->second.hasRewarded, true)) Rewarded(slot);
      return;
    case AdEvent::What::Closed:
      Log::Debug("{} full screen content closed.", slot.name);
      _shown.erase(number);
      if (isVideo) EndVideo();
      return;
  }
}

void AdService::Loaded(Slot& slot) {
  // The count starts afresh for the next request, but the banner still needs the old value below.
  const int failures = std::exchange(slot.failures, 0);
  slot.loaded = true;
  if (slot.format == AdFormat::FullScreen) {
    if (!slot.advert->CanShow()) slot.Drop();
    return Report(Step::InterLoaded);
  }
  if (slot.format == AdFormat::Rewarded) return Report(Step::VideoLoaded);
  if (slot.format == AdFormat::RewardedFullScreen) return Report(Step::InterVLoaded);

  Report(Step::BannerLoaded);
  BannerSucceedTime = failures;
  TellRotator("-yes");
  // While adverts are to be hidden, the banner is kept loaded but out of sight, and no event
  // announces its bar.
  if (GameData::instance()->AdServiceIsHide()) return HideBanner();
  ShowBanner();
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_FROM_ADSERVICE_BAR_SHOW);
}

// When the floor tier has failed too, nothing is tried until somebody asks.
void AdService::Failed(Slot& slot) {
  // The first failure leads to tier 1 and the second to tier 2; the third makes the count 3 and
  // stops. As the count stays, a later request begins at the floor tier until a load succeeds.
  if (++slot.failures > kFloorTier) return;
  if (slot.format == AdFormat::Banner) RequestBanner();
  // The two interstitial formats do not ask again by themselves; the rotator gets a no instead.
  if (slot.format == AdFormat::FullScreen) TellRotator("-interstitial-no");
  if (slot.format == AdFormat::Rewarded) RequestVideo();
  if (slot.format == AdFormat::RewardedFullScreen) TellRotator("-ivideo-no");
}

void AdService::Rewarded(Slot& slot) {
  const bool wasAskedFor = slot.format == AdFormat::Rewarded;
  // Set before the rotator hears of the reward, so that the type is already right when it is
  // handled.
  if (!wasAskedFor) GameData::instance()->VideoRequestType = "ShowIVedio";
  if (MyAdRotator::current) MyAdRotator::current->OnVideoReward();
  Report(wasAskedFor ? Step::VideoLooked : Step::InterVLooked);
}

void AdService::Paid(const Slot& slot, const engine::Advert& advert, const AdEvent& event) {
  Log::Debug("{} paid {} {}.", slot.name, event.micros, event.currency);
  CountRevenue(slot, event, advert.Network());
  if (slot.format == AdFormat::FullScreen) Report(Step::InterLooked);
}

void AdService::CountRevenue(const Slot& slot, const AdEvent& event, std::string_view network) {
  constexpr const char* kPrecisions[] = {"Unknown", "Estimated", "PublisherProvided", "Precise"};
  GameData& player = *GameData::instance();
  Configure& settings = *Configure::instance();
  const auto micros = static_cast<double>(event.micros);
  player.LogEventAllValue(
      engine::Json::Object({{"value", micros / 1e6},
                            {"currency", event.currency},
                            {"precisionType", kPrecisions[static_cast<int>(event.precision)]},
                            {"adNetwork", network},
                            {"Level", player.GetOpenLevelStr()}}));
  // The total takes whole units of the currency and the level counters take micros: 2500000 micros
  // are added here as 2.5 and below as 2500000.
  settings.AddAdRevenue(micros / 1e6, event.currency);
  if (slot.format == AdFormat::Banner) return settings.AddLevelAdRevenue_Bar(micros);
  if (slot.format == AdFormat::Rewarded) return settings.AddLevelAdRevenue_Video(micros);
  // Both interstitial formats end up here.
  settings.AddLevelAdRevenue_Inter(micros);
}

// --- Neither the game nor a tool calls these ---

void AdService::HandleRewardedAdClosed2() { EndVideo(); }

void AdService::HandleRewardedAdFailedToLoad() {
  Video1RewardedAd.Drop();
  // Handled like a failed load: the count rises, and the next lower tier is requested if one is
  // left.
  Failed(Video1RewardedAd);
}

void AdService::HandleUserEarnedReward2() {
  if (MyAdRotator::current) MyAdRotator::current->OnVideoReward();
}
