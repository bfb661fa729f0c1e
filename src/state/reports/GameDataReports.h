#pragma once

#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Steps.h"
#include "state/EnumAll.h"
#include "state/reports/UserEventHandle.h"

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

// What the game reports to the log server. No frame waits for it; what cannot be delivered is listed, and
// tried again with the next record that matters. Part of GameData.
class GameDataReports {
 public:
  bool isInternetAvailable = true;                                // how the last report went
  bool IsSendNConnectSeccess = false, IsSendConnectFail = false;  // either was seen today
  std::vector<std::string> UserDataSendFailList;                  // the oldest first

  // --- Records that wait behind those that are listed ---
  void SendUserLoginData(bool loggedIn);
  void SendUserLoginDataToWeb(UserLoginData& data);
  void SendUserEndDataToWeb(UserEndData& data);  // also marks the level as played
  void SendLevelEndData();                       // the running level is lost
  void SendUserQuitLevelToWeb();                 // it is left
  // `kind` is GetLevelType of the level that the items were used in.
  void SendConsume(int kind, int level, LogItem item, int count);
  void SendConsumeList(int kind, int level, std::string_view list);
  void SendOutput(EnumAll::OutputType source, LogItem item, int count, int level = 0);
  void SendOutputList(EnumAll::OutputType source, std::string_view list, int level = 0);

  // --- Records that go on their own ---
  void StartSendUserDataToWebCo(std::shared_ptr<UserData> data);
  void SendUserOpinionOpenDataToWeb(UserOpinionOpenData& data);
  void SendUserOpinionCancelDataToWeb(UserOpinionCancelData& data);
  void SendUserOpinionDataToWeb(UserOpinionData& data);
  void SendUserAdDataToWeb(UserData& data) { SendUserDataToWeb(data, false); }
  void SendUserAdData(int kind);                             // 1 a banner, 2 between levels, 3 a video
  void CheckSendAdEvent(UserEventHandle::AdEventStep step);  // loads and views once a run

  // --- Lists of items: "7,100:3,1" ---
  static std::string AddOutputItems(std::string_view list, LogItem item, int count);
  static int Output_ItemIdTransformToSmall2(LogItem item);
  static int TimeToNum(LogItem item, int time);
  static bool IsValidConsumeAmount(LogItem item, int count);

  // --- The network ---
  static bool NeedSendUserData();  // not from a developers' build
  static bool CheckInternet();     // asks the device only
  bool IsSending() const { return !_underWay.empty(); }
  bool CheckNetworkConnect_Special() const;
  void UpdateNetworkConnect(bool connected);
  void InitNetworkConnectSended();
  void ResetNetworkConnectSended();
  void SetSystemInfoInit();

 private:
  void SendUserDataToWeb(UserData& data, bool joinsBacklog);
  engine::Steps SendUserDataToWeb_Old();
  engine::Steps Post(std::string text);
  void List(const std::string& text);
  bool IsListed(const std::string& text) const;

  std::string user_jsonTemp;  // posted last: on its own,
  std::string oldDataTemp;    // and from the list
  std::multiset<std::string> _underWay;
  std::set<UserEventHandle::AdEventStep> _reportedSteps;

 public:
  // --- Neither the game nor a tool calls these ---
  void SendUserStartDataToWeb(UserData& data);
  void SendPayToWeb(std::string_view money, std::string_view payid);
  void SendUserPauseDataToWeb(UserData& data) { SendUserDataToWeb(data, false); }
  void LogEventCloudWithError(std::string_view error);
  static std::string GetItemsName(int index);
  void SendErrorDataToWeb(UserData& data) { SendUserDataToWeb(data, false); }
};
