#pragma once

#include "engine/Engine.h"

// Decides which adverts are shown, and when.
class MyAdRotator : public Component {
 public:
  static inline Current<MyAdRotator> current;  // none before the first map

  bool IsVideoLoaded() const { return false; }
  void RequestVideo();
  void ShowVideoFast();
  bool IsBannersLoaded() const { return false; }
  void ShowBanner(std::string_view networkName);
  void HideBanner();
  void ShowInterstitialVideo();
  bool IsInterstitialsLoaded() const { return false; }
  bool IsInterstitialVideoLoaded() const { return false; }
  void ShowInterstitials(bool betweenLevels);
  bool IsAppOpenLoaded() const;
  void ShowAppOpen();
  void RemoveAds();
};
