#include "state/save/GameDataDevice.h"

#include <algorithm>

#include "engine/World.h"
#include "engine/device/Device.h"
#include "engine/device/Screen.h"
#include "engine/files/Store.h"
#include "engine/ui/UiRect.h"
#include "services/adverts/Videos.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::store;

bool GameDataDevice::AdServiceIsHide() const {
  const GameData& player = *GameData::current;
  const Configure& settings = *Configure::instance();
  const int from = settings.s5_ab_show_banner != 0 ? 5 : AdOpenLevel;
  return player.openedLevel < from || player.firstPay != 0 ||
         (player.CurrentSence == "PlayNew" && settings.banner_inlevel == 0);
}

// --- Videos before a level ---

void GameDataDevice::InitVideoCanUseInLevel() {
  UseLevelVideoTimes = store().GetInt(Configure::string_video_times_level);
  UseLevelVideoDay = store().GetText(Configure::string_video_level_day_date);
  GoInMaxLevel = store().GetInt(Configure::string_video_goin_max_level);
  InitVideoCanUseInLevelBool = true;
}

bool GameDataDevice::IsVideoCanUseInLevel() {
  if (!InitVideoCanUseInLevelBool) InitVideoCanUseInLevel();
  const Configure& settings = *Configure::instance();
  if (GameData::current->openedLevel < settings.level_ads_level || !Videos::IsReady()) return false;
  if (UseLevelVideoDay == Configure::Today()) return UseLevelVideoTimes < settings.level_ads_times;
  UseLevelVideoDay = Configure::Today();
  UseLevelVideoTimes = 0;
  store().SetText(Configure::string_video_level_day_date, UseLevelVideoDay);
  store().SetInt(Configure::string_video_times_level, 0);
  return true;
}

void GameDataDevice::UpdateVideoUseTimeInLevel() {
  store().SetInt(Configure::string_video_times_level, ++UseLevelVideoTimes);
}

// --- The device ---

bool GameDataDevice::IsLiuHai() {
  constexpr std::string_view kNotched[] = {"iPhone10,3", "iPhone10,6", "iPhone12,1", "iPhone12,3",
                                           "iPhone12,5", "iPhone13,1", "iPhone13,2", "iPhone13,3",
                                           "iPhone13,4", "iPhone14,2", "iPhone14,3", "iPhone14,4",
                                           "iPhone14,5", "iPhone14,7", "iPhone14,8"};
  const std::string& model = engine::device().model;
  return std::ranges::any_of(kNotched, [&](std::string_view name) { return model.find(name) != model.npos; });
}

void GameDataDevice::IsIosLiuHai(Ref<SceneObject> element, float x, float y) {
  const engine::Screen& screen = engine::screen();
  if (!element || !(IsLiuHai() || screen.width / screen.height > 2)) return;
  if (engine::UiRect* rect = engine::UiRect::Of(*element))
    rect->place.at = rect->place.at + engine::Vec2{x, y};
}

// --- Neither the game nor a tool calls these ---

std::string GameDataDevice::GetIP() { return engine::Device::Address(); }
