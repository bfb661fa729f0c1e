#pragma once

#include <string_view>

// Tells the log server how far a purchase or an advert came.
struct UserEventHandle {
  enum class IAPEventStep {
    GameStart = 0,
    InitBegin = 1,
    InitEnd = 2,
    InitSuc = 3,
    InitFail = 4,
    BuyStart = 6,
    BuyFailed = 7,
    SDKPurchaseCallback = 8,
    SendItemSuccess = 12,
    Consume = 13,
  };
  enum class AdEventStep {
    Init,
    InitSuc,
    InitFail,
    Arbitrarily,
    BannerLooked,
    InterLooked,
    InterVLooked,
    VideoLooked,
    ArbitrarilyLoaded,
    BannerLoaded,
    InterLoaded,
    InterVLoaded,
    VideoLoaded,
  };

  static void SendPaySDKEvent(IAPEventStep step, std::string_view otherinfo);
  static void SendAdEvent(AdEventStep step, std::string_view otherinfo);
  static void SendUserEventStepData(std::string_view eventname, int step, std::string_view otherinfo);
};
