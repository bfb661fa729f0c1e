#include "hud/LevelTitle.h"

#include <algorithm>

#include "core/text/Localization.h"
#include "engine/base/Text.h"
#include "state/ChosenLevel.h"
#include "state/save/GameData.h"

std::string LevelTitle(int number) {
  const GameData& player = *GameData::instance();
  const auto named = [](const std::string& name) {
    return engine::Format(Localization::Get("IDS_COMMON_LEVELENDWINDOW_WIN_11"), name);
  };
  switch (KindOfLevel()) {
    case LevelKind::Coin:
      return std::string(Localization::Get("IDS_COIN_LEVEL_TITLE"));
    case LevelKind::Silver:
      return std::string(Localization::Get("IDS_SILVER_TITLE"));
    case LevelKind::Pirate:
    case LevelKind::Hard:
      return named(player.HardLevelName);
    case LevelKind::Snail:
      return named(player.LeveNameShow);
    default:
      return engine::Format(Localization::Get("IDS_COMMON_LEVELENDWINDOW_WIN_1"), std::max(number, 1));
  }
}
