#include <algorithm>
#include <utility>

#include "board/LevelFactory.h"
#include "core/sound/SoundManager.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/SceneTransition.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "hud/result/FlyGold.h"
#include "hud/result/LevelEndWindow.h"
#include "map/developer/AutoRun.h"
#include "map/rewards/StarChest.h"
#include "play/GameManager.h"
#include "services/adverts/MyAdRotator.h"
#include "shop/rewards/GiftControl.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::Tween;
using engine::Vec2;
using engine::Vec3;

void LevelEndWindow::EventProcess(std::string_view cmd, const Value&) {
  if (cmd == EventNameConfig::EVENT_CLOSE_LEVELENDWINDOW) {
    LevelEndWindowClickMap();
  } else if (cmd == EventNameConfig::EVENT_CLOSE_SHOWADS2) {
    if (_awaitsAdvert) ChangeMap();
  } else if (cmd == EventNameConfig::EVENT_DOUBLECOIN_BYVIDEO) {
    GetDoubleByVideo();
  }
}

bool LevelEndWindow::OnBack() {
  const bool jumps = button_jump->ActiveSelf();
  if (jumps || (allowClick && !GameData::instance()->IsLoadingShow)) Get<Popup>()->MenuCloseClickAudio();
  jumps ? JumpOnClick() : LevelEndWindowClickMap();
  return true;
}

// --- The way out ---

void LevelEndWindow::LevelEndWindowClickMap(std::string_view _OpenWin) {
  OpenWin = _OpenWin;
  GameData& player = *GameData::instance();
  if (!allowClick || player.IsLoadingShow) return;
  GameManager::current->EndPlay(GameModes::Quit);
  toMap->scene = player.GetLevelMapName(player.ChooseMap);
  if (AutoRun::PlaysItself()) {
    if (GoOnRunning()) toMap->scene = "PlayNew";
  } else {
    player.LevelEvent(10);
    if (OpenWin.empty() && player.openedLevel <= NotReturnMapLevel) {
      ChooseLevel({});
      toMap->scene = "PlayNew";
    }
  }
  if (!ShowAdvertFirst()) ChangeMap();
}

void LevelEndWindow::ChangeMap() {
  _awaitsAdvert = false;
  GameData::instance()->LevelEndGetGold = GameData::instance()->LevelPassGoldNum = _toArrive;
  toMap->PerformTransition(OpenWin);
}

// Videos and plain adverts take turns. True: the way goes on when the video's notice has been closed.
bool LevelEndWindow::ShowAdvertFirst() {
  GameData& player = *GameData::instance();
  if (player.firstPay != 0) return false;
  const bool doubled = std::exchange(IsDouble, false);
  const Ref<MyAdRotator> adverts = MyAdRotator::current;
  if (player.AdScore < player.ScoreNeed || AutoRun::PlaysItself() || doubled || !adverts ||
      player.openedLevel < player.AdOpenLevelIVedio)
    return false;
  if (Configure::instance()->CanShowIVedio() && adverts->IsInterstitialVideoLoaded() && player.isShowIVedio) {
    player.isShowIVedio = false;
    _awaitsAdvert = true;
    EventSystem::PushDelayEvent(EventNameConfig::EVENT_ADS_SHOW_INTERSTITIALS_VIDEO);
    return true;
  }
  if (adverts->IsInterstitialsLoaded()) {
    player.isShowIVedio = true;
    EventSystem::PushDelayEvent(EventNameConfig::EVENT_ADS_SHOW_INTERSTITIALS);
  } else {
    player.SendUserAdData(2);
  }
  return false;
}

void LevelEndWindow::JumpOnClick() {
  GameManager::current->GoldCoinEndTipPopup->OpenPopup(false, "CanvasH", true);
  Get<Popup>()->Close();
}

// After many losses of one level a video may help.
void LevelEndWindow::OpenObjectivesNew() {
  Configure& settings = *Configure::instance();
  if (settings.life <= 0 && settings.timerInfinite <= 0) return LevelEndWindowClickMap("ShopLife");
  if (Get<Popup>()->IsClosing()) return;
  Get<Popup>()->Close();
  if (settings.OneLevelFailPlayVideoCur < settings.OneLevelFailPlayVideoMax &&
      settings.OneLevelFailCur >= settings.OneLevelFailMax) {
    ++settings.OneLevelFailPlayVideoCur;
    OpenWindow(Configure::AdProp(), "Canvas");
  } else {
    OpenWindow(Configure::ObjectivesNew(), "CanvasO");
  }
}

// --- Twice the coins for a video ---

void LevelEndWindow::ADBtnOnClick() {
  const Ref<MyAdRotator> adverts = MyAdRotator::current;
  if (!adverts || !adverts->IsVideoLoaded()) return;
  GameData::instance()->VideoRequestType = "DoubleCoin";
  adverts->ShowVideoFast();
}

void LevelEndWindow::GetDoubleByVideo() {
  if (std::exchange(_doubled, true)) return;
  IsDouble = true;
  Start(OnPlayerDoubleCoin(), "OnPlayerDoubleCoin");
}

Steps LevelEndWindow::OnPlayerDoubleCoin() {
  constexpr Vec2 kFrom{55, -225};
  for (const auto& button : {button_next, button_ad_next, button_ad}) button->SetActive(false);
  GameData& player = *GameData::instance();
  const int coins = StarCoins(3);
  player.LevelEndGetGold = player.LevelPassGoldNum = 2 * coins;
  player.EarnPlayerCoin(coins);
  const Incoming more(EnumAll::ITEM_ID::Gold, coins);
  _toArrive += coins;
  CoinNumberText->Object().SetActive(true);
  CoinNumberText1->SetActive(true);
  CoinNumberText->text = std::to_string(coins);
  co_await Seconds(0.5);
  CoinShowAni->Play("LevelEndWindow_Dubble");
  Tween::Value(CoinNumberText, static_cast<float>(coins), static_cast<float>(2 * coins), 0.5,
               [this](float value) { CoinNumberText->text = std::to_string(static_cast<int>(value)); });
  co_await Seconds(0.5);
  CoinNumberText->text = std::to_string(2 * coins);
  co_await FlyCoins(kFrom, more);
  co_await Seconds(0.3);
  LevelEndWindowClickMap();
}

// --- The star box ---

// Opened, it is empty: a second press finds nothing.
void LevelEndWindow::StartBoxBtnClick() {
  if (!StarPer || StarPer->filled < 1) return;
  StarPer->filled = 0;
  GuideHand->SetActive(false);
  StartEffectObj->SetActive(false);
  const Ref<SceneObject> gift = OpenWindow(Configure::Gift(), "CanvasO");
  if (!gift) return;
  const Ref<GiftControl> control = gift->Get<GiftControl>();
  control->SetCommonInfo({.itemList = StarItemInfo,
                          .outPutType = EnumAll::OutputType::level,
                          .GetItem = true,
                          .chest = StarChest::kPicture});
  control->PlayAni("Gift_A");
  GameData& player = *GameData::instance();
  player.SaveStartAwardId(player.startAwardId + 1);
  allowClick = true;
  if (player.openedLevel == 5) Start(WaitForStarGift(gift), "WaitForStarGift");
}

// Then a hand points at the way on.
Steps LevelEndWindow::WaitForStarGift(Ref<SceneObject> gift) {
  co_await While([gift] { return static_cast<bool>(gift); });
  GuideHand->SetLocalPosition({0, -460, 0});
  GuideHand->SetActive(true);
}

// --- Coins fly into the purse ---

void LevelEndWindow::ShowGoldFlyEffect(Vec2 from, Incoming coins) {
  Start(FlyCoins(from, std::move(coins)), "FlyCoins");
}

Steps LevelEndWindow::FlyCoins(Vec2 from, Incoming coins) {
  constexpr int kCoins = 5;
  Running last;
  for (int i = 0; i < kCoins; ++i) {
    last = Start(FlyCoin(from, coins.Share(kCoins - i), i == kCoins - 1), "FlyCoin");
    co_await Seconds(0.1);
  }
  co_await last;
}

// Past the edge of the panel: score and record are being read.
Steps LevelEndWindow::FlyCoin(Vec2 from, Incoming coins, bool last) {
  const Vec3 pastPanel{800, std::max(0.f, from.y)};
  if (const Ref<SceneObject> coin = engine::Instantiate(GoldFlyEffectTemplate, {.parent = &Object()})) {
    auto& random = engine::random().show;
    coin->SetLocalPosition(from + Vec2{random.Range(-50.f, 50.f), random.Range(-25.f, 25.f)});
    coin->Get<FlyGold>()->ShowInit();
    co_await Seconds(0.5);
    const Vec3 start = coin->Position(), aside = Object().World().Apply(pastPanel),
               purse = GoldIcon->Position();
    co_await Tween::Value(coin, 0, 1, 0.5, [coin, start, aside, purse](float share) {
      coin->SetPosition(GameData::GetBezierPoint(share, start, aside, purse));
    }).Ease(engine::Ease::InQuad);
    coin->Destroy();
  }
  _toArrive = std::max(0, _toArrive - coins.Left());
  coins.Land();
  GoldIcon->Get<Animator>()->Play("Icon");
  if (last) SoundManager::current()->CoinAddAudio();
}
