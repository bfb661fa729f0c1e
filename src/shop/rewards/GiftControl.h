#pragma once

#include <string>
#include <string_view>

#include "engine/Engine.h"
#include "state/EnumAll.h"

// The window that shows a reward, and grants it if it is told to.
class GiftControl : public Component {
 public:
  struct Info {
    std::string itemList;
    EnumAll::OutputType outPutType = EnumAll::OutputType::none;
    bool GetItem = false;  // grant it; else the player has it already
    std::string sceneName{};
    float IsGoldAddWait = 0;
    bool IsWait = false;
    bool noFly = false;
    std::string AniName{};
    bool ShowDouble = false;
  };

  void SetCommonInfo(const Info& info);
  void SetTitleStr(std::string_view key);
  void SetTitleStr2(std::string_view text);
  void UpdateHardLevelPic(int type);
  void PlayAni(std::string_view name);
};
