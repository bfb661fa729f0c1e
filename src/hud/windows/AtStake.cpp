#include "hud/windows/AtStake.h"

#include <algorithm>
#include <string>
#include <utility>

#include "board/LevelFactory.h"
#include "core/bus/EventSystem.h"
#include "core/text/LocalizationText.h"
#include "core/windows/SceneTransition.h"
#include "core/windows/WindowFrame.h"
#include "engine/ui/Build.h"
#include "events/snail/SnailRacingData.h"
#include "events/volcano/VolcanoData.h"
#include "play/GameManager.h"
#include "services/adverts/MyAdRotator.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;
using engine::Motion;

namespace {

// The snail's and the pirate's levels have stakes of their own.
bool IsVolcanoRacing() { return VolcanoData::Instance()->IsRacing() && !AtStake::IsChallenge(); }

// The words stand above the pictures or, where room is short, beside them, on this share of the width.
constexpr float kBesideTwo = 0.46f, kBesideOne = 0.8f;
bool IsFlat(const ui::Place& well) { return well.size.y < 200; }
ui::Place FlatWords(float share) {
  return {.anchor = {{0, 0}, {share, 1}}, .at = {14, 0}, .size = {-28, -20}};
}
ui::Place FlatCards(float share) { return {.anchor = {{share, 0}, {1, 1}}, .size = {-20, -20}}; }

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

}  // namespace

bool AtStake::IsChallenge() {
  const GameData& player = *GameData::instance();
  return player.PirateKingId > 0 || player.IsDragonLevel();
}

void AtStake::LoseChallenge() {
  GameData& player = *GameData::instance();
  if (player.IsDragonLevel()) {
    Configure::instance()->GetSnailRacingData().Add_BalloonCount(-1);
  } else {
    player.CleanPiratePro(true);
  }
  LeaveForMap();
}

void AtStake::LeaveForMap() {
  const GameData& player = *GameData::instance();
  const Ref<SceneTransition> door = GameManager::current->toMap;
  door->scene = player.GetLevelMapName(player.ChooseMap);
  door->PerformTransition();
}

bool AtStake::GiveUp() {
  GameData& player = *GameData::instance();
  const Configure& settings = *Configure::instance();
  if (player.openedLevel >= player.AdOpenLevelIVedio) {
    const bool newest =
        player.openedLevel == LevelFactory::CurrentLevel && player.openedLevel < settings.maxLevel;
    player.AdScore += newest ? player.FirstFial : player.OldFial;
  }
  if (player.IsWinbuffCanAdd()) player.SaveWinbuffCoin(0);
  TellBoss(Choice::GivesUp);
  const Ref<MyAdRotator> adverts = MyAdRotator::current;
  if (player.firstPay != 0 || !adverts || !settings.CanShowIVedio2() || !adverts->IsInterstitialVideoLoaded())
    return false;
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_ADS_SHOW_INTERSTITIALS_VIDEO);
  return true;
}

void AtStake::TellBoss(Choice choice) {
  if (GameData::instance()->IsWinBuffBossLevel())
    EventSystem::PushDelayEvent(EventNameConfig::EVENT_OPEN_EVILTIPS, static_cast<int>(choice));
}

void AtStake::Created() {
  (Any() ? otherwise : Look<SceneObject>(Object()))->SetActive(false);
  const GameData& player = *GameData::instance();
  if (player.IsWinbuffCanShow()) {
    WinBuffObj->SetActive(true);
    WinBuffPic->sprite = "ui/streak_" + std::to_string(std::clamp(player.winbuffCoin, 1, 3));
    WinBuffText->text = "x" + std::to_string(player.winbuffCoin);
  }
  if (IsVolcanoRacing()) {
    VolcanObj->SetActive(true);
    VolcanText->text =
        std::to_string(VolcanoData::Instance()->PassLevel()) + "/" + std::to_string(VolcanoData::kStages);
  }
}

bool AtStake::Any() const { return GameData::instance()->IsWinbuffCanShow() || IsVolcanoRacing(); }

bool AtStake::Warn() {
  if (std::exchange(_warned, true) || (!IsChallenge() && !Any())) return false;
  if (IsChallenge()) ShowChallenge();
  winbuffAni->Play("winbuff_3");
  TellBoss(Choice::Hesitates);
  return true;
}

bool AtStake::BossWarns() const { return _warned && GameData::instance()->IsWinBuffBossLevel(); }

void AtStake::ShowChallenge() {
  Object().SetActive(true);
  otherwise->SetActive(false);
  WinBuffObj->SetActive(true);
  WinBuffText->text.clear();
  engine::Vec2& card = engine::UiRect::Of(*WinBuffObj)->place.size;
  card.x = card.y;  // the picture stands alone
  if (IsFlat(engine::UiRect::Of(Object())->place)) {
    engine::UiRect::Of(InfoText->Object())->place = FlatWords(kBesideOne);
    engine::UiRect::Of(*WinBuffObj->Parent())->place = FlatCards(kBesideOne);
  }
  if (GameData::instance()->IsDragonLevel()) {
    const int balloons = Configure::instance()->GetSnailRacingData().BalloonCount;
    WinBuffPic->sprite = "ui/balloons_" + std::to_string(std::clamp(balloons, 1, 3));
    InfoText->Say("IDS_SNAIL_RACING_TITLE_WIN_7");
  } else {
    WinBuffPic->sprite = "ui/pirate_flag";
    InfoText->Say("IDS_COMMON_PIRATEKING_WIN_9");
  }
}

AtStake& AddAtStake(const ui::Parent& panel, const ui::Place& place) {
  static const engine::ClipTable clips = {
      {.name = "winbuff_3", .length = 0.6, .motion = {Motion::Pop(1.12f), Motion::Rock(4)}}};
  engine::Image& well = AddWell(panel, "AtStake", place);
  AtStake& stake = well.Object().Add<AtStake>();
  stake.otherwise = nullptr;  // unless its window has something else to show
  stake.winbuffAni = well.Object().Add<Animator>().Use(clips);

  const bool flat = IsFlat(place);
  const ui::Place words =
      flat ? FlatWords(kBesideTwo) : ui::Place{.anchor = ui::kAlongTop, .at = {0, -72}, .size = {-60, 104}};
  const ui::Place cards =
      flat ? FlatCards(kBesideTwo) : ui::Place{.anchor = ui::kAlongBottom, .at = {0, 84}, .size = {-40, 140}};
  const engine::Vec2 card = flat ? engine::Vec2{186, 96} : engine::Vec2{250, 130};
  stake.InfoText =
      AddWords(well, "Info", words, "IDS_LEVEL_AT_STAKE", flat ? 36 : 42).Get<LocalizationText>();
  engine::UiRect& row = ui::AddRect(well, "Row", cards);
  row.Object().Add<engine::RowLayout>().spacing = {flat ? 4.f : 20.f, 0};
  Look<engine::Image> volcano;
  stake.WinBuffObj = AddCard(row, "WinBuff", card, "ui/streak_1", stake.WinBuffPic, stake.WinBuffText);
  stake.VolcanObj = AddCard(row, "Volcano", card, "ui/volcano", volcano, stake.VolcanText);
  return stake;
}
