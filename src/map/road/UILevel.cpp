#include "map/road/UILevel.h"

#include <array>
#include <utility>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/bus/EventNameConfig.h"
#include "core/sound/SoundManager.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "map/rewards/ChallengeLevelAwardControl.h"
#include "map/rewards/LevelGifts.h"
#include "map/road/MapScene.h"
#include "map/road/Pass.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

// The map looks nodes up by their names before they start.
void UILevel::Created() {
  const GameData& player = *GameData::instance();
  level = player.GetLevelMapMax(player.ChooseMap - 1) + Object().SiblingIndex();
  number->text = std::to_string(level);
  Object().SetName(std::to_string(level));
}

void UILevel::Started() {
  CurLevelInfo = LevelFactory::GetLevel(level);
  const int opened = GameData::instance()->openedLevel;
  if (level == opened) return ShowCurrent();
  if (level < opened) return ShowOpened();
  ShowLocked();
}

bool UILevel::IsDifficult() const { return CurLevelInfo->DifficultyLevelGrade != 0; }

void UILevel::ShowCurrent() {
  MapScene& map = *MapScene::instance;
  GameData& player = *GameData::instance();
  status = MAP_LEVEL_STATUS::CURRENT;
  background->sprite = IsDifficult() ? map.currentBackgroundSprite2 : map.currentBackgroundSprite;
  anim->Play("Current");
  AddEvilBtn();
  if (level == Configure::instance()->maxLevel) {
    Start(ShowSeasonGet(), "ShowSeasonGet");
    ShowStars(player.GetLevelStar(level));
  }
  if (Pass::IsUnderWay()) return IsShowPassLevelAward();

  LevelGifts::GiveQuietly(level);
  map.RefreshPersonPositionToCurrentLevel();
  Start(GuideShow(), "GuideShow");
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_OPEN_DAILYREWARDS);
}

void UILevel::ShowOpened() {
  const MapScene& map = *MapScene::instance;
  GameData& player = *GameData::instance();
  status = MAP_LEVEL_STATUS::OPENED;
  background->sprite = IsDifficult() ? map.openedBackgroundSprite2 : map.openedBackgroundSprite;
  const bool hasNewStars = map.IsPassOf(level) && std::exchange(player.PassLevelAddStarNum2, 0) > 0;
  if (hasNewStars) player.MapPassReturnMapVfxRunning = true;
  TryStartMovePersonForPassFlow();
  if (hasNewStars) return CelebrateStars();
  ShowStars(player.GetLevelStar(level));
}

// Those of a first win fly in; better ones are simply there.
void UILevel::CelebrateStars() {
  const int won = GameData::instance()->GetLevelStar(level);
  if (Pass::MovesOn()) {
    Start(ShowStarEffectCoroutineWrapper(won), "ShowStarEffect");
    return;
  }
  Start(PassGoldVfxOnlyCoroutineWrapper(), "PassGoldVfxOnly");
  ShowStars(won);
  MapScene::instance->CountAllStars();
}

void UILevel::ShowLocked() {
  const MapScene& map = *MapScene::instance;
  status = MAP_LEVEL_STATUS::LOCKED;
  background->sprite = IsDifficult() ? map.lockedBackgroundSprite2 : map.lockedBackgroundSprite;
  stars->SetActive(false);
  plate->Object().SetActive(true);
  number->Object().SetParent(&plate->Object(), false);
  number->Object().SetLocalScale(0.68f);
  IsShowPassLevelAward();
  for (std::size_t i = 0; i < AwardBtn.size(); ++i) AwardBtn[i]->SetActive(i == 0);
}

void UILevel::ShowStars(int count) {
  const MapScene& map = *MapScene::instance;
  int place = 0;
  for (const auto& star : {star1, star2, star3})
    star->sprite = ++place <= count ? map.starGoldSprite : map.starGreySprite;
}

void UILevel::SetStarPic(int num) {
  if (num < 0 || num > 2) return;
  std::array{star1, star2, star3}[static_cast<std::size_t>(num)]->sprite = MapScene::instance->starGoldSprite;
  SoundManager::current()->PlayStarSound(num);
  anim->Play("LevelBtnHit_A");
}

// The sign of the streak's boss, if he waits in this level.
void UILevel::AddEvilBtn() {
  GameData& player = *GameData::instance();
  if (!player.IsPirateBossOpen(CurLevelInfo.get(), true)) return;
  engine::Instantiate(Configure::EvilBtn(), {.parent = &background->Object()});
  player.LogEvent("UILevel-" + std::to_string(CurLevelInfo->LevelNumber));
}

void UILevel::IsShowPassLevelAward() {
  if (status == MAP_LEVEL_STATUS::OPENED || !LevelGifts::IsWrapped(level)) return;
  if (PassAwardObj) PassAwardObj->Destroy();
  PassAwardObj = engine::Instantiate(MapScene::instance->PassAwardEffect, {.parent = &Object()});
}

void UILevel::HidePassAwardObj() {
  if (PassAwardObj) PassAwardObj->SetActive(false);
}

// The last level stays the current one, so no figure moves on from it; its event still shows what it gained.
Steps UILevel::ShowSeasonGet() {
  const Look<SceneObject> button = MapScene::instance->SeasonBtn;
  if (GameData::instance()->ActivityCollectStateId == 2 && button->ActiveInScene()) co_await ShowEventGains();
}

// --- Neither the game nor a tool calls these ---

void UILevel::ChallengeLevelAwardClick() {
  const Look<SceneObject> panel = MapScene::instance->ChallengeLevelAwardShowTemplate;
  if (!panel) return;
  const bool hasButton = !AwardBtn.empty() && AwardBtn[0];
  panel->SetActive(hasButton);
  if (hasButton) {
    panel->SetPosition(AwardBtn[0]->Position() + engine::Vec3{-1, 1});
    panel->Get<ChallengeLevelAwardControl>()->init(level);
  }
  SoundManager::current()->CoinPayAudio();
}
