#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "core/bus/Subscriber.h"
#include "services/adverts/INetwork.h"

// Decides which adverts are shown, and when, and hands out what a video was watched for. It serves from 0.6 s
// after it was made.
class MyAdRotator : public Subscriber<> {
 public:
  static inline Current<MyAdRotator> current;  // none before the first map with adverts

  MyAdRotator();

  bool adsRemoved = false;     // by a purchase in this run; videos stay
  bool AggresiveMode = false;  // interstitials keep no distance
  bool IsReady = false;
  std::string CurrentNetwork;  // whose banner is shown
  std::string GiftBox;
  int UserId = 0;
  int RefreshInterval = 40;  // 0: no other network is asked for a banner that failed
  int interstitialsInterval = 120;
  int delayToFirstInterstitial = 0;
  int reloadConfigSeconds = 1800;
  std::function<void()> OnLoaded;  // once, when it begins to serve; may be none

  // --- What is ready, and asking for more: MyAdRotator.cpp ---
  bool IsBannersLoaded() const;
  bool IsInterstitialsLoaded() const;
  bool IsVideoLoaded() const;
  bool IsVideoAllLoaded() const;
  bool IsInterstitialVideoLoaded() const;
  bool IsAppOpenLoaded() const;
  void RequestVideo();
  void RequestInterstitials();
  void RequestInterstitialVideo();

  // --- Adverts that nobody asked for ---
  static bool HasAnyToRemove();  // a purchase would spare the player some; there were any in this run
  void ShowBanner(std::string_view networkName);
  void HideBanner();
  void DestroyBanners(std::string_view exception = {});
  bool CanShowInterstitials() const;
  void ShowInterstitials(bool noDelay);
  void ShowInterstitialVideo();
  void ShowAppOpen();
  void RemoveAds();

  // --- From the networks and the configuration ---
  void OnAdEvent(std::string_view strMessage);  // a network's name, and what has happened: "-video-no"
  void OnConfigurationLoaded();
  void OnInterstitialShown();
  void EventProcess(std::string_view cmd, const Value& p) override;

  // --- Videos for a reward: MyAdRotatorVideos.cpp ---
  bool IsVideoPlaying = false;
  bool VideoAdWatched = false;

  bool ShowVideoFast();  // for what GameData::VideoRequestType names; false: none plays
  void ShowVideo() { ShowVideoFast(); }
  void OnRewardedVideoClosed(std::string_view network);
  void OnVideoReward();

  // --- After a change of scene: MyAdRotatorScenes.cpp ---
  enum class MemoryClass { Low, Mid, High };
  MemoryClass deviceMemoryClass = MemoryClass::Mid;
  std::int64_t peakMemoryUsage = 0;
  bool memoryPressureDetected = false;
  double lastCleanupTime = 0;

  Steps ManageMemoryIfNeeded(std::int64_t usedBytes);

 protected:
  void Created() override;
  void Quitting() override { ShutDown(); }

 private:
  static void LoadConfiguration();
  static bool IsInterstitialsNetworkLoaded(std::string_view networkName);
  static bool IsVideoNetworkLoaded(std::string_view networkName);
  bool AnyNetwork(bool (INetwork::*question)() const) const;
  void RequestVideoByNetwork(std::string_view name, bool all);
  void RequestInterstitialByNetwork(std::string_view name);
  void RequestInterstitialVideoByNetwork(std::string_view name);
  void OnBannerLoaded(std::string_view network) { CurrentNetwork = network; }
  void OnBannerFailed(std::string_view network);
  void OnInterstitialsFailed(std::string_view network);
  void OnVideoFailed(std::string_view network);
  void OnIVideoFailed(std::string_view network) { RequestInterstitialVideoByNetwork(network); }
  bool ShowInterstitalByName(std::string_view name);
  bool HasIntervalPassed() const;
  bool SparesPlayer() const;
  void ShutDown();

  bool ShowVideoByName(std::string networkName);
  Steps WatchReturn();

  void DetermineDeviceMemoryClass();
  std::int64_t GetDynamicMemoryThreshold() const;  // bytes
  bool ShouldRequestBanner() const;
  bool ShouldPreloadVideoAds() const;
  bool ShouldRequestInterstitialAds() const;
  bool ShouldRequestInterstitialVideoAds() const;
  Steps SceneLoadHandler();
  Steps ParallelAdInitialization();
  Steps InitializeBannerAds();
  Steps InitializeVideoAds();
  void InitializeInterstitialAds();
  void InitializeInterstitialVideoAds();
  Steps SafeMemoryCleanup();

  std::vector<std::string> networkList{std::string(AdNetworkName)};
  double lastInterstitialShown = 0;  // 0: never
  bool _hasUnasked = false;          // adverts that nobody asked for, at some time in this run

 public:
  // --- Neither the game nor a tool calls these ---
  bool CurIsLowBanner() const;  // the banner was sold at the lowest price, and is worth replacing
  Steps RefreshBanners();       // one turn: a banner, and the time that it stays
  void RequestAppOpen();
  void RequestVideoAll();  // also while some are loaded, where a network holds several
  void ShowFirstBanner();
  void TestShowVideo() { ShowVideo(); }  // for a button that tries a network
};
