#include "state/reports/UserData.h"
#include "state/save/GameData.h"

// The copy of the save in the cloud.
void GameDataCloudCopy::SaveGameDataToCloud(std::string_view, int) {}
void GameDataCloudCopy::SaveGameDataToCloud(std::string_view, std::string_view) {}
std::string GameDataCloudCopy::GameInfoDataString() { return {}; }

// Reports to the log server.
void GameDataReports::SendUserLoginData(bool) {}
void GameDataReports::SendUserLoginDataToWeb(UserLoginData&) {}
void GameDataReports::SendUserEndDataToWeb(UserEndData&) {}
void GameDataReports::SendLevelEndData() {}
void GameDataReports::SendUserQuitLevelToWeb() {}
void GameDataReports::SendUserAdData(int) {}
void GameDataReports::StartSendUserDataToWebCo(std::shared_ptr<UserData>) {}
void GameDataReports::SendConsume(int, int, LogItem, int) {}
void GameDataReports::SendOutput(EnumAll::OutputType, LogItem, int, int) {}
void GameDataReports::SendOutputList(EnumAll::OutputType, std::string_view, int) {}
std::string GameDataReports::AddOutputItems(std::string_view list, LogItem, int) { return std::string(list); }
int GameDataReports::Output_ItemIdTransformToSmall2(LogItem item) { return item.number; }
bool GameDataReports::CheckNetworkConnect_Special() const { return isInternetAvailable; }
void GameDataReports::InitNetworkConnectSended() {}
void GameDataReports::ResetNetworkConnectSended() {}

void UserEndData::SetUserEndData(std::string_view, std::string_view, std::string_view, std::string_view,
                                 std::span<const int>, std::span<const int>, int) {}

// Analytics.
void GameDataAnalytics::LogEventError(std::string_view, std::string_view) {}
void GameDataAnalytics::LogEventAds(std::string_view, double, std::string_view) {}
void GameDataAnalytics::SendFirstOpen() {}
void GameDataAnalytics::SendLevelComplete(int) {}
void GameDataAnalytics::SendSeasonAndGiftShow() {}
void GameDataAnalytics::LevelUpEvent() {}
void GameDataAnalytics::JustEvent(std::string_view) {}
void GameDataAnalytics::CloudCommonEvent(std::string_view, std::string_view) {}
void GameDataAnalytics::IVedioEvent(int) {}
void GameDataAnalytics::LevelEvent(int) {}

// Events that run for a time: all are closed.
bool GameDataActivities::IsActivityOpen(std::string_view) { return false; }
bool GameDataActivities::ActivityIsOpen(int, bool) { return false; }
void GameDataActivities::CleanActTime(std::string_view) {}
int GameDataActivities::GetOpenLevel(int) const { return -1; }
int GameDataActivities::GetCurrentEndlessActivityId() const { return 0; }
std::string GameDataActivities::ChangeTimeToString(int) const { return {}; }

// The ladder of the pirate king, and boss levels.
bool GameDataChallenges::IsPirateBossOpen(const Level*, bool) { return false; }
void GameDataChallenges::CheckIsWinBuffBossLevel(bool) {}
void GameDataChallenges::AddPiratekingNum() {}

// The album and the festival.
void GameDataAlbum::InitPuzzleCollect() {}
std::array<int, 3> GameDataAlbum::GetCollectRandomId() { return {}; }
bool GameDataAlbum::SetPuzzleCollectByPos(int, int, int) { return false; }
void GameDataAlbum::SavePuzzleIntegral(int) {}
void GameDataAlbum::AddFestivalCollectByLevel() {}
int GameDataAlbum::GetCollectActivityTime() const { return 0; }

// Items that levels drop, and tasks.
int GameDataDrops::GetCollectItemNumByType(int) { return 0; }
void GameDataDrops::addCollectItenNum(int, int) {}
bool GameDataDrops::updateDropItemNum(int, int, int, bool) { return false; }
void GameDataDrops::AddTasksWithQuit() {}

// Adverts and the device.
void GameDataDevice::InitVideoCanUseInLevel() {}
bool GameDataDevice::IsVideoCanUseInLevel() { return false; }
void GameDataDevice::UpdateVideoUseTimeInLevel() {}
bool GameDataDevice::AdServiceIsHide() const { return true; }
bool GameDataDevice::IsLiuHai() { return false; }
void GameDataDevice::IsIosLiuHai(Ref<SceneObject>, float, float) {}
