#pragma once

#include <string_view>

// The name under which the rotator knows the one network that this game has.
inline constexpr std::string_view AdNetworkName = "adservice";

// A network that sells adverts, as the rotator sees it.
class INetwork {
 public:
  virtual void RequestBanner() = 0;  // it is shown when it has loaded
  virtual void Destroy() = 0;        // the game quits
  virtual void DestroyBanner() = 0;
  virtual bool CurIsLowBanner() const = 0;  // it was sold at the lowest price
  virtual bool IsBannerEnabled() const = 0;
  virtual bool IsBannerReady() const = 0;
  virtual bool IsInterstitialEnabled() const = 0;
  virtual bool IsInterstitialReady() const = 0;
  virtual bool IsVideoEnabled() const = 0;
  virtual bool IsVideoReady() const = 0;
  virtual bool IsVideoAllReady() const = 0;
  virtual bool IsInterstitialVideoReady() const = 0;
  virtual bool IsAppOpenEnabled() const = 0;
  virtual bool IsAppOpenReady() const = 0;
  virtual void RequestInterstitial() = 0;
  virtual void RequestVideo() = 0;
  virtual void RequestInterstitialVideo() = 0;
  virtual void RequestAppOpen() = 0;
  virtual void ShowInterstitial() = 0;
  virtual void ShowVideo() = 0;
  virtual void ShowInterstitialVideo() = 0;
  virtual void ShowAppOpen() = 0;

 protected:
  ~INetwork() = default;
};
