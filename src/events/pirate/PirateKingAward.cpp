#include "events/pirate/PirateKingAward.h"

#include <fmt/format.h>

#include "core/text/Localization.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "engine/motion/Tween.h"
#include "engine/ui/WideImage.h"
#include "events/RaceStage.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

namespace {

constexpr float kRow = 250, kAbove = 330, kDeck = 90;

void AddRank(engine::UiRect& list, const PirateRank& rank, float y) {
  const bool isReached = GameData::instance()->piratekingNum >= rank.need;
  engine::Image& card = ui::AddImage(list, "Rank", {.anchor = ui::kTop, .at = {0, y}, .size = {960, kRow}},
                                     isReached ? "pirate/sail" : "pirate/sail_dark");
  card.Object().Add<Animator>().Use({{.name = "Appear", .length = 0.2, .motion = {engine::Motion::FadeIn()}}},
                                    "Appear");
  AddPicture(card, "Badge", {.at = {-350, 24}, .size = {130, 130}}, PirateRank::PictureOf(rank.id));
  AddFigure(card, "Name", {.at = {-350, -62}, .size = {170, 48}}, 38).text =
      fmt::format("{} {}", Localization::Get("IDS_COMMON_PIRATEKING_WIN_2"), rank.id);
  AddFigure(card, "Title", {.at = {-35, 76}, .size = {400, 42}}, 34).text = PirateRank::TitleOf(rank.id);
  AddRewardRow(card, "Reward", {.at = {-35, -18}, .size = {410, 140}}, 112).Show(Rewards::Read(rank.award));

  constexpr engine::Vec2 kRight{322, 0};
  PirateKingAward& row = card.Object().Add<PirateKingAward>();
  row.rank = rank;
  engine::Text& need = AddCounter(card, "Need", {.at = kRight, .size = {230, 84}}, "pirate/hat");
  need.text = std::to_string(rank.need);
  row.WaitBtn = need.Object().Parent();
  AnimatedButton& take = AddGoldButton(card, fmt::format("ClaimRank{}", rank.id),
                                       {.at = kRight, .size = {240, 120}}, "IDS_REWARD_TAKE");
  take.onClick.Add(&row, &PirateKingAward::GetAwradBtn);
  row.CanGetBtn = take.Object();
  row.IsGetBtn = AddPicture(card, "Taken", {.at = kRight, .size = {110, 110}}, "ui/check").Object();
  row.UpdateGetBtn();
}

}  // namespace

void PirateKingAward::UpdateGetBtn() {
  const bool isReached = GameData::instance()->piratekingNum >= rank.need;
  WaitBtn->SetActive(!isReached);
  CanGetBtn->SetActive(rank.IsDue());
  IsGetBtn->SetActive(isReached && !rank.IsDue());
}

void PirateKingAward::GetAwradBtn() {
  if (!rank.IsDue()) return;
  GameData& player = *GameData::instance();
  player.SetPiratekingGetId(rank.id);
  RewardPopups::Give(rank.award, EnumAll::OutputType::pirateKing);
  player.LogEventPiratekingAward(std::to_string(rank.id));
  UpdateGetBtn();
}

// Who is still among the lower ranks is taken down to them.
Steps PirateKingAwardWin::Init() {
  const std::vector<PirateRank> ranks = PirateRank::All();
  const Ref<engine::ScrollView> view = PirateKingItemList;
  for (std::size_t i = 0; i < ranks.size(); ++i) {
    co_await Seconds(0.05);
    AddRank(*view->content, ranks[ranks.size() - 1 - i], -kAbove - kRow * (static_cast<float>(i) + 0.5f));
  }
  co_await Seconds(0.2);
  if (ranks.size() < 4 || GameData::instance()->piratekingNum >= ranks[ranks.size() - 4].need) co_return;
  engine::Tween::Value(view, 0, 250, 0.4, [view](float y) { view->SetPosition({0, y}); });
}

void BuildPirateAwards(SceneObject& window) {
  BuildSceneryWindow(window, "pirate/bay");
  const float height = std::max(1920.f, kAbove + kRow * static_cast<float>(PirateRank::All().size()) + kDeck);
  engine::ScrollView& view = ui::AddScrollView(window, "Ranks", ui::Filling(), height);
  for (float y = 2.5f * kRow - kAbove; y > -height - 2 * kRow; y -= kRow)
    ui::AddImage(*view.content, "Mast", {.anchor = ui::kTop, .at = {0, y}, .size = {1080, kRow + 2}},
                 "pirate/mast");
  ui::AddWideImage(window, "Rail", {.anchor = ui::kBottom, .at = {0, 55}, .size = {1080, 110}}, "pirate/rail")
      .catchesTouches = false;
  window.Add<PirateKingAwardWin>().PirateKingItemList = view;
  AddCounter(AddSigns(window), "Pirates", {.anchor = ui::kBottom, .at = {0, 52}, .size = {290, 84}},
             "pirate/hat")
      .text = std::to_string(GameData::instance()->piratekingNum);
  AddRaceTitle(window, "IDS_COMMON_PIRATEKING_WIN_3", [popup = window.Get<Popup>()] { popup->Close(); });
}
