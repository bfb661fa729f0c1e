#include "state/reports/UserEventHandle.h"

#include "state/reports/UserData.h"
#include "state/save/GameData.h"

void UserEventHandle::SendPaySDKEvent(IAPEventStep step, std::string_view otherinfo) {
  SendUserEventStepData("IAPEvent", static_cast<int>(step), otherinfo);
}

void UserEventHandle::SendAdEvent(AdEventStep step, std::string_view otherinfo) {
  SendUserEventStepData("AdEvent", static_cast<int>(step), otherinfo);
}

void UserEventHandle::SendUserEventStepData(std::string_view eventname, int step,
                                            std::string_view otherinfo) {
  GameData::instance()->StartSendUserDataToWebCo(
      std::make_shared<UserEventStepData>(eventname, std::to_string(step), otherinfo));
}
