/*
 * Carries out the panel's clicks on the running game, by changing GameData, the store, Configure
 * or the current level. Actions that need a number read it from their entry first and end there if
 * it holds none. Started fills the controls from the store, so the window must have assigned them
 * before it runs.
 */
#include "map/developer/GMControl.h"

#include "core/bus/EventSystem.h"
#include "core/windows/Popup.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "events/daily/SevenDays.h"
#include "events/snail/SnailRacingData.h"
#include "events/tasks/TaskManager.h"
#include "play/GameManager.h"
#include "shop/rewards/GiftControl.h"
#include "shop/rewards/RewardPopups.h"
#include "state/config/Configure.h"
#include "state/events/TaskKinds.h"
#include "state/save/GameData.h"

using engine::store;

namespace {

void ShowGiven(const Good& good) {
  RewardPopups::OpenGift()->SetCommonInfo({.itemList = Rewards::Write({good})});
}

// Only writes the values; the caller flushes the store afterwards.
void BeginOffersAnew() {
  Configure& settings = *Configure::instance();
  store().SetText(Configure::string_seven_day_date, "");
  store().SetInt(Configure::string_seven_day_num, 1);
  store().SetInt(Configure::string_seven_day_isget, 0);
  store().SetInt(SevenDays::kTaken, 0);
  settings.ClearEndlessData();
  settings.ClearGoldCoinINfo();
}

}  // namespace

void GMControl::Started() {
  OnCommonClick();
  ShowStored();
  m_LevelToolToggle->Set(store().GetInt(Configure::string_leveltool) == 1);
  m_TimestampToggle->Set(store().GetInt(Configure::string_use_custom_time) == 1);
  // Called directly, so that the button's words and the flag in Configure agree with the stored
  // switch even if Set tells no listener.
  OnClick_TimestampToggle(m_TimestampToggle->IsOn());
  DragonNumText->text = "1";
}

// --- Goods and events ---

void GMControl::OnClick_AddMoney() {
  // This method hides the one in DeveloperControls, which is not virtual: only a call made through
  // GMControl sets the streak as well.
  GameData::instance()->winbuffCoin = 10;
  DeveloperControls::OnClick_AddMoney();
}

void GMControl::OnClick_AddPirate() {
  GameData::instance()->SavePiratekingNum(GameData::instance()->GetPiratekingNum() + 10);
}

void GMControl::OnClick_AddCollect() {
  GameData::instance()->SaveFestivalCollect(GameData::instance()->GetFestivalCollect() + 1000);
}

// Hands over 2000 whatever the bank holds, while the two actions above add to the old number.
void GMControl::AddPigCoinFull() { GameData::instance()->SaveGoldenPigCoin(2000); }

void GMControl::AddAllTask() {
  // Task ids begin at 1, and the last one is kTaskKindNumber itself.
  for (int id = 1; id <= kTaskKindNumber; ++id) TaskManager::Instance()->UpdateTask(id, 999, false);
}

void GMControl::AddPuzzleCollect() {
  const auto set = Number(CollectIdText), count = Number(CollectAddNumText);
  // Set 0 needs no card number, so that entry may stay blank: 0, blank and 2 draw a card and give
  // two of it. Set 3 with a blank card gives nothing.
  const auto position = set == 0 ? 0 : Number(CollectPosText);
  if (set && position && count) GiveCards(*set, *position, *count);
}

void GMControl::AddPuzzleCollectRandom() { GiveCards(0, 0, 1); }

// Set 0 is any card.
void GMControl::GiveCards(int set, int position, int count) {
  GameData& player = *GameData::instance();
  if (set == 0) {
    // The draw replaces both set and position, so the check and the popup below work on the real
    // card and not on set 0.
    const std::array<int, 3> drawn = player.GetCollectRandomId();
    set = drawn[0];
    position = drawn[1];
  }
  if (!player.GetPuzzleCollectDictById(set)) return;
  player.SetPuzzleCollectByPos(set, position, count);
  ShowGiven(Good::Card(set, position, count));
}

void GMControl::AddPuzzleCollectJF() {
  if (const auto points = Number(CollecJFNumText)) GameData::instance()->SavePuzzleIntegral(*points);
}

void GMControl::AddUniversalCard() {
  const auto count = Number(UniversalCardNumText);
  if (!count) return;
  GameData::instance()->SaveUniversalCard(*count);
  // A count of zero or less is still saved, but no gift is shown for it.
  if (*count > 0) ShowGiven({EnumAll::ITEM_ID::puzzle_universal, *count});
}

void GMControl::DragonPassLevel() {
  const std::string_view key = Configure::string_snailracing_floorprogress;
  const auto steps = Number(DragonNumText);
  if (!steps) return;
  Remember(key, store().GetInt(key) + *steps);
  Configure::instance()->GetSnailRacingData().GM_UpdateData();
}

// --- The running level ---

void GMControl::OnClick_LevelToolToggle(bool on) {
  Remember(Configure::string_leveltool, on);
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_LEVELTOOL_UPDATE);
}

void GMControl::PassLevel() {
  if (!GameManager::current) return;
  // Reached only with a level running; without one the panel stays open.
  CurPopup->Close();
  GameManager::current->GM_PassLevel();
}

void GMControl::FailLevel() {
  if (!GameManager::current) return;
  CurPopup->Close();
  GameManager::current->GM_FailLevel();
}

// --- The clock ---

void GMControl::OnClick_TimestampToggle(bool on) {
  // One assignment feeds both the flag in memory and the store, where on becomes 1, the number
  // Started compares with. The button then reads "+1 day" or "reset", which is what
  // DayTimestampBtnClick will do.
  Remember(Configure::string_use_custom_time, Configure::instance()->UseCustomTime = on);
  m_TimestampText->text = on ? "+1天" : "重置";
}

void GMControl::DayTimestampBtnClick() {
  constexpr double kDay = 86400;
  double& ahead = Configure::instance()->CustomTimeOffsetSeconds;
  // Each click adds a day to the last offset, 0 to 86400 to 172800, and a click with the test
  // clock off returns to 0. Whole days keep their exact value as a float, as 86400 is 128 times
  // 675.
  ahead = m_TimestampToggle->IsOn() ? ahead + kDay : 0;
  store().SetFloat(Configure::string_custom_time_offset, static_cast<float>(ahead));
  if (!m_TimestampToggle->IsOn()) BeginOffersAnew();
  store().Flush();
}
