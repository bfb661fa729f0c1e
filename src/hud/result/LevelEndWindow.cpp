#include "hud/result/LevelEndWindow.h"

#include <algorithm>

#include "core/sound/SoundManager.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/SceneTransition.h"
#include "engine/base/Text.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "events/collect/Festival.h"
#include "events/piggy/GoldenPigEffectControl.h"
#include "hud/bar/HeaderScore.h"
#include "map/developer/AutoRun.h"
#include "map/rewards/LevelGifts.h"
#include "play/GameManager.h"
#include "services/adverts/MyAdRotator.h"
#include "shop/videos/GoldCoinTips.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::Tween;

namespace {

// Where the coins of a win come from, in the window.
constexpr engine::Vec2 kStarCoins{55, -225}, kLoot{-190, -660}, kParcel{330, 545};

bool IsShown(const Ref<SceneObject>& object) { return object && object->ActiveInScene(); }

void PopUp(SceneObject& panel) {
  panel.SetLocalScale(0);
  Tween::Scale(panel, 1, 0.25).Ease(engine::Ease::OutBack);
}

}  // namespace

LevelEndWindow::LevelEndWindow()
    : Subscriber({EventNameConfig::EVENT_CLOSE_LEVELENDWINDOW, EventNameConfig::EVENT_CLOSE_SHOWADS2,
                  EventNameConfig::EVENT_StarFlyEndCoinShow, EventNameConfig::EVENT_DOUBLECOIN_BYVIDEO},
                 Hears::SinceCreated) {}

void LevelEndWindow::Created() {
  GameData& player = *GameData::instance();
  player.LevelEndGetGold = player.LevelPassGoldNum = 0;
  if (GameManager::current) GameManager::current->DieUpdateFreeItem();
  ShowOnceStaret();
}

// Other windows of its canvas come up in front of it.
void LevelEndWindow::Started() { Object().SetSiblingIndex(0); }

void LevelEndWindow::ShowOnceStaret() {
  if (!GameManager::current || !std::exchange(FirstLoad, false)) return;
  const GameModes mode = GameManager::current->GameMode;
  if (mode == GameModes::TimeUp || mode == GameModes::OutOfMoves || mode == GameModes::MissionFailed) {
    SoundManager::current()->PlayMusic(SoundManager::LevelLoseMusic);
    Start(DropMissionFailedBoard(), "DropMissionFailedBoard");
  } else if (mode == GameModes::LevelCleared) {
    GameData::instance()->SendLevelComplete(GameData::instance()->openedLevel);
    Start(CountScore(), "CountScore");
  }
  constexpr float kGiftRow = 180;
  const bool pays = Configure::instance()->ShowStar3Gift() && PaysForStars();
  Star3Gift->SetActive(pays);
  if (!pays && KindOfLevel() != LevelKind::Coin) engine::UiRect::Of(Bg->Object())->place.size.y -= kGiftRow;
}

int LevelEndWindow::StarCoins(int stars) const {
  return (stars > 0 ? OneStarCoinNum : 0) + (stars > 1 ? TwoStarCoinNum : 0) +
         (stars > 2 ? ThreeStarCoinNum : 0);
}

// Takes the win in its first frame; all that follows is a show.
Steps LevelEndWindow::CountScore() {
  if (KindOfLevel() == LevelKind::Coin) {
    FinishCoinLevel();
    ShowAnimation->Play("LevelWin_In1");
    if (HeaderScore::current) Start(setScore(HeaderScore::current->score), "setScore");
    ShowSilver(Bg->Object());
    button_jump->SetActive(true);
    for (const auto& button : {button_next, button_ad_next, button_ad}) button->SetActive(false);
    co_return;
  }
  ShowAnimation->Object().SetActive(false);
  StartEffectObj->SetActive(false);
  const Win win = TakeWin();
  if (win.piggyCoins > 0) co_await ShowPiggyBank(win.piggyCoins);
  if (win.volcano) co_await ShowVolcano();

  SoundManager::current()->PlayMusic(SoundManager::LevelWonMusic);
  if (GameData::instance()->IsHardLevelType()) {
    Bg->sprite = HardBg;
    Bg1->sprite = HardBg1;
  }
  allowClick = true;
  const Ref<SceneObject> lanterns = AddCollectCoinBar(Object());
  Star3GiftTaken->SetActive(win.oldStars == 3);
  CoinNumberText->Object().SetActive(GetGoldNum < 1);  // else it comes to be counted up
  ShowAnimation->Object().SetActive(true);
  if (win.piggyCoins > 0 || win.volcano) {  // else they come with the window
    PopUp(ShowAnimation->Object());
    if (lanterns) PopUp(*lanterns);
  }
  ShowAnimation->Play("LevelWin_In" + std::to_string(win.stars));
  Start(setScore(win.score), "setScore");
  if (GetGoldNum > 0) Start(OnPlayCoinShowAni(GetGoldNum), "OnPlayCoinShowAni");
  if (_loot.Left() > 0) ShowGoldFlyEffect(kLoot, _loot);
  if (win.firstPass && win.level < NotReturnMapLevel) Start(ShowLevelGift(win.level + 1), "ShowLevelGift");
  LogWin(win);
  if (!AutoRun::PlaysItself()) co_await Seconds(NewRecordTime.at(static_cast<std::size_t>(win.stars - 1)));
  if (win.newRecord) NewRecord->SetActive(true);
  co_await NextFrame();
  if (!AutoRun::PlaysItself()) co_return;
  LogRunWin(win);
  LevelEndWindowClickMap();
}

Steps LevelEndWindow::ShowPiggyBank(int coins) {
  const Ref<SceneObject> bank = engine::Instantiate(GoldenPigEffect, {.parent = &Object()});
  if (!bank) co_return;
  bank->Get<GoldenPigEffectControl>()->UpdateCoinEffect(coins);
  co_await While([bank] { return IsShown(bank); });
}

Steps LevelEndWindow::ShowVolcano() {
  co_await NextFrame();  // the back key goes to the newer of two windows
  const Ref<SceneObject> panel = OpenWindow(Configure::VolcanoPanel(), "CanvasH");
  co_await While([panel] { return IsShown(panel); });
}

Steps LevelEndWindow::setScore(int score) {
  constexpr int kNumbers = 25;
  co_await Seconds(ScoreShowTime);
  const int step = std::max(1, score / kNumbers);
  for (int shown = 0; shown < score;) {
    shown = std::min(shown + step, score);
    LevelNumber->text = engine::Grouped(shown);
    co_await Seconds(LevelNumberAttTime);
  }
}

// The coins come out of their chest and pour into the purse.
Steps LevelEndWindow::OnPlayCoinShowAni(int coins) {
  co_await Seconds(0.65);
  CoinShowAni->Object().SetActive(true);
  CoinShowAni->Play("LevelEndWindow_Coin15");
  co_await Seconds(0.1);
  CoinNumberText->text = "0";
  CoinNumberText->Object().SetActive(true);
  CoinNumberText1->SetActive(true);
  const Look<Animator> beside = CoinNumberText1->Get<Animator>();
  const Look<Animator> number = CoinNumberText->Get<Animator>();
  number->Play("LevelEndWindow_CoinText2");
  beside->Play("LevelEndWindow_CoinText2");
  co_await engine::ClipLength(beside, "LevelEndWindow_CoinText2");
  ShowGoldFlyEffect(kStarCoins, _starCoins);
  co_await Tween::Value(CoinNumberText, 0, static_cast<float>(coins), 0.5, [this](float value) {
    CoinNumberText->text = std::to_string(static_cast<int>(value));
  });
  Star3GiftTaken->SetActive(coins == StarCoins(3));
}

// No map comes before the next level, where its parcel would lie.
Steps LevelEndWindow::ShowLevelGift(int level) {
  const Goods goods = LevelGifts::Unwrap(level);
  const Incoming coins = IncomingOf(goods, EnumAll::ITEM_ID::Gold);
  if (coins.Left() < 1) co_return;
  co_await Seconds(1);
  const Ref<SceneObject> number = engine::Instantiate(Configure::UpNumText(), {.parent = &Object()});
  number->SetLocalPosition(kParcel);
  SceneObject& text = number->Child(0);
  text.Get<engine::Text>()->text = "+" + std::to_string(coins.Left());
  AddPicture(text, "Parcel", {.at = {-140, 0}, .size = {120, 120}}, "ui/gift_closed");
  number->Destroy(3);
  ShowGoldFlyEffect(kParcel, coins);
}

// With a video at hand the coins of three stars can be doubled.
void LevelEndWindow::UpdateNextBtnByAB(int startShowNum) {
  const Ref<MyAdRotator> adverts = MyAdRotator::current;
  if (!adverts) return;
  const bool canDouble =
      startShowNum == 3 && Configure::instance()->s5_ab_double_coin == 1 && adverts->IsVideoLoaded();
  button_next->SetActive(!canDouble);
  button_ad->SetActive(canDouble);
  button_ad_next->SetActive(canDouble);
}
