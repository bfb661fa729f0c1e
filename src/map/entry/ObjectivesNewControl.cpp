#include "map/entry/ObjectivesNewControl.h"

#include <algorithm>
#include <utility>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/bus/EventNameConfig.h"
#include "core/sound/SoundManager.h"
#include "core/text/Localization.h"
#include "core/text/LocalizationText.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/SceneTransition.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/files/Store.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Text.h"
#include "hud/LevelTitle.h"
#include "hud/bar/FruitCounter.h"
#include "hud/bar/drop_itemControl.h"
#include "map/bars/MapSwitches.h"
#include "map/hard/HardLevel.h"
#include "map/road/MapScene.h"
#include "play/GameManager.h"
#include "services/adverts/Videos.h"
#include "shop/lives/Lives.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

constexpr std::string_view kWaitOpen = "ObjectivesNew";
constexpr int kBadge = 5;  // in place of a number of stars

}  // namespace

ObjectivesNewControl::ObjectivesNewControl()
    : Subscriber({EventNameConfig::EVENT_UPDATE_MAPSENCE_ITEM, EventNameConfig::EVENT_LOOK_VIDEO_BACK,
                  EventNameConfig::EVENT_CLOSE_OBJECTIVESNEW,
                  EventNameConfig::EVENT_OBJECTIVESNEW_GUIDE_MASK}) {}

bool ObjectivesNewControl::IsOpen() { return SceneObject::FindFirst<ObjectivesNewControl>() != nullptr; }

// --- It comes and goes ---

void ObjectivesNewControl::Created() {
  GameData& player = *GameData::instance();
  player.beginChooseOne = player.beginChooseTwo = player.beginChooseThree = 0;
}

void ObjectivesNewControl::Activated() {
  Configure& settings = *Configure::instance();
  level = LevelFactory::GetLevelToPlay(GameData::instance()->GetRealLevelNumber());
  settings.CurLevelDrop = settings.CurLevelCollect = 0;
  showTitle();
  showObjectives();
  ShowStars();
  ShowDrop();
  updateItems();
  if (starToGold.size() > 2) starToGold[2]->SetActive(settings.ShowStar3Gift() && PaysForStars());
}

void ObjectivesNewControl::Started() {
  ShowLives();
  GameData::instance()->OpenedLevelWin = true;
  Configure::instance()->WaitOpen = kWaitOpen;
  CheckHaveLoadAd();
  CheckWinBuff();
  PlayBtnText->SetActive(!IsRetry());
  PlayBtnText1->SetActive(IsRetry());
  LendBoosters();
  Start(HintAtBoosters(), "HintAtBoosters");
  Every(
      1,
      [this] {
        updateItems();
        ShowLives();
      },
      "ShowItemChoose");
  AutoLevel();
}

void ObjectivesNewControl::Deactivated() {
  if (MapScene::instance && GameData::current && !engine::scenes().Unloading())
    MapScene::instance->ShowGuideHandFun();
}

void ObjectivesNewControl::Destroyed() {
  if (Configure::current && Configure::current->WaitOpen == kWaitOpen) Configure::current->WaitOpen.clear();
  if (GameManager::current) GameManager::current->IsAgainWin = false;
}

void ObjectivesNewControl::EventProcess(std::string_view cmd, const Value& p) {
  if (cmd == EventNameConfig::EVENT_UPDATE_MAPSENCE_ITEM) updateItems();
  if (cmd == EventNameConfig::EVENT_LOOK_VIDEO_BACK) AdServiceVideoBack();
  if (cmd == EventNameConfig::EVENT_CLOSE_OBJECTIVESNEW) Close();
  if (cmd == EventNameConfig::EVENT_OBJECTIVESNEW_GUIDE_MASK) ShowMask(p.Int() == 1);
}

bool ObjectivesNewControl::IsRetry() const {
  return GameManager::current && GameManager::current->IsAgainWin;
}

// --- What it tells of the level ---

void ObjectivesNewControl::showTitle() {
  const GameData& player = *GameData::instance();
  switch (KindOfLevel()) {
    case LevelKind::Pirate:
      return LevelNumberText->Say(Localization::Get("IDS_COMMON_PIRATEKING_WIN_1") + " " +
                                  player.HardLevelName);
    case LevelKind::Boss:
      return LevelNumberText->Say(player.LeveNameShow);
    default:
      LevelNumberText->Say(LevelTitle(LevelFactory::CurrentLevel));
  }
}

void ObjectivesNewControl::showObjectives() {
  constexpr std::size_t kFruit = 4, kPicture = 5;
  if (TargetList.empty()) return;
  const std::vector<std::string>& names = level->GetObstacleNameList();
  for (std::size_t i = 0; i < kFruit; ++i) {
    const bool asked = 2 * i + 1 < names.size() && !names[2 * i].empty();
    TargetList[i]->Object().SetActive(asked);
    if (asked) TargetList[i]->SetObstacleName(names[2 * i]);
  }
  TargetList[kFruit]->Object().SetActive(level->BananaCount > 0);
  TargetList[kPicture]->Object().SetActive(level->PuzzleHide && level->PuzzleType >= 0);
  if (std::ranges::count_if(TargetList, [](const auto& each) { return each->Object().ActiveSelf(); }) < 3)
    return;
  TargetListObj->SetLocalScale(1.4f);
  TargetListObj->Get<engine::Layout>()->spacing.x = -16;
}

void ObjectivesNewControl::ShowStars() {
  constexpr int kLastLevelWithHand = 5;
  if (Stars.empty()) return;
  star = IsOnTheRoad() || KindOfLevel() == LevelKind::Hard ? StarsWonBefore() : kBadge;
  int place = 0;
  for (const Look<SceneObject>& each : Stars) each->SetActive(star != kBadge && ++place <= star);
  PirateKingPic->SetActive(star == kBadge);
  StarPic->SetActive(star != kBadge);
  GuideHand->SetActive(star == 0 && GameData::instance()->openedLevel <= kLastLevelWithHand);
}

// What a win brings for the events that are open: the snail's steps and the silver chests have their own.
void ObjectivesNewControl::ShowDrop() {
  constexpr int kOrdinary = 0, kDifficult = 1, kHard = 2, kPirateKing = 3, kLastLevelOfAll = 120;
  GameData& player = *GameData::instance();
  Configure& settings = *Configure::instance();
  dropObj->Object().SetActive(false);
  const LevelKind levelKind = KindOfLevel();
  const bool isPirate = levelKind == LevelKind::Pirate, isHard = levelKind == LevelKind::Hard;
  if (!isPirate && !isHard && !IsOnTheRoad()) return;
  const int number = LevelFactory::CurrentLevel;
  const bool isNew = isPirate || (star == 0 && (isHard || number >= player.openedLevel));
  const int kind = isPirate                           ? kPirateKing
                   : isHard                           ? kHard
                   : level->DifficultyLevelGrade == 1 ? kDifficult
                                                      : kOrdinary;

  settings.IsDropCollectLevel = player.IsDropLevel(star) && settings.CollectCanDrop(0);
  if (Stars.empty()) return;
  if (!player.updateDropItemNum(number, isNew, kind, true)) {
    ShowPuzzleAdd();
  } else if (player.openedLevel <= kLastLevelOfAll || settings.s5_ab_season != 0) {
    dropObj->Object().SetActive(true);
    dropObj->SetInfo(player.DropId, player.DropNum);
  }
  player.DropNum = player.DropId = 0;
  if (!settings.IsDropCollectLevel) return;
  dropObj->Object().SetActive(true);
  dropObj->ShowCollectItem();
}

void ObjectivesNewControl::ShowPuzzleAdd() {
  constexpr int kCard = 4;
  const Configure& settings = *Configure::instance();
  if (!settings.IsPuzzleAddBuff || KindOfLevel() != LevelKind::Pirate || settings.AddPuzzleMax > 2) return;
  dropObj->Object().SetActive(true);
  dropObj->SetInfo(kCard, 2);
}

void ObjectivesNewControl::ShowLives() {
  const bool unlimited = Lives::IsUnlimited() && KindOfLevel() != LevelKind::Snail;  // it has its own
  InfiniteLifeObj->SetActive(unlimited);
  InfiniteLifeObj2->SetActive(unlimited);
  livesLeft->Object().Parent()->SetActive(IsRetry() && !unlimited);
  livesLeft->text = std::to_string(Configure::instance()->life);
}

void ObjectivesNewControl::CheckWinBuff() {
  for (const Look<engine::Image>& picture : {WinBuffPic, WinBuffPic2}) {
    picture->SetEnabled(false);
    if (VideoType.empty()) ShowWinStreak(*picture, WinBuffRes);
  }
}

// --- The way in ---

// A developer's run begins at its first level; a lost one is tried again where it is.
void ObjectivesNewControl::AutoLevel() {
  const Configure& settings = *Configure::instance();
  if (!settings.AutoRunLevel) return;
  if (!GameManager::current || (!IsRetry() && settings.LevelFailCur == 0)) {
    GameData::instance()->SaveOpendedLevel(settings.LevelStart);
    ChooseLevel({.number = settings.LevelStart});
  }
  PlayGameClick();
}

void ObjectivesNewControl::PlayGameClick() {
  constexpr int kPlayPressed = 12;
  GameData& player = *GameData::instance();
  if (player.IsLoadingShow || _leaves || _drawsBooster || IsShowAds || Get<Popup>()->IsClosing()) return;
  if (!LevelFactory::HasLayout(player.GetRealLevelNumber()))
    return player.ErrorShow("IDS_LEVEL_NOT_BUILT", true, "CanvasO");
  if (!Lives::PayForLevel()) return AskForLives();
  _leaves = true;
  GuideHand->SetActive(false);
  StartBtn->interactable = false;
  SoundManager::current()->PlayGameClickSound();
  if (!VideoType.empty()) player.LevelEvent(kPlayPressed);
  PlayEffect();
}

void ObjectivesNewControl::PlayEffect() {
  GameData& player = *GameData::instance();
  HandOverBoosters();
  if (IsOnTheRoad() && player.GoInMaxLevel < LevelFactory::CurrentLevel) {
    player.GoInMaxLevel = LevelFactory::CurrentLevel;
    engine::store().SetInt(Configure::string_video_goin_max_level, player.GoInMaxLevel);
  }
  transition->scene = "PlayNew";
  transition->PerformTransition();
}

// On the map the window stays, and with it the level that it stands for.
void ObjectivesNewControl::AskForLives() {
  if (GameManager::current) return LeaveLevel("ShopLife");
  if (!SceneObject::Find("ShopLife(Clone)")) OpenWindow(Configure::ShopLifeWin(), "CanvasW");
}

// --- With a video, and a special piece for it ---

void ObjectivesNewControl::CheckHaveLoadAd() { ShowAdPlayBtn(GameData::instance()->IsVideoCanUseInLevel()); }
void ObjectivesNewControl::UpdateAdShow() { ShowAdPlayBtn(Videos::IsReady()); }

void ObjectivesNewControl::ShowAdPlayBtn(bool show) {
  const bool offered = show && GameData::instance()->openedLevel >= Configure::instance()->level_ads_level &&
                       !level->ShowHint && !IsRetry();
  PlayGameADBtn->SetActive(offered);
  StarBtnObj->SetActive(!offered);
}

void ObjectivesNewControl::PlayGameClickByAd() {
  if (_leaves || _drawsBooster || IsShowAds) return;
  if (!Lives::CanPlay()) return AskForLives();
  IsShowAds = true;
  Start(ShowVideo(), "ShowVideo");
}

Steps ObjectivesNewControl::ShowVideo() {
  if (Videos::IsReady()) {
    co_await NextFrame();
    Videos::Show(VideoType.empty() ? "OpeningAds" : VideoType);
    co_await While(Videos::IsPlaying);
    co_await Seconds(0.5);  // its reward comes by then; after one that was closed early the next is ready
  } else {
    Videos::Request();
  }
  if (_drawsBooster) co_return;
  IsShowAds = false;
  UpdateAdShow();
}

// Other windows' videos end with the same event.
void ObjectivesNewControl::AdServiceVideoBack() {
  if (IsShowAds && !_leaves && !std::exchange(_drawsBooster, true)) Start(PlayGame(), "PlayGame");
}

Steps ObjectivesNewControl::PlayGame() {
  GameData& player = *GameData::instance();
  ShowAdPlayBtn(false);
  co_await NextFrame();
  const auto roll = static_cast<float>(engine::random().rewards.Range(0, 100));
  player.beginChooseFourRandomId = roll < player.ItemProByAd1 ? 1 : roll < player.ItemProByAd2 ? 2 : 0;
  AdItemObj->sprite = AdItemIconRes.at(static_cast<std::size_t>(player.beginChooseFourRandomId));
  AdEffectObj->SetActive(true);
  co_await Seconds(2);
  player.beginChooseFour = 1;
  player.UpdateVideoUseTimeInLevel();
  _drawsBooster = IsShowAds = false;
  PlayGameClick();
}

// --- The way out ---

bool ObjectivesNewControl::OnBack() {
  if (VideoType.empty()) Close();
  return true;
}

void ObjectivesNewControl::Close() {
  if (_leaves || _drawsBooster || IsShowAds || GameData::instance()->IsLoadingShow) return;
  Get<Popup>()->MenuCloseClickAudio();
  CloseWithFun();
  if (!_leaves) Get<Popup>()->Close();
}

void ObjectivesNewControl::CloseWithFun() {
  if (GameManager::current) return LeaveLevel("");
  ForgetLevel();
  GameData::instance()->isTenFree = false;
  if (!MapScene::instance) return;
  MapScene::instance->RefreshPersonPositionToCurrentLevel();
}

void ObjectivesNewControl::LeaveLevel(std::string_view OpenWin) {
  GameData& player = *GameData::instance();
  if (player.IsLoadingShow || std::exchange(_leaves, true)) return;
  player.isTenFree = false;
  GameManager::current->EndPlay(GameModes::Quit);
  transition->scene = player.GetLevelMapName(player.ChooseMap);
  transition->PerformTransition(OpenWin);
}
