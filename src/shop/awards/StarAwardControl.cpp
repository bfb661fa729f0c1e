#include "shop/awards/StarAwardControl.h"

#include "board/LevelFactory.h"
#include "core/text/Label.h"
#include "core/text/OutOf.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/WindowFrame.h"
#include "map/rewards/StarChest.h"
#include "shop/rewards/RewardPopups.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

void StarAwardControl::updateStarAward() {
  GameData& player = *GameData::instance();
  const Row* tier = player.GetStarAward();
  const int have = player.StarAllNumber, need = tier ? std::max(1, (*tier)[1].Int()) : 0;
  const bool noneToWin = have - player.StarHardlevelNumber >= 3 * player.LevelsWon();
  _claims = tier && have >= need;
  perText->text = tier ? OutOf(have, need) : "";
  process->SetValue(have >= need ? 1 : static_cast<float>(have) / static_cast<float>(need));
  collectNeedText->Object().SetActive(have < need);
  collectNeedText->Say("IDS_STAR_AWARD_MISSING", need - have);
  collectTextOkObj->SetActive(tier && have >= need);
  collectAllText->Say(tier ? "IDS_STAR_AWARD_NEED" : "IDS_STAR_AWARD_ALL", need);
  StarAwardItem->Show(tier ? Rewards::Read((*tier)[2].Text()) : Goods{});
  Btn1->SetActive(have < need && !noneToWin);
  Btn2->SetActive(tier && (have >= need || noneToWin));
  Btn2Text->Say(_claims ? "IDS_COMMON_STARAWARD_WIN_5" : "IDS_COMMON_CONFIRM");
  if (!tier) EndBelowChest();
}

// After the last one there is no prize to show, and nothing to count.
void StarAwardControl::EndBelowChest() {
  for (const char* part : {"Well", "Progress", "Star"}) panel->Object().Child(part)->SetActive(false);
  panel->Get<engine::UiRect>()->place.size.y = 640;
}

void StarAwardControl::StarAwardResultButtonClick() {
  constexpr int kGuidedLevel = 16;
  if (!_claims) return Get<Popup>()->Close();
  GameData& player = *GameData::instance();
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_STAR_AWARD);
  if (RewardPopups::IsOpen()) return;
  const std::string reward = (*player.GetStarAward())[2].Text();
  player.SaveStartAwardId(player.startAwardId + 1);
  RewardPopups::OpenGift()->SetCommonInfo({.itemList = reward,
                                           .outPutType = EnumAll::OutputType::star,
                                           .GetItem = true,
                                           .chest = StarChest::kPicture});
  updateStarAward();
  if (LevelFactory::CurrentLevel == kGuidedLevel) Get<Popup>()->Close();
}

void StarAwardControl::StarMoreButtonClick() {
  if (!SceneObject::Find("StarMore(Clone)")) OpenWindow(Configure::StarMore());
}

void BuildStarAward(SceneObject& window) {
  StarAwardControl& award = window.Add<StarAwardControl>();
  engine::Image& panel = BuildWindow(window, {.title = "IDS_STAR_AWARD_TITLE", .size = {900, 1300}});
  award.panel = panel;
  engine::UiRect& upper = ui::AddRect(panel, "Upper", {.anchor = ui::kTop, .at = {0, -270}});
  AddRays(upper, {0, -10}, 480);
  LetFloat(AddPicture(upper, "Chest", {.size = {380, 380}}, StarChest::kPicture), 6);
  award.collectAllText =
      AddWords(upper, "Need", {.at = {0, -230}, .size = {760, 80}}, "").Get<LocalizationText>();
  award.StarAwardItem = AddRewardRow(AddWell(panel, "Well", {.at = {0, -25}, .size = {760, 250}}), "Items",
                                     ui::Filling(16), 190);
  award.process = ui::AddSlider(panel, "Progress", {.at = {20, -220}, .size = {680, 70}});
  AddPicture(panel, "Star", {.at = {-320, -214}, .size = {120, 120}}, "ui/star_full");
  award.perText = AddFigure(panel, "Stars", {.at = {20, -220}, .size = {400, 70}}, 48);
  const ui::Place line{.at = {0, -325}, .size = {760, 90}},
      below{.anchor = ui::kBottom, .at = {0, 160}, .size = {560, 170}};
  award.collectNeedText = AddWords(panel, "Missing", line, "").Get<LocalizationText>();
  award.collectTextOkObj = AddWords(panel, "Ready", line, "IDS_STAR_AWARD_READY").Object();
  AnimatedButton& more = AddGoldButton(panel, "Btn1", below, "IDS_STAR_MORE_TITLE");
  more.onClick.Add(&award, &StarAwardControl::StarMoreButtonClick);
  award.Btn1 = more.Object();
  AnimatedButton& claim = AddGoldButton(panel, "Btn2", below, "IDS_COMMON_CONFIRM");
  claim.onClick.Add(&award, &StarAwardControl::StarAwardResultButtonClick);
  award.Btn2 = claim.Object();
  award.Btn2Text = claim.Object().Child("Text")->Get<LocalizationText>();
}

void StarAwardResultControl::SetInfo(std::string_view itemInfo) {
  StarAwardItem->Show(Rewards::Grant(itemInfo, EnumAll::OutputType::star));
}

void StarAwardResultControl::CloseOtherWin() {
  if (const Ref<SceneObject> daily = SceneObject::Find("DailyRewardsPopup(Clone)"))
    daily->Get<Popup>()->Close();
}

void BuildStarAwardResult(SceneObject& window) {
  StarAwardResultControl& result = window.Add<StarAwardResultControl>();
  engine::Image& panel = BuildWindow(window, {.title = "IDS_REWARD_TITLE", .size = {860, 700}});
  result.StarAwardItem = AddRewardRow(panel, "Items", {.at = {0, 60}, .size = {740, 320}}, 240);
  result.StarAwardItem->look = {.showBg = true, .showEffect = true};
  AddGoldButton(panel, "OkBtn", {.anchor = ui::kBottom, .at = {0, 140}, .size = {460, 150}},
                "IDS_COMMON_CONFIRM")
      .onClick.Add(&result, [&result] {
        result.CloseOtherWin();
        result.Get<Popup>()->Close();
      });
}

// --- Neither the game nor a tool calls these ---

void TreasureControl::init(int level) {
  const GameData& player = *GameData::instance();
  ItemObj->Show(level == -1 ? Goods{Good::Of(player.AwardItemId, player.AwardItemNum)} : Goods{});
}
