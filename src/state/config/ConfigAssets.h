#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "state/EnumAll.h"

// What designers set beside the tables: records that the template of Configure fills. Sprites are named by
// path.

// Whether an activity of the table is switched on, and from which opened level.
struct ActivityConfigData {
  int ActivityID = 0;
  int ActivitySwitch = 0;  // 1: on
  int ActivityLevel = 0;
};

struct ActivityDataAsset {
  std::vector<ActivityConfigData> activityConfigs;
};

// What a pack holds.
struct AwardConfigData {
  EnumAll::ITEM_ID ID = EnumAll::ITEM_ID::Item1;
  int AwardCount = 0;
  float AwardTime = 0;  // of timed items
};

// A pack that is offered to a player who is about to lose.
struct FailShopConfigData {
  int OpenLevel = 0;
  std::string Nmae;
  std::string PayID;
  float Price = 0;
  std::vector<AwardConfigData> awardGroups;
};

struct StoreDataAsset {
  std::vector<FailShopConfigData> failShopConfigs;
};

// The pictures of objectives by the names that levels use.
struct TargetResources {
  struct TargetMapping {
    std::string name;
    std::string sprite;
  };
  std::vector<TargetMapping> targetMappings;

  // Upper and lower case are the same. An unknown name gets the first picture, so that an objective always
  // shows one.
  std::string GetTargetSprite(std::string_view targetName) const;
};

// The volcano race: how many players survive a round, and the portraits of all.
struct VolcanoConfigData {
  int WinNum = 0;
  float Probability = 0;  // all rows together make 1
};

struct VolcanoOnject {
  std::vector<VolcanoConfigData> volcanoes;
  std::vector<std::string> HeadIcons;
  std::vector<std::string> HeadKuangIcons;
  std::vector<std::string> RobotHeadIcons;
};
