#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/scene/Steps.h"
#include "state/EnumAll.h"

struct UserData;
struct UserEndData;
struct UserLoginData;
struct UserOpinionCancelData;
struct UserOpinionData;
struct UserOpinionOpenData;

// The number of an item in the log server's lists: most are items, a few exist only there.
struct LogItem {
  int number;
  LogItem(int aNumber) : number(aNumber) {}                           // NOLINT
  LogItem(EnumAll::ITEM_ID item) : number(static_cast<int>(item)) {}  // NOLINT
};

// What the game reports to the log server. Part of GameData.
class GameDataReports {
 public:
  bool isInternetAvailable = true;  // how the last report went

  void SendUserLoginData(bool loggedIn);
  void SendUserLoginDataToWeb(UserLoginData& data);
  void SendUserEndDataToWeb(UserEndData& data);
  void SendUserOpinionOpenDataToWeb(UserOpinionOpenData& data);
  void SendUserOpinionCancelDataToWeb(UserOpinionCancelData& data);
  void SendUserOpinionDataToWeb(UserOpinionData& data);
  void SendLevelEndData();        // the running level is lost
  void SendUserQuitLevelToWeb();  // it is left
  void SendUserAdData(int kind);  // 1 a banner, 2 between levels, 3 a video
  void StartSendUserDataToWebCo(std::shared_ptr<UserData> data);

  // `kind` is GetLevelType of the level that the items were used in.
  void SendConsume(int kind, int level, LogItem item, int count);
  void SendOutput(EnumAll::OutputType source, LogItem item, int count, int level = 0);
  void SendOutputList(EnumAll::OutputType source, std::string_view list, int level = 0);
  static std::string AddOutputItems(std::string_view list, LogItem item, int count);
  static int Output_ItemIdTransformToSmall2(LogItem item);

  static bool CheckInternet();  // asks the device only
  bool CheckNetworkConnect_Special() const;
  void InitNetworkConnectSended();
  void ResetNetworkConnectSended();
  void SetSystemInfoInit();
};
