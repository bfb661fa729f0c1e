#include "hud/windows/AtStake.h"

#include <algorithm>
#include <string>
#include <utility>

#include "core/bus/EventSystem.h"
#include "core/text/LocalizationText.h"
#include "core/widgets/AnimatedButton.h"
#include "core/windows/SceneTransition.h"
#include "core/windows/WindowFrame.h"
#include "engine/World.h"
#include "engine/motion/Tween.h"
#include "engine/ui/Build.h"
#include "events/snail/SnailRacingData.h"
#include "events/volcano/VolcanoData.h"
#include "play/GameManager.h"
#include "play/LevelLoss.h"
#include "services/adverts/MyAdRotator.h"
#include "shop/lives/Lives.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::Motion;

namespace {

constexpr engine::Color kGold = engine::Color::Rgb(0xffe08a);

// Until the player may move, a level costs no more than its life.
bool HasBegun() { return LevelLoss::IsStillPossible(); }

// The snail's and the pirate's levels have stakes of their own.
bool IsVolcanoAtStake(bool byClosing) {
  return !byClosing && HasBegun() && VolcanoData::Instance()->IsRacing() && !AtStake::IsChallenge();
}

bool IsStreakAtStake() {
  const GameData& player = *GameData::instance();
  return HasBegun() && player.winbuffCoin > 0 && player.IsWinbuffAtStake();
}

// The pirate king takes the steps of a voyage, if any were made.
bool IsChallengeAtStake(bool byClosing) {
  if (!HasBegun()) return false;
  const LevelKind kind = KindOfLevel();
  return kind == LevelKind::Snail ||
         (kind == LevelKind::Pirate && !byClosing && GameData::instance()->piratekingPro > 0);
}

// A coin level pays at its end.
bool IsSilverAtStake() {
  return KindOfLevel() == LevelKind::Coin && GameData::instance()->silverCoinCount > 0;
}

// He comes again, with his gift, as long as the streak lasts.
bool IsBossAtStake() { return HasBegun() && KindOfLevel() == LevelKind::Boss; }

// What a level can cost beside its life.
bool HasMoreThanALife(bool byClosing) {
  return IsChallengeAtStake(byClosing) || IsStreakAtStake() || IsVolcanoAtStake(byClosing) ||
         IsSilverAtStake();
}

const char* WarningText() {
  const LevelKind kind = KindOfLevel();
  if (kind == LevelKind::Pirate) return "IDS_COMMON_PIRATEKING_WIN_9";
  if (kind != LevelKind::Snail) return "IDS_LEVEL_LEAVE_ANYWAY";
  const bool isLast = Configure::instance()->GetSnailRacingData().BalloonCount == 1;
  return isLast ? "IDS_SNAIL_LAST_BALLOON" : "IDS_SNAIL_RACING_TITLE_WIN_7";
}

// The words stand above the pictures or, where room is short, beside them, on what those leave.
bool IsFlat(const ui::Place& well) { return well.size.y < 200; }

SceneObject& AddCard(const ui::Parent& row, std::string_view name, engine::Vec2 size, std::string picture,
                     Look<engine::Image>& image, Look<engine::Text>& text) {
  engine::UiRect& card = ui::AddRect(row, name, {.size = size});
  image =
      ui::AddImage(card, "Picture", {.anchor = ui::kLeft, .at = {size.y / 2, 0}, .size = {size.y, size.y}},
                   std::move(picture));
  text =
      AddFigure(card, "Text", {.anchor = ui::kAll, .at = {size.y / 2, 0}, .size = {-size.y, 0}}, size.y / 2);
  card.Object().SetActive(false);
  return card.Object();
}

// A picture without a number.
void StandAlone(SceneObject& card) {
  engine::Vec2& size = engine::UiRect::Of(card)->place.size;
  size.x = size.y;
}

}  // namespace

bool AtStake::IsAnything(bool byClosing) {
  return KindOfLevel() == LevelKind::Snail || Lives::IsAtStake() || HasMoreThanALife(byClosing);
}

bool AtStake::IsChallenge() {
  const LevelKind kind = KindOfLevel();
  return kind == LevelKind::Pirate || kind == LevelKind::Snail;
}

void AtStake::LoseChallenge() {
  CountLostChallenge();
  LeaveForMap();
}

void AtStake::CountLostChallenge() {
  if (KindOfLevel() == LevelKind::Snail) {
    Configure::instance()->GetSnailRacingData().Add_BalloonCount(-1);
  } else {
    GameData::instance()->CleanPiratePro(true);
  }
}

void AtStake::LeaveForMap() {
  const GameData& player = *GameData::instance();
  GameManager::current->EndPlay(GameModes::Quit);
  const Ref<SceneTransition> door = GameManager::current->toMap;
  door->scene = player.GetLevelMapName(player.ChooseMap);
  door->PerformTransition();
}

bool AtStake::GiveUp() {
  GameData& player = *GameData::instance();
  const Configure& settings = *Configure::instance();
  if (player.openedLevel >= player.AdOpenLevelIVedio) {
    const bool newest = IsRoadLevel(player.openedLevel) && player.openedLevel < settings.maxLevel;
    player.AdScore += newest ? player.FirstFial : player.OldFial;
  }
  player.LoseWinbuff();
  TellBoss(Choice::GivesUp);
  const Ref<MyAdRotator> adverts = MyAdRotator::current;
  if (player.firstPay != 0 || !adverts || !settings.CanShowIVedio2() || !adverts->IsInterstitialVideoLoaded())
    return false;
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_ADS_SHOW_INTERSTITIALS_VIDEO);
  return true;
}

void AtStake::TellBoss(Choice choice) {
  if (KindOfLevel() == LevelKind::Boss)
    EventSystem::PushDelayEvent(EventNameConfig::EVENT_OPEN_EVILTIPS, static_cast<int>(choice));
}

void AtStake::Created() {
  const GameData& player = *GameData::instance();
  const bool isSnail = KindOfLevel() == LevelKind::Snail;  // it has lives of its own
  const bool costsLife = isSnail || Lives::IsAtStake();
  (IsAnything(byClosing) ? otherwise : Look<SceneObject>(Object()))->SetActive(false);
  LifeObj->SetActive(costsLife);
  if (isSnail) LifePic->sprite = "snail/life";
  if (IsChallengeAtStake(byClosing)) ShowChallenge();
  if (IsStreakAtStake()) {
    WinBuffObj->SetActive(true);
    WinBuffPic->sprite = "ui/streak_" + std::to_string(std::clamp(player.winbuffCoin, 1, 3));
    WinBuffText->text = "x" + std::to_string(player.winbuffCoin);
  }
  if (IsVolcanoAtStake(byClosing)) {
    VolcanObj->SetActive(true);
    VolcanText->text =
        std::to_string(VolcanoData::Instance()->PassLevel()) + "/" + std::to_string(VolcanoData::kStages);
  }
  PrizeObj->SetActive(IsSilverAtStake() || IsBossAtStake());
  if (IsSilverAtStake()) {
    PrizePic->sprite = "obstacles/silver_coin";
    PrizeText->text = "x" + std::to_string(player.silverCoinCount);
  } else {
    StandAlone(*PrizeObj);
  }
  Arrange();
}

// Beside words that must stay readable, many cards are smaller.
void AtStake::Arrange() {
  constexpr float kEdge = 14, kWords = 330;
  const engine::UiRect& well = *engine::UiRect::Of(Object());
  engine::UiRect& row = *engine::UiRect::Of(*LifeObj->Parent());
  const float cards = row.Get<engine::RowLayout>()->Needed().x;
  const float room = IsFlat(well.place) ? well.Width() - kWords - 4 * kEdge : row.Width();
  const float scale = std::min(1.f, room / std::max(1.f, cards));
  row.Object().SetLocalScale(scale);
  if (!IsFlat(well.place)) return;
  const float taken = cards * scale;
  row.place = {.anchor = ui::kRight, .at = {-kEdge - taken / 2, 0}, .size = {cards, 96}};
  engine::UiRect::Of(InfoText->Object())->place = {
      .anchor = ui::kAll, .at = {-taken / 2, 0}, .size = {-taken - 4 * kEdge, -20}};
}

bool AtStake::Warn() {
  if (std::exchange(_warned, true) || !HasMoreThanALife(byClosing)) return false;
  InfoText->Say(WarningText());
  InfoText->color = kGold;
  winbuffAni->Play("winbuff_3");
  AskAgain();
  TellBoss(Choice::Hesitates);
  return true;
}

void AtStake::AskAgain() {
  wayOut->AskAnew();
  const Ref<engine::Image> plate = wayOut->Get<engine::Image>();
  plate->sprite = "ui/button_red";
  plate->color = {};
  wayOut->Object().Child("Text")->Get<LocalizationText>()->Say("IDS_LEVEL_LEAVE");
  wayOut->Object().SetLocalScale(1.2f);
  engine::Tween::Scale(wayOut, 1, 0.4).Ease(engine::Ease::OutBack);
}

// The boss's card belongs to the warning, also while the player looks at the board.
void AtStake::Activated() {
  if (BossWarns()) TellBoss(Choice::Hesitates);
}

void AtStake::Deactivated() {
  if (!engine::world().Quitting() && BossWarns()) TellBoss(Choice::GoesOn);
}

bool AtStake::BossWarns() const { return _warned && KindOfLevel() == LevelKind::Boss; }

void AtStake::ShowChallenge() {
  const int balloons = Configure::instance()->GetSnailRacingData().BalloonCount;
  WinBuffObj->SetActive(true);
  WinBuffText->text.clear();
  StandAlone(*WinBuffObj);
  WinBuffPic->sprite = KindOfLevel() == LevelKind::Snail
                           ? "ui/balloons_" + std::to_string(std::clamp(balloons, 1, 3))
                           : "ui/pirate_flag";
}

AtStake& AddAtStake(const ui::Parent& panel, const ui::Place& place) {
  static const engine::ClipTable clips = {
      {.name = "winbuff_3", .length = 0.6, .motion = {Motion::Pop(1.12f), Motion::Rock(4)}}};
  engine::Image& well = AddWell(panel, "AtStake", place);
  AtStake& stake = well.Object().Add<AtStake>();
  stake.otherwise = nullptr;  // unless its window has something else to show
  stake.winbuffAni = well.Object().Add<Animator>().Use(clips);

  const bool flat = IsFlat(place);
  constexpr ui::Place words{.anchor = ui::kAlongTop, .at = {0, -72}, .size = {-60, 104}};
  constexpr ui::Place cards{.anchor = ui::kAlongBottom, .at = {0, 84}, .size = {-40, 140}};
  const engine::Vec2 card = flat ? engine::Vec2{186, 96} : engine::Vec2{250, 130};
  stake.InfoText = AddWords(well, "Info", words, "IDS_LEVEL_AT_STAKE", 42).Get<LocalizationText>();
  engine::UiRect& row = ui::AddRect(well, "Row", cards);
  row.Object().Add<engine::RowLayout>().spacing = {flat ? 4.f : 20.f, 0};
  Look<engine::Image> volcano;
  Look<engine::Text> life;
  stake.LifeObj = AddCard(row, "Life", {card.y, card.y}, "ui/heart", stake.LifePic, life);
  life->Get<engine::UiRect>()->place = ui::Filling(card.y * 0.14f);
  life->text = "-1";
  stake.WinBuffObj = AddCard(row, "WinBuff", card, "ui/streak_1", stake.WinBuffPic, stake.WinBuffText);
  stake.VolcanObj = AddCard(row, "Volcano", card, "ui/volcano", volcano, stake.VolcanText);
  stake.PrizeObj = AddCard(row, "Prize", card, "ui/gift_closed", stake.PrizePic, stake.PrizeText);
  return stake;
}
