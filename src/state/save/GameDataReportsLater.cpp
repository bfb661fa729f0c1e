/*
 * Gives the report methods bodies that send nothing and change no state. Those that return a value
 * hand back what they were given or what is already held, so a caller can go on with the result.
 */
#include "state/reports/UserData.h"
#include "state/save/GameData.h"

void GameDataReports::SendUserLoginData(bool) {}
void GameDataReports::SendUserLoginDataToWeb(UserLoginData&) {}
void GameDataReports::SendUserEndDataToWeb(UserEndData&) {}
void GameDataReports::SendUserOpinionOpenDataToWeb(UserOpinionOpenData&) {}
void GameDataReports::SendUserOpinionCancelDataToWeb(UserOpinionCancelData&) {}
void GameDataReports::SendUserOpinionDataToWeb(UserOpinionData&) {}
void GameDataReports::SendLevelEndData() {}
void GameDataReports::SendUserQuitLevelToWeb() {}
void GameDataReports::SendUserAdData(int) {}
void GameDataReports::StartSendUserDataToWebCo(std::shared_ptr<UserData>) {}
void GameDataReports::SendConsume(int, int, LogItem, int) {}
void GameDataReports::SendOutput(EnumAll::OutputType, LogItem, int, int) {}
void GameDataReports::SendOutputList(EnumAll::OutputType, std::string_view, int) {}
// A copy of the text as it came, so the result does not depend on the caller's buffer.
std::string GameDataReports::AddOutputItems(std::string_view list, LogItem, int) { return std::string(list); }
// The number passes through unchanged: 9 gives 9.
int GameDataReports::Output_ItemIdTransformToSmall2(LogItem item) { return item.number; }
// The flag starts as true, so this is true until something clears it.
bool GameDataReports::CheckNetworkConnect_Special() const { return isInternetAvailable; }
void GameDataReports::InitNetworkConnectSended() {}
void GameDataReports::ResetNetworkConnectSended() {}
void UserEndData::SetUserEndData(std::string_view, std::string_view, std::string_view, std::string_view,
                                 std::span<const int>, std::span<const int>, int) {}
