#include "state/save/GameData.h"

void GameDataAnalytics::LogEventError(std::string_view, std::string_view) {}
void GameDataAnalytics::LogEventAds(std::string_view, double, std::string_view) {}
void GameDataAnalytics::LogEvent(std::string_view) {}
void GameDataAnalytics::SendFirstOpen() {}
void GameDataAnalytics::SendLevelComplete(int) {}
void GameDataAnalytics::SendSeasonAndGiftShow() {}
void GameDataAnalytics::SendSeasonAndGiftBuy() {}
void GameDataAnalytics::SendDiscountPackageBuy() {}
void GameDataAnalytics::SendGoldenPigBuy() {}
void GameDataAnalytics::UploadPayEventToCloud(std::string_view) {}
void GameDataAnalytics::LogEventPay(std::string_view, std::string_view, std::string_view) {}
void GameDataAnalytics::CommentEvent(int, std::string_view, std::string_view) {}
void GameDataAnalytics::PuzzleEvent(int) {}
void GameDataAnalytics::LevelUpEvent() {}
void GameDataAnalytics::JustEvent(std::string_view) {}
void GameDataAnalytics::CloudCommonEvent(std::string_view, std::string_view) {}
void GameDataAnalytics::IVedioEvent(int) {}
void GameDataAnalytics::LevelEvent(int) {}
