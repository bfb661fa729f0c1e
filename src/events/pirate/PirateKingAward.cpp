#include "events/pirate/PirateKingAward.h"

#include <fmt/format.h>

#include "core/text/Localization.h"
#include "core/widgets/AnimatedButton.h"
#include "core/windows/WindowFrame.h"
#include "events/RaceStage.h"
#include "shop/rewards/Ornaments.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "shop/windows/ShopParts.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

namespace {

constexpr float kRow = 220, kView = 1290;

void AddRank(engine::UiRect& list, const PirateRank& rank, float y) {
  const bool isReached = GameData::instance()->piratekingNum >= rank.need;
  engine::Image& card =
      ui::AddImage(list, "Rank", {.anchor = ui::kTop, .at = {0, y}, .size = {890, kRow - 12}},
                   isReached ? kTealCard : kVioletCard);
  card.Object().Add<Animator>().Use({{.name = "Appear", .length = 0.2, .motion = {engine::Motion::FadeIn()}}},
                                    "Appear");
  AddPicture(card, "Badge", {.at = {-345, 26}, .size = {140, 140}}, PirateRank::PictureOf(rank.id));
  AddFigure(card, "Name", {.at = {-345, -66}, .size = {170, 48}}, 34).text =
      fmt::format("{} {}", Localization::Get("IDS_COMMON_PIRATEKING_WIN_2"), rank.id);
  AddRewardRow(card, "Reward", {.at = {-50, 0}, .size = {400, 170}}, 140).Show(Rewards::Read(rank.award));

  constexpr engine::Vec2 kRight{295, 0};
  PirateKingAward& row = card.Object().Add<PirateKingAward>();
  row.rank = rank;
  engine::Text& need = AddCounter(card, "Need", {.at = kRight, .size = {240, 84}}, "pirate/hat");
  need.text = std::to_string(rank.need);
  row.WaitBtn = need.Object().Parent();
  AnimatedButton& take = AddGoldButton(card, fmt::format("ClaimRank{}", rank.id),
                                       {.at = kRight, .size = {260, 124}}, "IDS_REWARD_TAKE");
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
    AddRank(*view->content, ranks[ranks.size() - 1 - i], -kRow * (static_cast<float>(i) + 0.5f));
  }
  co_await Seconds(0.2);
  if (ranks.size() < 4 || GameData::instance()->piratekingNum >= ranks[ranks.size() - 4].need) co_return;
  engine::Tween::Value(view, 0, 250, 0.4, [view](float y) { view->SetPosition({0, y}); });
}

void BuildPirateAwards(SceneObject& window) {
  engine::Image& panel = BuildWindow(window, {.title = "IDS_COMMON_PIRATEKING_WIN_3", .size = {980, 1560}});
  AddCounter(panel, "Pirates", {.anchor = ui::kTop, .at = {0, -150}, .size = {290, 84}}, "pirate/hat").text =
      std::to_string(GameData::instance()->piratekingNum);
  window.Add<PirateKingAwardWin>().PirateKingItemList =
      ui::AddScrollView(panel, "Ranks", {.at = {0, -75}, .size = {900, kView}},
                        kRow * static_cast<float>(PirateRank::All().size()));
}
