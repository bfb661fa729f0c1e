#pragma once

#include <map>
#include <memory>
#include <string>

#include "core/bus/Subscriber.h"
#include "engine/outside/Advertising.h"
#include "engine/outside/Consent.h"
#include "services/adverts/INetwork.h"

// The game's side of the advertising service: it asks for consent, starts the service, and keeps one advert
// of each format ready. One that does not load is asked for again at a lower price, three tiers in all.
class AdService : public Subscriber<>, public INetwork {
 public:
  static inline Current<AdService> current;  // none before the first map with adverts

  AdService();

  bool isEnabled = true;
  bool isInit = false;

  static std::string_view GetName() { return AdNetworkName; }
  void SetEnabled(bool enabled) { isEnabled = enabled; }
  static bool IsAllowed();  // there is a service, and the player has not refused it

  // --- Consent and the start: AdService.cpp ---
  void ConsentUpdate();
  void ResetGDPR();  // takes the consent back, and asks again
  bool AsksForConsent() const { return _asking != nullptr; }
  bool IsGDPRObtained() const { return _consentStatus == engine::ConsentStatus::Obtained; }
  void ManualRetryInitialization();
  void SetMusic(bool isOn);
  void EventProcess(std::string_view cmd, const Value& p) override;

  // --- The formats: AdServiceFormats.cpp ---
  int BannerSucceedTime = 0;  // the failures that came before the banner that is held

  void RequestBanner() override;
  void BannerClearAndQuest();
  void ShowBanner();
  void HideBanner();
  void DestroyBanner() override;
  bool CurIsLowBanner() const override;
  void GM_SetBannerSucceedTime() { BannerSucceedTime = 2; }
  bool IsBannerEnabled() const override { return isEnabled; }
  bool IsBannerReady() const override { return bannerView.loaded; }

  void RequestInterstitial() override;
  void ShowInterstitial() override;
  bool IsInterstitialEnabled() const override { return isEnabled; }
  bool IsInterstitialReady() const override { return interstitial.loaded; }

  void RequestVideo() override;
  void ShowVideo() override;
  bool IsVideoEnabled() const override { return isEnabled; }
  bool IsVideoReady() const override { return Video1RewardedAd.loaded; }
  bool IsVideoAllReady() const override { return IsVideoReady(); }

  void RequestInterstitialVideo() override;
  void ShowInterstitialVideo() override;
  bool IsInterstitialVideoReady() const override { return rewardedInterstitialAd.loaded; }

  // No advert greets a player who comes back to the game.
  void RequestAppOpen() override {}
  void ShowAppOpen() override {}
  bool IsAppOpenEnabled() const override { return isEnabled; }
  bool IsAppOpenReady() const override { return false; }

  void Destroy() override {}

 protected:
  void Started() override;
  void Destroyed() override;

 private:
  // The advert of one format that loads, or waits to be shown.
  struct Slot {
    engine::AdFormat format;
    std::string_view name;   // in the log
    std::string_view units;  // in the settings
    std::unique_ptr<engine::Advert> advert{};
    int number = 0;  // of the request
    bool loaded = false;
    int failures = 0;  // in a row; they choose the tier

    void Drop();
  };
  // It is kept until it has closed, whatever is requested meanwhile.
  struct Shown {
    std::unique_ptr<engine::Advert> advert;
    bool hasRewarded = false;
  };

  Steps AskForConsent();
  Steps OnConsentInfoUpdated(engine::Reply update);
  void FollowConsent();
  void MediationGDPR();
  Steps InitializeAdsAsync(bool isRetry);
  void HandleInitializationResult(const engine::Reply& status);
  void HandleInitializationFailure();
  Steps RetryInitialization(double delay);
  void SetMusicInitialState();
  Steps InitPostAdLoading();

  bool MayLoad(const Slot& slot) const;
  void Load(Slot& slot);
  void Show(Slot& slot);
  void Hear(Slot& slot, int number, const engine::AdEvent& event);
  void Loaded(Slot& slot);
  void Failed(Slot& slot);
  void Rewarded(Slot& slot);
  void Paid(const Slot& slot, const engine::Advert& advert, const engine::AdEvent& event);
  static void CountRevenue(const Slot& slot, const engine::AdEvent& event, std::string_view network = {});
  void DropAll();

  Slot bannerView{engine::AdFormat::Banner, "Banner view", "banner"};
  Slot interstitial{engine::AdFormat::FullScreen, "Interstitial ad", "interstitial"};
  Slot Video1RewardedAd{engine::AdFormat::Rewarded, "Rewarded ad", "video"};
  Slot rewardedInterstitialAd{engine::AdFormat::RewardedFullScreen, "Rewarded interstitial ad",
                              "video_interstitial"};
  std::map<int, Shown> _shown;  // by the number of its request
  int _requests = 0;

  engine::ConsentStatus _consentStatus = engine::ConsentStatus::Unknown;
  Running _asking;
  bool _holdsOverlay = false;  // the wait overlay is ours, and not that of a purchase
  int _retryCount = 0;
  bool _isManualInitialized = false;  // the start is under way, or has succeeded

 public:
  // --- Neither the game nor a tool calls these ---
  void ConsentUpdateNext();  // half a second from now
  void OnNetworkReconnected();
  void HandleRewardedAdClosed2();
  void HandleRewardedAdFailedToLoad();
  void HandleUserEarnedReward2();
  // For a kit that reports through separate callbacks, and not through the events of its adverts.
  void HandleAdBannerPaidEvent(const engine::AdEvent& event) { CountRevenue(bannerView, event); }
  void HandleAdInterstitialPaidEvent(const engine::AdEvent& event) { CountRevenue(interstitial, event); }
  void HandleAdPaidEvent(const engine::AdEvent& event) { CountRevenue(Video1RewardedAd, event); }
};
