// The doors to shops, gifts, offers and settings.
#include "core/sound/SoundManager.h"
#include "core/windows/PopupOpener.h"
#include "engine/ui/Canvas.h"
#include "map/MapWindows.h"
#include "map/road/MapScene.h"
#include "services/adverts/MyAdRotator.h"
#include "shop/rewards/GiftControl.h"
#include "shop/rewards/RewardPopups.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using MapWindows::AnyOpen;

// --- How windows open ---

void MapScene::OpenOnce(Ref<SceneObject>& window, std::string_view path, std::string_view canvas,
                        bool NotAddBg) {
  if (!window) CurOpenWin = window = OpenWindow(path, canvas, NotAddBg);
}

Ref<SceneObject> MapScene::OpenOnce(const Ref<PopupOpener>& opener, std::string_view canvas, bool NotAddBg) {
  const std::string& path = opener->popupPrefab;
  if (IsChangingScene() || SceneObject::Find(path.substr(path.rfind('/') + 1) + "(Clone)")) return nullptr;
  opener->OpenPopup(false, canvas, NotAddBg);
  return CurOpenWin = opener->popup;
}

Steps MapScene::AfterRewards() {
  co_await Seconds(0.5);
  co_await MapWindows::AllClosed();
}

// Lets a part of the top bar shine through the windows for as long as it is needed there. It takes no taps
// meanwhile, and does not look as if it did.
Steps MapScene::KeepInFront(Look<SceneObject> part, int order, std::function<bool()> needed) {
  const Look<engine::Canvas> canvas = part->Get<engine::Canvas>();
  const auto answer = [this, part](bool on) {
    part->Get<engine::CanvasGroup>()->interactable = on;
    for (const Look<SceneObject>& plus : Pluses) plus->SetActive(on);
  };
  while (needed()) {
    canvas->layer = engine::SortingLayer::UILayer;
    canvas->order = order;
    canvas->overrides = true;
    answer(MapWindows::NoneOpen());
    co_await NextFrame();
  }
  if (canvas->order != order) co_return;  // something else still needs it
  canvas->overrides = false;
  answer(true);
}

// --- Shops ---

void MapScene::LifeButtonClick(bool openMust) {
  if (!SceneObject::Find("ShopLife(Clone)")) ShopLifePopup->OpenPopup(openMust);
}

void MapScene::ShopLifeButtonClick() {
  if (!SceneObject::Find("DailyRewardsPopup(Clone)")) OpenOnce(ShopLifePopup);
}

void MapScene::ShopWinButtonClick() {
  if (!SceneObject::Find("DailyRewardsPopup(Clone)") && !MapWindows::RewardInTheWay())
    OpenOnce(ShopWinPopup, "CanvasH", true);
}

void MapScene::Shop3ButtonClick() {
  const bool weekend = Configure::instance()->s5_ab_endless == 2;
  OpenOnce(Shop3Win, weekend ? Configure::Shop6() : Configure::Shop3(), "Canvas", true);
}

void MapScene::LuckySpinButtonClick() {
  const Ref<PopupOpener> wheel =
      Configure::instance()->s5_ab_luckyspin2 != 0 ? luckySpinPopupNew : luckySpinPopup;
  if (!OpenOnce(wheel)) return;
  const int inFrontOfIt = wheel->popup->Root().Get<engine::Canvas>()->order + 1;
  Start(KeepInFront(GoldObj, inFrontOfIt, [wheel] { return MapWindows::IsShown(wheel->popup); }),
        "KeepInFront");
}

// --- Offers ---

void MapScene::FreeGiftButtonClick() { OpenOnce(FreeGiftPopup); }
void MapScene::OnClickFreeGiftGold() { OpenOnce(FreeGiftGoldWin, Configure::FreeGiftGold()); }
void MapScene::GoldCoinButtonClick() { OpenOnce(GoldCoinTipPopup); }
void MapScene::LimitedTimeGiftButtonClick() {
  OpenOnce(LimitedTimeGiftWin, Configure::LimitedTimeGift(), "CanvasH");
}
void MapScene::ThanksGivingGiftButtonClick() { OpenOnce(ThanksGivingGiftWin, Configure::ThanksGivingGift()); }
void MapScene::ThanksGivingGiftButtonClick2() {
  OpenOnce(ThanksGivingGiftWin2, Configure::ThanksGivingGift2());
}
void MapScene::WorldCupGiftButtonClick() { OpenOnce(WorldCupGiftWin, Configure::CollectActivityWindow()); }
void MapScene::PingfenButtonClick() { OpenOnce(PingfenWin, Configure::PingfenWin()); }
void MapScene::OnClickRemoveAds() { OpenOnce(RemoveAdsWin, Configure::RemoveAds()); }

// --- The reward window ---

void MapScene::FreeGift3ButtonClick() {
  if (FreeGiftWin || IsChangingScene()) return;
  GiftPopup->OpenPopup();
  CurOpenWin = FreeGiftWin = GiftPopup->popup;
}

void MapScene::FreeGift2ButtonClick(EnumAll::OutputType outPutType, std::string_view awardStr, bool GetItem,
                                    std::string_view sceneName, float IsGoldAddWait, bool ShowDouble) {
  // What has to be granted is never turned away.
  if (!GetItem && (FreeGiftWin || IsChangingScene())) return;
  GiftPopup->OpenPopup(true, "CanvasH");
  CurOpenWin = FreeGiftWin = GiftPopup->popup;
  if (awardStr.empty()) return;
  FreeGiftWin->Get<GiftControl>()->SetCommonInfo({.itemList = std::string(awardStr),
                                                  .outPutType = outPutType,
                                                  .GetItem = GetItem,
                                                  .sceneName = std::string(sceneName),
                                                  .IsGoldAddWait = IsGoldAddWait,
                                                  .ShowDouble = ShowDouble});
}

// --- Videos ---

void MapScene::PlayVideoAd() { Start(_PlayVideoAd(), "_PlayVideoAd"); }

Steps MapScene::_PlayVideoAd() {
  constexpr int kVideo = 3;
  if (!MyAdRotator::current) co_await NextFrame();
  const Ref<MyAdRotator> adverts = MyAdRotator::current;
  if (!adverts) co_return;
  if (!adverts->IsVideoLoaded()) {
    GameData::instance()->SendUserAdData(kVideo);
    adverts->RequestVideo();
    co_return;
  }
  SoundManager::current()->PlayClickSound();
  co_await Seconds(0.1);
  adverts->ShowVideoFast();
}

// --- Settings ---

void MapScene::SystemButtonClick() {
  if (MapWindows::RewardInTheWay() || AnyOpen({"CollectPopup(Clone)"})) return;
  if (OpenOnce(SystemPopup)) SetSystemWin(CurOpenWin);
}

void MapScene::EditHeadInfo() {
  if (!AnyOpen({"SystemHead(Clone)"})) CurOpenWin2 = OpenWindow(Configure::SystemHead(), "CanvasH");
}

void MapScene::ShowQuitWin() { CurOpenWin = OpenWindow(Configure::Out(), "CanvasH"); }

// --- Neither the game nor a tool calls these ---

void MapScene::AwardItemPopupButtonClick() { OpenOnce(SocialAwardItemWin, Configure::SocialAwardItem()); }

void MapScene::Fuli3ButtonClick() { OpenOnce(Fuli3Popup); }

Steps MapScene::LimitedTimeGiftButtonClickWait() {
  co_await AfterRewards();
  LimitedTimeGiftButtonClick();
}

void MapScene::OpenGoldCoinEndTip() { OpenOnce(GoldCoinEndTipPopup); }

Steps MapScene::TanksGiftButtonClickWait() {
  co_await AfterRewards();
  ThanksGivingGiftButtonClick();
}

Steps MapScene::_OnViewAdCompleted() {
  GameData::instance()->EarnPlayerCoin(100);
  SoundManager::current()->CoinAddAudio();
  co_await Seconds(0.1);
}

void MapScene::ShopWinGiftButtonClick(std::string_view str) {
  if (RewardPopups::IsBusy() || IsChangingScene()) return;
  GiftPopup->OpenPopup(false, "CanvasH");
  GiftPopup->popup->Get<GiftControl>()->SetItemInfo(str);
}
