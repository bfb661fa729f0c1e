#include <fmt/format.h>

#include "board/Colors.h"
#include "board/LevelFactory.h"
#include "board/ObjectiveKinds.h"
#include "engine/scene/Templates.h"
#include "map/settings/IconSideType.h"
#include "state/Templates.h"
#include "state/config/Configure.h"

namespace {

std::vector<std::string> Jewels(std::string_view kind) {
  std::vector<std::string> sprites;
  for (const std::string_view color : std::span(colors::kByPicture).first(5)) {
    sprites.push_back(fmt::format("{}_{}", kind, color));
  }
  return sprites;
}

// By ITEM_ID. One that nobody has drawn yet shows as a tile with its name.
const std::vector<std::string> kItems = {
    "ui/hammer",          "jewels/common_line_lying",
    "jewels/common_bomb", "ui/shuffle",
    "ui/five_moves",      "ui/oven",
    "ui/start_line",      "ui/three_moves",
    "jewels/orb",         "ui/coin",
    "ui/heart",           "ui/heart",
    "ui/heart",           "ui/heart",
    "ui/start_line",      "ui/three_moves",
    "jewels/orb",         "ui/card",
    "ui/card_any",        "ui/card_points",
    "ui/five_moves",      "ui/three_moves",
    "ui/ten_moves",       "ui/fifteen_moves",
    "ui/thirty_moves",    "jewels/common_line_lying",
    "jewels/common_bomb", "jewels/orb",
    "ui/festival",        "ui/heart",
};

// The first one stands for all that have none.
std::vector<TargetResources::TargetMapping> ObjectiveIcons() {
  std::vector<TargetResources::TargetMapping> icons = {{"", "ui/objective_unknown"}};
  for (const auto& [name, kind] : ObjectiveKinds::instance().All()) icons.push_back({name, kind.icon});
  return icons;
}

// For a player who is out of moves: the first once a day, then the second. Each holds five more moves, which
// let the level go on.
std::vector<FailShopConfigData> FailPacks() {
  using enum EnumAll::ITEM_ID;
  return {
      {21, "IDS_FAIL_PACK_1", "failpack1", 0.99f, {{Item5, 1}, {Gold, 400}, {Item1, 1}, {LifeInfinite3, 60}}},
      {21,
       "IDS_FAIL_PACK_2",
       "failpack2",
       2.99f,
       {{Item5, 3}, {Gold, 1200}, {Item1, 2}, {Item2, 2}, {LifeInfinite3, 120}}}};
}

// Portraits are found by their ids; those of the other players are the ones that everybody has.
VolcanoOnject Volcano() {
  VolcanoOnject volcano;
  volcano.volcanoes = {{3, 0.05f}, {4, 0.1f}, {5, 0.2f}, {6, 0.25f}, {7, 0.2f}, {8, 0.1f}, {10, 0.1f}};
  for (const int id : IconSideType::kIds) {
    volcano.HeadIcons.resize(static_cast<std::size_t>(id));
    volcano.HeadKuangIcons.resize(static_cast<std::size_t>(id));
    volcano.HeadIcons.push_back("profile/face_" + std::to_string(id));
    volcano.HeadKuangIcons.push_back("profile/frame_" + std::to_string(id));
    if (id < 1000) volcano.RobotHeadIcons.push_back(volcano.HeadIcons.back());
  }
  volcano.HeadKuangIcons.resize(IconSideType::kPiggyFrame);
  volcano.HeadKuangIcons.push_back("profile/frame_" + std::to_string(IconSideType::kPiggyFrame));
  return volcano;
}

}  // namespace

// What designers decided beside the built-in values.
void BuildConfigure(SceneObject& object) {
  Configure& configure = object.Add<Configure>();
  configure.maxLevel = LevelFactory::TotalLevels;
  configure.winbuff_level = 17;
  configure.twoGiftAllLevel = 110;
  configure.LoadingmaxWaitSeconds = 1;
  configure.MapPassGoldStarParallel = true;
  configure.lifeRecoveryMinute = 30;
  configure.recoveryCostPerLife = 20;
  configure.storeDataAsset.failShopConfigs = FailPacks();
  configure.activityDataAsset.activityConfigs = {
      {.ActivityID = 2002, .ActivitySwitch = 1, .ActivityLevel = 60}};
  configure.puzzle_level = 41;
  configure.ActivityIconRes = {"piggy/pig", "profile/frame_1201"};
  configure.volcanoDataAsset = Volcano();
  configure.itemRes = kItems;
  configure.targetRes = configure.oldtargetRes = Jewels("jewels/jewel");
  configure.targetResAB = Jewels("variants/polished");
  configure.targetResHorizontalVertical = Jewels("variants/polished_line");
  configure.targetResBomb = Jewels("variants/polished_bomb");
  configure.targetResAB2 = Jewels("variants/enamelled");
  configure.targetResHorizontalVertical2 = Jewels("variants/enamelled_line");
  configure.targetResBomb2 = Jewels("variants/enamelled_bomb");
  configure.targetResources.targetMappings = ObjectiveIcons();
}
