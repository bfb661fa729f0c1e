#include "events/daily/DailyRewardControl.h"

#include <fmt/format.h>

#include "core/bus/EventSystem.h"
#include "core/text/Label.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "events/daily/SevenDays.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "shop/windows/ShopParts.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

void DailyRewardControl::getUpdate() {
  const int today = SevenDays::Day();
  const bool due = curDay == today && SevenDays::CanGet();
  const bool taken = curDay <= today && !due;
  Red->SetActive(due);
  IsGetPic->SetActive(taken);
  goods->alpha = taken ? 0.4f : 1;
  ground->sprite = due ? kGoldCard : curDay == SevenDays::kDays ? kRoseCard : taken ? kVioletCard : kTealCard;
  if (due) GameData::instance()->CurDailyItemStr = SevenDays::RewardOf(curDay);
  DayText->Say(curDay == today       ? "IDS_COMMON_DAILYREWARD_5"
               : curDay == today + 1 ? "IDS_COMMON_DAILYREWARD_6"
                                     : "IDS_DAILY_DAY",
               curDay);
}

void DailyRewardControl::GetClick() {
  if (curDay == SevenDays::Day() && SevenDays::CanGet())
    EventSystem::PushDelayEvent(EventNameConfig::EVENT_DAILYAWARD_GET);
}

DailyRewardControl& AddDailyReward(const ui::Parent& panel, int day, const ui::Place& place) {
  static const engine::ClipTable clips = {
      {.name = "gou", .length = 0.4, .motion = {engine::Motion::ScaleIn()}}};
  engine::Button& card = ui::AddButton(panel, fmt::format("Day{}", day), place, {.sprite = kTealCard});
  DailyRewardControl& cell = card.Object().Add<DailyRewardControl>();
  cell.curDay = day;
  cell.ground = card.Get<engine::Image>();
  card.quiet = true;
  card.onClick.Add(&cell, &DailyRewardControl::GetClick);

  // The last day is wide, and has a chest beside its goods.
  const float chest = day == SevenDays::kDays ? place.size.y : 0;
  if (chest > 0) {
    AddPicture(card, "Chest",
               {.anchor = ui::kLeft, .at = {chest / 2 + 10, 8}, .size = {chest - 40, chest - 40}},
               "shop/bundle_5");
  }
  const float width = place.size.x - chest - 48;
  cell.DayText = AddLabel(card, "DayText", {.anchor = ui::kTop, .at = {chest / 2, -50}, .size = {width, 60}},
                          "", {.size = 44, .outlineWidth = 5});
  engine::Image& well = AddWell(card, "Well", {.at = {chest / 2, -26}, .size = {width, place.size.y - 116}});
  well.catchesTouches = false;
  engine::UiRect& light = ui::AddRect(well, "Red", {});
  AddRays(light, {}, 260);
  AddSparkles(light, "Sparkles", {}, {.count = 6, .life = 1.2f, .spread = 110});
  cell.Red = light.Object();
  RewardRow& row = AddRewardRow(well, "Items", ui::Filling(6), 170);
  row.Show(Rewards::Read(SevenDays::RewardOf(day)));
  cell.goods = row.Object().Add<engine::CanvasGroup>();
  cell.IsGetPic = AddPicture(well, "Taken", {.size = {150, 150}}, "ui/check").Object();
  cell.tick = cell.IsGetPic->Add<Animator>().Use(clips);
  return cell;
}
