#include "events/collect/CollectPopupControl.h"

#include <fmt/format.h>

#include <algorithm>
#include <ranges>

#include "core/widgets/AnimatedButton.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "events/Scenery.h"
#include "events/schedule/ActivityRow.h"
#include "map/bars/MapBars.h"
#include "shop/rewards/Ornaments.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "shop/windows/ShopParts.h"
#include "state/config/Configure.h"

namespace ui = engine::ui;
using engine::Image;

// --- A rung ---

void CollectItemControl::Init(int lower) {
  const int collected = tier->Collected();
  const bool reached = tier->IsReached();
  NotAchievedObj->SetActive(collected < lower);
  CurAchievedObj->SetActive(collected >= lower && !reached);
  AchievedObj->SetActive(reached);
  NeedNumText->text = fmt::format("{}/{}", collected, tier->needed);
  const int span = std::max(1, tier->needed - lower);
  Bar->filled = std::clamp(static_cast<float>(collected - lower) / static_cast<float>(span), 0.f, 1.f);
  ShowButtons();
}

void CollectItemControl::ShowButtons() {
  OpenBtn->SetActive(CanGet());
  CloseBtn->SetActive(!tier->IsReached());
  IsGetBtn->SetActive(tier->IsReached() && tier->IsClaimed());
}

void CollectItemControl::GetGift() {
  if (!CanGet()) return;
  tier->MarkClaimed();
  RewardPopups::Give(tier->award, EnumAll::OutputType::moon, {.isShowDouble = true, .isSortInfo = true});
  ShowButtons();
  EventSystem::PushDelayEvent(
      EventNameConfig::EVENT_MAPSCENE_SEASON_GET);  // every event's button counts again
}

// --- The window ---

CollectPopupControl::CollectPopupControl() : Subscriber({"EVENT_CLOSE_COLLECTPOPUP"}, Hears::WhileActive) {}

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
  Start(OpenWinAni(), "OpenWinAni");
}

void CollectPopupControl::Deactivated() { EventSystem::PushDelayEvent(EventNameConfig::EVENT_STAR_AWARD); }

void CollectPopupControl::EventProcess(std::string_view, const Value&) { Get<Popup>()->Close(); }

void CollectPopupControl::ScrollTo(int position) {
  const float hidden = view->content->Height() - view->Get<engine::UiRect>()->Height();
  const float below = (static_cast<float>(position) - 1.5f) * kRungHeight;
  if (hidden > 0) view->SetPosition({0, hidden - std::clamp(below, 0.f, hidden)});
}

Steps CollectPopupControl::OpenWinAni() {
  constexpr double showTime = 0.03;
  for (std::size_t i = ItemList.size(); i-- > 0;) {
    ItemList[i]->Object().Child("Card")->Get<Animator>()->Play("CollectAppear");
    co_await Seconds(showTime);
  }
}

namespace {

constexpr float kRung = CollectPopupControl::kRungHeight, kRope = -366;

void AddCard(engine::UiRect& row, CollectItemControl& rung) {
  static const engine::ClipTable clips = {
      {.name = "CollectAppear", .length = 0.25, .motion = {engine::Motion::Pop(1.06f)}}};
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
      AddPlate(rope, "Way", {.anchor = ui::kBottom, .at = {kRope, up - kRung / 2}, .size = {22, kRung}}, "");
  way.color = engine::Color::Rgb(0x4a3690);
  Image& bar = AddPlate(way, "Bar", ui::Filling(), "");
  bar.color = engine::Color::Rgb(0xffc94a);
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
  const Scenery scenery = BuildSceneWindow(window, {"IDS_LADDER_TITLE", "collect/summit"});
  AddCountdown(scenery.picture, [activity] { return ActivityRow(activity).SecondsLeft(); });
  AddWords(scenery.panel, "Words", FromTop(0, 540, {900, 80}), "IDS_LADDER_ABOUT", 42);
  Image& well = AddWell(scenery.panel, "Rungs", FromTop(0, 1095, {940, 1000}));
  ladder.view =
      ui::AddScrollView(well, "Scroll View", ui::Filling(8), static_cast<float>(tiers.size()) * kRung);
  SceneObject& rope = ui::AddRect(*ladder.view->content, "Rope", ui::Filling()).Object();
  for (const Tier& tier : tiers) AddRung(ladder, tier, rope);
}
