#include "shop/spin/FortuneWheelManager.h"

#include <algorithm>

#include "core/sound/SoundManager.h"
#include "core/text/Label.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "engine/World.h"
#include "engine/device/WallClock.h"
#include "engine/scene/Scenes.h"
#include "services/adverts/MyAdRotator.h"
#include "services/adverts/Videos.h"
#include "shop/rewards/OwedRewards.h"
#include "shop/rewards/RewardFlights.h"
#include "shop/rewards/StarAwardItemControl.h"
#include "shop/videos/VideoOfferButton.h"
#include "shop/windows/ShopParts.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::Motion;
using Event = EventNameConfig;

namespace {

constexpr float kFlight = 1.5f;  // of coins and lives to their counters

bool GiftCostsVideo() { return Configure::instance()->s5_ab_luckyspinnew == 1; }

}  // namespace

FortuneWheelManager::FortuneWheelManager()
    : WheelWindow(WheelSectors::OfFirstWheel(), {Event::EVENT_LOOK_VIDEO_BACK_LUCKYSPIN}) {}

void FortuneWheelManager::Activated() {
  if (MyAdRotator::current) MyAdRotator::current->HideBanner();
}

void FortuneWheelManager::Started() {
  WheelWindow::Started();
  GiftObj->SetActive(!Configure::IsRussiaWithNoAds());
  GiftBarNum(false);
}

void FortuneWheelManager::Deactivated() {
  WheelWindow::Deactivated();
  LowerHomes();
  const Ref<MyAdRotator> adverts = MyAdRotator::current;
  if (!adverts || engine::scenes().Unloading() || engine::world().Quitting()) return;
  if (adverts->IsBannersLoaded() && !GameData::instance()->AdServiceIsHide())
    EventSystem::PushDelayEvent(Event::EVENT_ADSERVICE_BANNER_SHOW);
}

void FortuneWheelManager::Update() {
  const bool usedUp = LuckySpins::IsDayUsedUp() && !_isStarted;
  const bool noVideos = LuckySpins::SpinsToday() > 0 && !_isStarted && Configure::IsRussiaWithNoAds();
  GiftGet->SetActive(usedUp);
  NextDayTimerText->text = TimeToMidnight(engine::wallClock().Local());
  StopButton->Object().SetActive(!usedUp && !noVideos && !GetAwardObj->ActiveSelf());
  ShowSpinButton(LuckySpins::SpinsToday() == 0);
  StartInfoText->Object().SetActive(!_isStarted);
  if (_isStarted) return;
  if (StartInfoText->KeyString != Status()) StartInfoText->Say(Status());
  GiftBarNum(false);
}

const char* FortuneWheelManager::Status() const {
  if (LuckySpins::IsDayUsedUp()) return "IDS_COMMON_LUCKYSPINPOPUP_WIN_6";
  if (LuckySpins::SpinsToday() == 0) return "IDS_COMMON_LUCKYSPINPOPUP_WIN_3";
  if (LuckySpins::CoolDown() > 0) return "IDS_COMMON_LUCKYSPINPOPUP_WIN_8";
  return Videos::IsReady() ? "IDS_COMMON_LUCKYSPINPOPUP_WIN_5" : "IDS_COMMON_LUCKYSPINPOPUP_WIN_7";
}

bool FortuneWheelManager::OnBack() {
  GetButtonClick();
  return WheelWindow::OnBack();
}

// --- A spin ---

void FortuneWheelManager::StopButtonClick() {
  LuckySpins::CheckDay();
  if (!MaySpin() || LuckySpins::IsDayUsedUp()) return;
  LuckySpins::SpinsToday() == 0 ? TurnWheel() : AskForVideo();
}

void FortuneWheelManager::EventProcess(std::string_view, const Value&) {
  if (LuckySpins::IsDayUsedUp()) return;
  if (!LuckySpins::IsGiftDue()) return TurnWheel();
  Start(ShowSpin(std::nullopt, LuckySpins::ClaimGift()), "ShowSpin");
}

void FortuneWheelManager::TurnWheel() {
  const LuckySpins::Spin spin = LuckySpins::SpinFirstWheel(_sectors);
  const int gift = LuckySpins::IsGiftDue() && !GiftCostsVideo() ? LuckySpins::ClaimGift() : 0;
  Start(ShowSpin(spin, gift), "ShowSpin");
}

Steps FortuneWheelManager::ShowSpin(std::optional<LuckySpins::Spin> spin, int gift) {
  co_await While([this] { return _isStarted; });
  _isStarted = true;
  GiftPreviewFun(false);
  if (spin) {
    co_await Turn({.slot = spin->slot,
                   .seconds = 4,
                   .pace = {{0, 0, 0, 0}, {0.5f, 0.5f, 1.875f, 1.875f}, {1, 1, 0, 0}}});
    if (spin->owed != 0) co_await GiveAward(*_sectors[spin->slot], spin->owed);
  }
  if (gift != 0) co_await ShowGiftFunAD(gift);
  _isStarted = false;
}

// Coins and lives fly to their counters; all else waits to be collected.
Steps FortuneWheelManager::GiveAward(WheelSector sector, int owed) {
  const bool flies = sector.IconId == WheelSector::kCoins || sector.IsLives();
  if (!flies) co_await Seconds(0.6);  // to see where it has stopped
  const Goods goods = OwedRewards::Settle(owed);
  if (sector.IsLives() || sector.IconId == WheelSector::kSpecial) {
    GameData::instance()->AdAddLifeOne = true;
    ReleaseLifeBar(kFlight);
  }
  if (flies) {
    SoundManager::current()->CoinAddAudio();
    const Incoming coins = IncomingOf(goods, EnumAll::ITEM_ID::Gold);
    if (coins.Left() > 0) FlyCoinsHome(CoinIcon->Position(), 0, coins);
  } else {
    const bool special = sector.IconId == WheelSector::kSpecial;
    co_await OfferToCollect(goods, special ? "LuckySpinPopup_Itemlist_2A" : "LuckySpinPopup_Itemlist_1A");
  }
  GiftBarNum(true);
  if (LuckySpins::SpinsToday() > 1) LuckySpins::StartCoolDown();
}

Steps FortuneWheelManager::ShowGiftFunAD(int owed) {
  if (!GiftCostsVideo()) co_await Seconds(1);
  GameData& player = *GameData::instance();
  player.AdAddLifeOne = true;
  co_await OfferToCollect(OwedRewards::Settle(owed), "LuckySpinPopup_Itemlist_3A");
  player.AdAddLifeOne = false;
}

Steps FortuneWheelManager::OfferToCollect(Goods goods, std::string clip) {
  if (goods.empty()) co_return;
  SoundManager::current()->CoinPayAudio();
  for (const Look<SceneObject>& part : {GetAwardObj, GetAwardObjBg, GetButton}) part->SetActive(true);
  ItemList->Show(goods);
  AwardAni->Play(clip);
  _collected = false;
  co_await Until([this] { return _collected; });
  GetAwardObjBg->SetActive(false);
  GetButton->SetActive(false);
  co_await ShowGoToPackage(IncomingOf(goods, EnumAll::ITEM_ID::Gold));
  GetAwardObj->SetActive(false);
  EventSystem::PushDelayEvent(Event::EVENT_UPDATE_MAPSENCE_COIN);
}

Steps FortuneWheelManager::ShowGoToPackage(Incoming coins) {
  constexpr double kSeconds = 1.05;
  const std::vector<Ref<SceneObject>> homes = FlyHome(ItemList->cells, coins, PackageObj, 0.3f, kSeconds);
  co_await Seconds(kSeconds);
  co_await ArriveIn(homes, 0.4f);
  LowerHomes();
  PackageObj->SetActive(false);
}

void FortuneWheelManager::GiftBarNum(bool afterSpin) {
  const auto lit =
      static_cast<std::size_t>(std::clamp(LuckySpins::SpinsToday(), 0, LuckySpins::kSpinsForGift));
  for (std::size_t i = 0; i < GiftBar.size(); ++i) GiftBar[i]->SetActive(i < lit);
  if (!afterSpin || lit == 0) return;
  GiftBarEffect->SetPosition(GiftBar[lit - 1]->Position());
  GiftBarEffect->Get<engine::Particles>()->Play();
}

// --- Its looks ---

namespace {

void AddGiftBar(FortuneWheelManager& spins, SceneObject& stage) {
  engine::Image& bar =
      ui::AddImage(stage, "GiftBar", {.at = {-20, 520}, .size = {680, 96}}, "ui/progress_frame");
  spins.GiftObj = bar.Object();
  for (std::size_t i = 0; i < spins.GiftBar.size(); ++i) {
    const ui::Place place{.at = {-260 + 116 * static_cast<float>(i), 2}, .size = {76, 76}};
    AddPicture(bar, "Empty", place, "ui/star_empty");
    spins.GiftBar[i] = AddPicture(bar, "Mark", place, "ui/star_full").Object();
  }
  spins.GiftBarEffect = AddSparkles(bar, "Burst", {}, {.count = 12, .spread = 70, .loops = false}).Object();
  ui::AddButton(bar, "GiftBox", {.at = {345, 10}, .size = {150, 150}}, {.sprite = "shop/box"})
      .onClick.Add(&spins, [&spins] { spins.GiftPreviewFun(!spins.GiftPreview->ActiveSelf()); });
  engine::Image& preview =
      ui::AddImage(bar, "GiftPreview", {.at = {230, -185}, .size = {500, 230}}, kTealCard);
  AddRewardRow(preview, "Items", {.size = {440, 170}}).Show(Rewards::Read(WheelSectors::GiftBarReward()));
  spins.GiftPreview = Hidden(preview);
}

void AddPrizePanel(FortuneWheelManager& spins, SceneObject& stage) {
  static const engine::ClipTable clips = {
      {.name = "LuckySpinPopup_Itemlist_1A", .length = 0.3, .motion = {Motion::ScaleIn()}},
      {.name = "LuckySpinPopup_Itemlist_2A", .length = 0.5, .motion = {Motion::ScaleIn(), Motion::Glow()}},
      {.name = "LuckySpinPopup_Itemlist_3A", .length = 0.7, .motion = {Motion::ScaleIn(), Motion::Rock(8)}}};
  engine::UiRect& prize = ui::AddRect(stage, "Prize", {.at = {0, -90}});
  spins.AwardAni = prize.Object().Add<Animator>().Use(clips);
  engine::Image& card = ui::AddImage(prize, "Card", {.size = {760, 400}}, "ui/window_panel");
  AddRays(card, {}, 520);
  spins.GetAwardObjBg = card.Object();
  spins.ItemList = AddRewardRow(prize, "Items", {.size = {660, 310}}, 270);
  spins.ItemList->look = {.showBg = true, .showEffect = true};
  spins.GetAwardObj = Hidden(prize);
}

}  // namespace

void BuildLuckySpinPopup(SceneObject& window) {
  constexpr ui::Place kButton{.at = {0, -830}, .size = {560, 160}};
  FortuneWheelManager& spins = window.Add<FortuneWheelManager>();
  SceneObject& stage = BuildWheelWindow(spins, kButton);
  spins.StopButton->onLoading = OpenVideoLoad;
  spins.CoinIcon = ui::AddRect(stage, "CoinIcon", {.at = {0, 200}}).Object();
  spins.StartInfoText =
      AddLabel(stage, "Status", {.at = {0, -700}, .size = {980, 70}}, "", {.size = 46, .outlineWidth = 5});
  spins.NextDayTimerText = AddClockPlate(stage, "NextDay", {.at = kButton.at, .size = {420, 110}});
  spins.GiftGet = spins.NextDayTimerText->Object().Parent();
  AnimatedButton& collect = AddGoldButton(stage, "CollectPrizeBtn", kButton, "IDS_REWARD_TAKE");
  collect.onClick.Add(&spins, &FortuneWheelManager::GetButtonClick);
  spins.GetButton = Hidden(collect);
  AddGiftBar(spins, stage);
  spins.PackageObj = AddBag(window);
  AddPrizePanel(spins, stage);
}
