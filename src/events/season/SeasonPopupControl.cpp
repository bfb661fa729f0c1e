/*
 * Shows the season's tiers at the points collected and, when the last level has carried the player
 * past one, may show the old state first and climb to the new one. CurNum holds the points on
 * show, from which the rows, the bar and the lock are drawn. Started sets it before anything is
 * drawn, and AddNumShow moves it on to the true total.
 */
#include "events/season/SeasonPopupControl.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/sound/SoundManager.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Build.h"
#include "events/season/SeasonItem.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

// What the last level brought, if that has reached a tier.
int Gain() {
  constexpr int kSeasonPoints = 2;
  const GameData& player = *GameData::instance();
  return player.ActivityCollectCanGetId > 1000 && player.DropId == kSeasonPoints ? player.DropNum : 0;
}

}  // namespace

SeasonPopupControl::SeasonPopupControl() : Subscriber({EventNameConfig::EVENT_MAPSCENE_SEASON_BUY}) {}

void SeasonPopupControl::Started() {
  if (ItemList.empty()) return;
  const int points = ItemList[0].tier.Collected();
  // With tiers at 10, 20 and 30, a gain of 5 up to 22 goes from level 1 to 2 and climbs. Up to 12
  // it starts from level 0, so the window shows the new state at once.
  const bool climbs = LevelAt(points - Gain()) < LevelAt(points) && LevelAt(points - Gain()) > 0;
  CurNum = climbs ? points - Gain() : points;
  // Comes before the scroll position, because it may claim the first pass reward, which then no
  // longer counts as a row that gives.
  UpdateItem();
  Bar->SetValue(ShowProgress(CurNum));
  const float lowest = std::max(0.f, view->content->Height() - view->Get<engine::UiRect>()->Height());
  // Without a climb, a giving row further up wins: level 5 means row 3, or 645 down, but if row 1
  // gives it is 215.
  const int topRow = climbs ? LevelAt(CurNum) - 2 : std::min(LevelAt(CurNum) - 2, FirstRowThatGives());
  view->SetPosition({0, std::clamp(static_cast<float>(topRow) * kRowHeight, 0.f, lowest)});
  if (climbs) Start(AddNumShow(), "AddNumShow");
  Every(0.5, [this] {
    if (GameData::instance()->NextLoginShow) Get<Popup>()->Close();  // the season is over and has given all
  });
}

void SeasonPopupControl::EventProcess(std::string_view, const Value&) {
  UpdateItem();
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_MAPSCENE_SEASON_GET);
}

int SeasonPopupControl::LevelAt(int points) const {
  return static_cast<int>(
      std::ranges::count_if(ItemList, [points](const TierRow& row) { return points >= row.tier.needed; }));
}

int SeasonPopupControl::FirstRowThatGives() const {
  const auto gives = [](const TierRow& row) { return row.ItemCommon->CanGet() || row.ItemVip->CanGet(); };
  return static_cast<int>(std::ranges::find_if(ItemList, gives) - ItemList.begin());
}

// The pass hands out its first reward by itself.
void SeasonPopupControl::UpdateItem() {
  const bool isGoldBuy = GameData::instance()->CurOpenSeasonVip == 1;
  BuyBtn->SetActive(!isGoldBuy);
  BuyGrayBtn->SetActive(isGoldBuy);
  ShowRows(CurNum);
  if (!ItemList.empty()) ItemList[0].ItemVip->ItemClick(true);
}

void SeasonPopupControl::ShowRows(int points) {
  for (const TierRow& row : ItemList) {
    const bool reached = points >= row.tier.needed;
    row.reached->SetActive(reached);
    row.ItemCommon->Show(reached);
    row.ItemVip->Show(reached);
  }
  const auto level = static_cast<std::size_t>(LevelAt(points));
  LockEffect->SetActive(level < ItemList.size());
  engine::UiRect::Of(*LockEffect)->place.at.y = -static_cast<float>(level) * kRowHeight;
}

float SeasonPopupControl::ShowProgress(int points) {
  // With tiers at 10, 20 and 30, 25 points show 5/10 and fill half the bar. From 30 on the last
  // tier stays, full. The list must not be empty.
  const std::size_t curLevel = std::min(static_cast<std::size_t>(LevelAt(points)), ItemList.size() - 1);
  const int base = curLevel > 0 ? ItemList[curLevel - 1].tier.needed : 0;
  const int span = std::max(1, ItemList[curLevel].tier.needed - base);
  BarText->text = fmt::format("{}/{}", std::min(points - base, span), span);
  LevelText->text = std::to_string(curLevel);
  return std::min(1.f, static_cast<float>(points - base) / static_cast<float>(span));
}

Steps SeasonPopupControl::AddNumShow() {
  LockWin->SetActive(true);
  // The old tier fills up first; then the bar starts from 0 with the numbers of the new one.
  co_await AddBarEffect(1);
  CurNum = ItemList[0].tier.Collected();
  Bar->SetValue(0);
  co_await AddBarEffect(ShowProgress(CurNum));

  TrailsEffect->SetActive(true);
  TrailsEffect->SetPosition(LevelText->Object().Position());
  engine::Tween::Move(*TrailsEffect, LockEffect->Position(), 1).Ease(engine::Ease::InCubic);
  co_await Seconds(1);
  TrailsEffect->SetActive(false);
  SoundManager::current()->PlayRainbowSound(0);
  LockEffect->Get<Animator>()->Play("Season_lockopen_eff");
  co_await Seconds(0.7);
  // Only now, as this moves the lock to its new row, and it had to open on the old one.
  ShowRows(CurNum);
  LockEffect->Get<Animator>()->Play("Season_lock_eff");
  LockWin->SetActive(false);
}

Steps SeasonPopupControl::AddBarEffect(float share) {
  constexpr float kEachFrame = 0.01f;
  while (Bar->Value() < share) {
    // Stopping exactly at the share is what ends the loop; from empty to full takes about 100
    // frames.
    Bar->SetValue(std::min(share, Bar->Value() + kEachFrame));
    co_await NextFrame();
  }
}

void SeasonPopupControl::BuyClick() {
  if (GameData::instance()->CurOpenSeasonVip == 1) return HelpClick();
  OpenWindow(Configure::SeasonBuy(), "CanvasH");
}

void SeasonPopupControl::HelpClick() { OpenWindow(kSeasonHelp, "CanvasH"); }
