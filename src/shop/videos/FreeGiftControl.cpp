#include "shop/videos/FreeGiftControl.h"

#include <fmt/format.h>

#include "core/text/Label.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/WindowFrame.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "map/road/MapScene.h"
#include "services/adverts/Videos.h"
#include "shop/lives/Life.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "shop/videos/FreeGifts.h"
#include "shop/videos/VideoOfferButton.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

FreeGiftWindow::FreeGiftWindow() : Subscriber({EventNameConfig::EVENT_COMMON_BYVIDEO}) {}

void FreeGiftWindow::Started() {
  if (!Videos::IsReady()) Videos::Request();
  ShowTurnButtons();
}

void FreeGiftWindow::ShowTurnButtons() {
  if (Get<Popup>()->IsClosing()) return;
  const int wait = FreeGifts::SecondsLeft();
  wait > 0 ? LookVideoBtn->ShowWait(CountdownText(static_cast<float>(wait))) : LookVideoBtn->ShowVideo();
  const char* words = wait > 0 ? "IDS_COMMON_LUCKYSPINPOPUP_WIN_8" : "IDS_COMMON_STARAWARD_1_WIN_4";
  if (GiftItemText->KeyString != words) GiftItemText->Say(words);
}

void FreeGiftWindow::PlayVideoAd() {
  if (!MapScene::instance || Videos::IsPlaying() || FreeGifts::SecondsLeft() > 0) return;
  const std::string gift = NextGift();
  if (gift.empty()) return;
  GameData& player = *GameData::instance();
  player.FreeGift = gift;
  player.VideoRequestType = FreeGifts::kVideo;
  MapScene::instance->PlayVideoAd();
}

void FreeGiftWindow::EventProcess(std::string_view, const Value& p) {
  if (p.Text() != FreeGifts::kVideo) return;
  Videos::Request();
  ShowAwrad();
}

// --- The surprise ---

std::string FreeGiftControl::NextGift() const {
  return FreeGifts::RewardFor(engine::random().rewards.Range(0, 100));
}

void FreeGiftControl::ShowAwrad() {
  GiftBg->SetActive(false);
  GiftItem->Object().SetActive(true);
  GiftItem->SetInfo(Rewards::Read(GameData::instance()->FreeGift).at(0),
                    {.showBg = true, .showEffect = true});
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_MAPSCENE_FREEGIFT_RED);
  Get<Popup>()->Close();
}

// --- The coins ---

std::string FreeGiftGoldControl::NextGift() const {
  return FreeGifts::CoinVideosLeft() > 0 ? FreeGifts::kCoins : "";
}

void FreeGiftGoldControl::Update() {
  FreeGiftWindow::Update();
  proText->text = fmt::format("{}/{}", FreeGifts::CoinVideosLeft(), Configure::instance()->FreeGoldMaxTimes);
  if (FreeGifts::CoinVideosLeft() == 0) Get<Popup>()->Close();
}

// --- Their looks ---

namespace {

engine::Image& AddShowcase(FreeGiftWindow& offer, const char* title) {
  engine::Image& panel = BuildWindow(offer.Object(), {.title = title, .size = {880, 1120}});
  engine::Image& well = AddWell(panel, "Showcase", {.at = {0, 165}, .size = {750, 560}});
  AddRays(well, {}, 560);
  AddSparkles(well, "Sparkles", {}, {.count = 8, .life = 1.4f, .spread = 200});
  offer.GiftItemText =
      AddWords(panel, "GiftItemText", {.at = {0, -215}, .size = {740, 150}}, "", 50).Get<LocalizationText>();
  offer.LookVideoBtn =
      AddVideoOfferButton(panel, "LookVideoBtn", {.anchor = ui::kBottom, .at = {0, 155}, .size = {640, 170}});
  offer.LookVideoBtn->onUse = [&offer] { offer.PlayVideoAd(); };
  offer.LookVideoBtn->onLoading = OpenVideoLoad;
  return well;
}

}  // namespace

void BuildFreeGift(SceneObject& window) {
  FreeGiftControl& offer = window.Add<FreeGiftControl>();
  engine::Image& well = AddShowcase(offer, "IDS_FREE_GIFT_TITLE");
  engine::Image& box = AddPicture(well, "GiftBg", {.size = {690, 506}}, "wheel/surprise");
  LetFloat(box, 8);
  offer.GiftBg = box.Object();
  offer.GiftItem = AddRewardCell(well, {}, 340);
  Hidden(*offer.GiftItem);
}

void BuildFreeGiftGold(SceneObject& window) {
  FreeGiftGoldControl& offer = window.Add<FreeGiftGoldControl>();
  engine::Image& well = AddShowcase(offer, "IDS_FREE_COINS_TITLE");
  LetFloat(AddPicture(well, "Coins", {.at = {0, 70}, .size = {380, 380}}, "shop/coins_2"), 8);
  engine::Text& coins = AddFigure(well, "Count", {.at = {0, -185}, .size = {400, 130}}, 110);
  coins.text = "+" + CountTextOf(Rewards::Read(FreeGifts::kCoins).at(0));
  coins.color = engine::Color::Rgb(0xffe27a);
  engine::Image& left = ui::AddImage(
      well, "Left", {.anchor = ui::kTopRight, .at = {-120, -60}, .size = {200, 80}}, "map/plate");
  AddPicture(left, "Video", {.anchor = ui::kLeft, .at = {48, 0}, .size = {58, 58}}, "ui/video");
  offer.proText = AddFigure(left, "Text", {.at = {34, 0}, .size = {110, 66}}, 48);
}
