#include <malloc.h>

#include <algorithm>

#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/device/Device.h"
#include "engine/files/Assets.h"
#include "engine/scene/Clock.h"
#include "services/adverts/MyAdRotator.h"
#include "state/config/Configure.h"

namespace {

// How much a device is asked to hold.
struct Budget {
  const char* name;
  double bannerWait;  // seconds
  int videoRequests;
  std::int64_t mostMegabytes;
};
constexpr Budget kBudgets[] = {{"Low", 3, 1, 200}, {"Mid", 5, 1, 300}, {"High", 5, 3, 500}};

const Budget& BudgetOf(MyAdRotator::MemoryClass kind) { return kBudgets[static_cast<int>(kind)]; }

}  // namespace

void MyAdRotator::DetermineDeviceMemoryClass() {
  const int size = engine::device().memoryMegabytes;
  deviceMemoryClass = size < 2000 ? MemoryClass::Low : size < 4000 ? MemoryClass::Mid : MemoryClass::High;
  engine::Log::Debug("[Memory] Device Class: {0} ({1}MB RAM)", BudgetOf(deviceMemoryClass).name, size);
}

// --- What is topped up ---

bool MyAdRotator::ShouldRequestBanner() const {
  return !SparesPlayer() && Configure::instance()->s5_ab_banner_quest == 1;
}

bool MyAdRotator::ShouldPreloadVideoAds() const { return !adsRemoved && !IsVideoAllLoaded(); }

bool MyAdRotator::ShouldRequestInterstitialAds() const {
  return !SparesPlayer() && Configure::instance()->IsShowIVedio();
}

bool MyAdRotator::ShouldRequestInterstitialVideoAds() const {
  return !SparesPlayer() && Configure::instance()->CanShowIVedio();
}

// Nothing begins in the frames in which the new scene is first shown.
Steps MyAdRotator::SceneLoadHandler() {
  co_await Seconds(0.5);
  co_await ParallelAdInitialization();
  co_await Seconds(2);
  co_await ManageMemoryIfNeeded(engine::Device::UsedMemory());
}

Steps MyAdRotator::ParallelAdInitialization() {
  const Running banner = Start(InitializeBannerAds());
  const Running videos = Start(InitializeVideoAds());
  InitializeInterstitialAds();
  InitializeInterstitialVideoAds();
  co_await banner;
  if (deviceMemoryClass != MemoryClass::Low) co_await videos;
}

Steps MyAdRotator::InitializeBannerAds() {
  if (!ShouldRequestBanner()) co_return;
  const double end = engine::clock().Unscaled() + BudgetOf(deviceMemoryClass).bannerWait;
  DestroyBanners();
  ShowBanner(AdNetworkName);
  co_await Until([this, end] { return IsBannersLoaded() || engine::clock().Unscaled() >= end; });
}

Steps MyAdRotator::InitializeVideoAds() {
  for (int i = 0; i < BudgetOf(deviceMemoryClass).videoRequests && ShouldPreloadVideoAds(); ++i) {
    RequestVideo();
    co_await Seconds(1);
  }
}

void MyAdRotator::InitializeInterstitialAds() {
  if (deviceMemoryClass == MemoryClass::High && ShouldRequestInterstitialAds()) RequestInterstitials();
}

void MyAdRotator::InitializeInterstitialVideoAds() {
  if (deviceMemoryClass == MemoryClass::High && ShouldRequestInterstitialVideoAds())
    RequestInterstitialVideo();
}

// --- Memory ---

std::int64_t MyAdRotator::GetDynamicMemoryThreshold() const {
  return BudgetOf(deviceMemoryClass).mostMegabytes << 20;
}

// A small device does not wait until it has reached its limit.
Steps MyAdRotator::ManageMemoryIfNeeded(std::int64_t usedBytes) {
  peakMemoryUsage = std::max(peakMemoryUsage, usedBytes);
  const std::int64_t limit = GetDynamicMemoryThreshold();
  if (usedBytes <= (deviceMemoryClass == MemoryClass::Low ? limit * 4 / 5 : limit)) co_return;
  memoryPressureDetected = true;
  co_await SafeMemoryCleanup();
}

// It can stall the game, so once a minute at most.
Steps MyAdRotator::SafeMemoryCleanup() {
  if (engine::clock().Now() - lastCleanupTime < 60) co_return;
  lastCleanupTime = engine::clock().Now();
  co_await EndOfFrame();
  engine::assets().ForgetCached();
  co_await EndOfFrame();
  malloc_trim(0);
}
