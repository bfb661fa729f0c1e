#include "events/collect/CollectPopupControl.h"

#include <fmt/format.h>

#include <algorithm>
#include <ranges>

#include "core/tables/ActivityRow.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "events/Scenery.h"
#include "map/road/MapScene.h"
#include "services/adverts/MyAdRotator.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "shop/windows/ShopParts.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::Image;

namespace {

constexpr double showTime = 0.015;  // between the clips of two rungs

}  // namespace

// --- A rung ---

void CollectItemControl::Init(int lower) {
  const int collected = tier->Collected();
  ShowCurIcon(tier->IsReached() ? 2 : collected >= lower ? 1 : 0);
  NeedNumText->text = fmt::format("{}/{}", std::min(collected, tier->needed), tier->needed);
  const int span = std::max(1, tier->needed - lower);
  Bar->filled = std::clamp(static_cast<float>(collected - lower) / static_cast<float>(span), 0.f, 1.f);
  ShowButtons();
}

void CollectItemControl::ShowCurIcon(int state) {
  NotAchievedObj->SetActive(state == 0);
  CurAchievedObj->SetActive(state == 1);
  AchievedObj->SetActive(state == 2);
}

void CollectItemControl::ShowButtons() {
  OpenBtn->SetActive(CanGet());
  CloseBtn->SetActive(!tier->IsReached());
  IsGetBtn->SetActive(tier->IsReached() && tier->IsClaimed());
}

void CollectItemControl::GetGift() {
  if (CanGet()) GetAwardQuest();
}

void CollectItemControl::GetAwardQuest() {
  tier->MarkClaimed();
  RewardPopups::Give(tier->award, EnumAll::OutputType::moon, {.isShowDouble = true, .isSortInfo = true});
  ShowButtons();
  Object().GetInParents<CollectPopupControl>()->LeaveWhenClimbed();
  if (MapScene::instance) MapScene::instance->updateActivityIconList();
}

// --- The window ---

CollectPopupControl::CollectPopupControl()
    : Subscriber({EventNameConfig::EVENT_CLOSE_COLLECTPOPUP}, Hears::WhileActive) {}

void CollectPopupControl::Started() {
  int lower = 0, reached = 0;
  std::optional<int> claimable;
  for (const Ref<CollectItemControl>& cell : ItemList) {
    cell->Init(std::exchange(lower, cell->tier->needed));
    if (cell->CanGet()) claimable = reached;
    reached += cell->tier->IsReached();
  }
  if (claimable) index_true = *claimable;
  ScrollTo(claimable.value_or(reached));
  LeaveWhenClimbed();
  Start(OpenWinAni(), "OpenWinAni");
  Start(CloseWinAni(), "CloseWinAni");
}

// Who has taken all of it has no more use for its button.
void CollectPopupControl::LeaveWhenClimbed() {
  const auto isClaimed = [](const Ref<CollectItemControl>& rung) { return rung->tier->IsClaimed(); };
  if (ItemList.empty() || !std::ranges::all_of(ItemList, isClaimed)) return;
  if (const Row* activity = GameData::instance()->GetActivityInfo(activityId))
    ActivityRow(*activity).MarkClaimed();
}

void CollectPopupControl::Deactivated() {
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_STAR_AWARD);
  const Ref<MyAdRotator> adverts = MyAdRotator::current;
  if (adverts && adverts->IsBannersLoaded() && GameData::current && !GameData::current->AdServiceIsHide())
    EventSystem::PushDelayEvent(EventNameConfig::EVENT_ADSERVICE_BANNER_SHOW);
}

void CollectPopupControl::EventProcess(std::string_view, const Value&) { Get<Popup>()->Close(); }

void CollectPopupControl::ScrollTo(int position) {
  const float hidden = view->content->Height() - view->Get<engine::UiRect>()->Height();
  const float below = (static_cast<float>(position) - 1.5f) * kRungHeight;
  if (hidden > 0) view->SetPosition({0, hidden - std::clamp(below, 0.f, hidden)});
}

Steps CollectPopupControl::OpenWinAni() {
  for (std::size_t i = ItemList.size(); i-- > 0;) {
    ItemList[i]->Object().Child("Card")->Get<Animator>()->Play("CollectAppear");
    co_await Seconds(showTime);
  }
}

Steps CollectPopupControl::CloseWinAni() {
  co_await While([this] { return !Get<Popup>()->IsClosing(); });
  for (const Ref<CollectItemControl>& rung : ItemList) {
    rung->Object().Child("Card")->Get<Animator>()->Play("CollectdisAppear");
    co_await Seconds(showTime);
  }
}

namespace {

constexpr float kRung = CollectPopupControl::kRungHeight, kRope = -366;

void AddCard(engine::UiRect& row, CollectItemControl& rung) {
  static const engine::ClipTable clips = {
      {.name = "CollectAppear", .length = 0.25, .motion = {engine::Motion::Pop(1.06f)}},
      {.name = "CollectdisAppear", .length = 0.2, .motion = {engine::Motion::SlideOut({900, 0})}}};
  constexpr ui::Place kButton{.at = {220, 2}, .size = {240, 112}};
  Image& card = ui::AddImage(row, "Card", {.at = {84, 0}, .size = {740, kRung - 30}},
                             rung.tier->IsReached() ? kTealCard : kVioletCard);
  card.Object().Add<Animator>().Use(clips);
  AddRewardRow(card, "Items", {.at = {-140, 4}, .size = {400, 180}}, 146)
      .Show(Rewards::Read(rung.tier->award));
  AnimatedButton& take =
      AddGoldButton(card, "Take" + std::to_string(rung.tier->number), kButton, "IDS_REWARD_TAKE");
  take.onClick.Add(&rung, &CollectItemControl::GetGift);
  rung.OpenBtn = Hidden(take);
  Image& locked = AddWell(card, "Locked", {.at = kButton.at, .size = {240, 84}});
  AddPicture(locked, "Lock", {.anchor = ui::kLeft, .at = {14, 2}, .size = {72, 72}}, "ui/lock");
  rung.NeedNumText = AddFigure(locked, "Need", {.at = {22, 0}, .size = {168, 60}}, 42);
  rung.CloseBtn = Hidden(locked);
  rung.IsGetBtn = Hidden(AddPicture(card, "Taken", kButton, "ui/check"));
}

// Below the marks of all rungs runs one rope.
void AddRung(CollectPopupControl& ladder, const Tier& tier, SceneObject& rope) {
  const float up = (static_cast<float>(ladder.ItemList.size()) + 0.5f) * kRung;
  engine::UiRect& row = ui::AddRect(*ladder.view->content, "Rung",
                                    {.anchor = ui::kBottom, .at = {0, up}, .size = {920, kRung}});
  CollectItemControl& rung = row.Object().Add<CollectItemControl>();
  rung.tier = tier;
  Image& way =
      AddPlate(rope, "Way", {.anchor = ui::kBottom, .at = {kRope, up - kRung / 2}, .size = {26, kRung}},
               "collect/rope");
  way.grey = true;
  way.color = engine::Color::Rgb(0x7a66c0);
  Image& bar = AddPlate(way, "Bar", ui::Filling(), "collect/rope");
  bar.fillFrom = engine::FillFrom::Bottom;
  rung.Bar = bar;
  const auto mark = [&row](const char* sprite) -> SceneObject& {
    return Hidden(AddPicture(row, "Mark", {.at = {kRope, 0}, .size = {150, 150}}, sprite));
  };
  rung.NotAchievedObj = mark("collect/rung_far");
  rung.CurAchievedObj = mark("collect/rung_next");
  rung.AchievedObj = mark("collect/rung_reached");
  AddFigure(row, "NeedNumText2", {.at = {kRope, 2}, .size = {92, 64}}, 48).text = std::to_string(tier.needed);
  AddCard(row, rung);
  ladder.ItemList.emplace_back(rung);
}

}  // namespace

void BuildCollectPopup(SceneObject& window) {
  CollectPopupControl& ladder = window.Add<CollectPopupControl>();
  const Row activity = Configure::instance()->ActivityInfo;
  const std::vector<Tier> tiers = Tier::ListOf(activity);
  ladder.activityId = ActivityRow(activity).id;
  const Scenery scenery = BuildSceneWindow(window, {"IDS_LADDER_TITLE", "collect/summit"});
  AddCountdown(scenery.picture, [activity] { return ActivityRow(activity).SecondsLeft(); });
  AddWords(scenery.panel, "Words", FromTop(0, 540, {900, 80}), "IDS_LADDER_ABOUT", 42);
  Image& well = AddWell(scenery.panel, "Rungs", FromTop(0, 1095, {940, 1000}));
  ladder.view =
      ui::AddScrollView(well, "Scroll View", ui::Filling(8), static_cast<float>(tiers.size()) * kRung);
  SceneObject& rope = ui::AddRect(*ladder.view->content, "Rope", ui::Filling()).Object();
  for (const Tier& tier : tiers) AddRung(ladder, tier, rope);
}
