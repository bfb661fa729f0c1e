/*
 * Refreshes the buttons of the race and the treasure once a second and on its one event, so both
 * follow the settings and the player's level without being told of a change. The two halves don't
 * depend on each other.
 */
#include "events/schedule/ActivityUiCenter.h"

#include "core/tables/ActivityRow.h"
#include "state/config/ActivityManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

ActivityUiCenter::ActivityUiCenter() : Subscriber({EventNameConfig::EVENT_BACKGROUND_ONAPPLICATION}) {}

void ActivityUiCenter::Started() {
  Show();
  Every(1, [this] { Show(); });
}

void ActivityUiCenter::Show() {
  DragonActShow();
  TreasureActShow();
}

void ActivityUiCenter::DragonActShow() {
  const GameData& player = *GameData::instance();
  const Row* race = player.GetActivityInfo(ActivityManager::instance()->DragonId);
  // The row is tested first, since the level is read from it. Without a row or the level the time
  // is 0, which hides the button.
  const bool farEnough = race && player.IsInOpenLevel(ActivityRow(*race).firstLevel);
  DragonTimeLeft = farEnough ? GameData::ActHaveTimeInt(ActivityRow(*race).end) : 0;
  DragonObj->SetActive(DragonTimeLeft > 0);
  DragonTimeText->text = GameData::ChangeTimeToString(DragonTimeLeft);
}

void ActivityUiCenter::TreasureActShow() {
  if (!TreasureObj) return;  // the player hasn't come so far
  const GameData& player = *GameData::instance();
  const Configure& settings = *Configure::instance();
  TreasureObj->SetActive(player.CheckInternet() && player.IsInOpenLevel(settings.TreasureOpenLevel) &&
                         settings.s5_ab_endless >= 1);
  TreasureTimeLeft = ActivityManager::GetEndlessTreasureCountdownSeconds();
  TreasureTimeText->text = GameData::ChangeTimeToString(TreasureTimeLeft);
}
