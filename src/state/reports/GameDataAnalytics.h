#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

namespace engine {
class Json;
}

// Named events for those who balance the game. Nothing is sent before the cloud services have started, and no
// failure reaches the caller. Part of GameData.
class GameDataAnalytics {
 public:
  void LogEventError(std::string_view function, std::string_view detail);
  void LogEventAds(std::string_view event, double value, std::string_view currency);
  void SendFirstOpen();
  void SendLevelComplete(int level);
  void SendSeasonAndGiftShow();
  void SendSeasonAndGiftBuy();
  void SendDiscountPackageBuy();
  void SendGoldenPigBuy();
  void UploadPayEventToCloud(std::string_view storeId);
  void LogEventPay(std::string_view orderId, std::string_view storeId, std::string_view url);
  void CommentEvent(int action, std::string_view star, std::string_view reason);
  void PuzzleEvent(int set);
  void LevelUpEvent();
  void JustEvent(std::string_view event);
  void LogEvent(std::string_view log_id);  // a mark on the player's way
  void CloudCommonEvent(std::string_view event, std::string_view id);
  void IVedioEvent(int close);
  void SendPigAndDiscountBuy();
  void PuzzleCollectEvent(std::string_view id);
  void FreeGiftEvent(std::string_view id);
  void DailyTasksEvent(std::string_view id);
  void TaskEvent(int taskId, int taskLevel);
  void LogEventPiratekingAward(std::string_view awardId);
  void LogEventAllValue(const engine::Json& parameters, bool justPay = false);  // an advert has paid
  void LogEventCloudWithLevel(std::string_view event);
  static std::string PayIdChangeToUSD(std::string_view storeId);  // "4.99"; "0" for what is not sold

  // A moment of the first 30 levels: 0 the cloud has started, 1 a level starts, 2 to 4 its first moves, 5 the
  // guide closes, 6 the player leaves, 7 lives are saved, 8 a level is done, 9 its score is counted, 10 back
  // to the map, 11 a level is lost, 12 play is pressed, 13 to the background, 14 back from there.
  void LevelEvent(int id);

  // Events that wait until the cloud is known to be there.
  template <class T>
  struct CloudParam {
    std::string paramName;
    T value{};
  };
  struct LogEventParam {
    std::string eventName;
    std::vector<CloudParam<std::int64_t>> floatParams{};
    std::vector<CloudParam<std::string>> stringParams{};
    std::vector<CloudParam<double>> doubleParams{};
  };
  std::vector<LogEventParam> eventCache;
  void LogEvent(LogEventParam event);

  // --- Neither the game nor a tool calls these ---
  void SendCacheEvent();
  void SendLevelFial();
  void LogEventCloudWithPay(std::string_view event, std::string_view money, int coins, std::string_view id);
  void SpendGoldEvent(std::string_view amount, std::string_view currency) { EarnGoldEvent(amount, currency); }
  void SendConnectionSuccessEvent(std::string_view country);
  void SendConnectionFailEvent(std::string_view country);
  void EarnGoldEvent(std::string_view amount, std::string_view currency);
};
