// From a tap on a node to the window of its level.
#include <algorithm>
#include <utility>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/bus/EventNameConfig.h"
#include "core/sound/SoundManager.h"
#include "core/tables/ActivityRow.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "engine/scene/Templates.h"
#include "events/volcano/VolcanoData.h"
#include "map/MapWindows.h"
#include "map/developer/AutoRun.h"
#include "map/entry/ObjectivesNewControl.h"
#include "map/rewards/LevelGifts.h"
#include "map/road/MapScene.h"
#include "map/road/Pass.h"
#include "map/road/UILevel.h"
#include "shop/lives/Lives.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "tutorial/guide/HintManager.h"

namespace {

constexpr int kAlbumLevel = 41;
constexpr int kFirstLevelFromMap = 6;

bool BringsBoosters(int level) { return std::ranges::count(GameData::BeginBoosterUnlockLevels, level) > 0; }

// Behind its window no level of the road may open: that would be played in place of the race's, or for it.
bool IsAtRace() { return MapWindows::AnyOpen({"PirateKing(Clone)", "SnailRacingPopup(Clone)"}); }

bool OpensVolcano(int level) {
  return Configure::instance()->s5_ab_open_volcano == 1 &&
         GameData::instance()->GetOpenLevel(ActivityRow::Volcano) == level;
}

}  // namespace

void UILevel::LevelClick(bool, bool fromPassFlowQueue) {
  MapScene& map = *MapScene::instance;
  GameData& player = *GameData::instance();
  Configure& settings = *Configure::instance();
  player.isMoreStar = false;
  if (map.IsChangingScene() || std::exchange(player.IsOpenAuto, false)) return;
  if (status == MAP_LEVEL_STATUS::LOCKED || Pass::IsUnderWay() || IsAtRace()) return;

  map.GuideHand->SetActive(false);
  settings.level = level;
  SoundManager::current()->ButtonClickAudio();
  if (!Lives::CanPlay()) return EventSystem::PushDelayEvent(EventNameConfig::EVENT_LIFEBUTTON_CLICK);

  ChooseLevel({.number = level});
  const bool afterWin = std::exchange(GuideOpen, false);
  if (!AutoRun::PlaysItself() && (afterWin || (fromPassFlowQueue && BringsBoosters(level)))) {
    if (afterWin) ShowWhatItBrings();
    Start(WaitShowGuide(BringsBoosters(level)), "WaitShowGuide");
  } else if (level == 1 && player.openedLevel == 1) {
    map.GoToPlayNew();
  } else {
    OpenLevelWin();
  }
}

void UILevel::OpenLevelWin() {
  MapScene::instance->ObjectivesButtonClick(CurLevelInfo->DifficultyLevelGrade);
}

void UILevel::ShowWhatItBrings() {
  MapScene& map = *MapScene::instance;
  const Configure& settings = *Configure::instance();
  if (level == settings.AppraiseOpenLevel && engine::store().GetInt(Configure::is_pingfen_ok) == 0) {
    map.PingfenButtonClick();
    waitCloseWin = map.PingfenWin;
  } else if (level == kAlbumLevel) {
    map.PuzzleCollectButtonClick();
    waitCloseWin = map.PuzzleCollectWin;
  }

  if (LevelGifts::IsWrapped(level)) {
    waitCloseWin = map.ShowLevelGift(level);
  } else if (level == settings.RemoveAdsOpenLevel && MapScene::IsRemoveAdsDue()) {
    waitCloseWin = map.OfferRemoveAds();
  }

  if (!OpensVolcano(level)) return;
  VolcanoData::Instance()->IsGuide = true;
  VolcanoData::Instance()->SetNextTime();
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_VOLCANO_TIP, false);
}

Steps UILevel::WaitShowGuide(bool curGuide) {
  const Configure& settings = *Configure::instance();
  co_await Seconds(0.5);
  co_await MapWindows::Gone(waitCloseWin);
  if (level == kFirstLevelFromMap)
    co_await While([&settings] { return settings.HaveWaitOpen() && !ObjectivesNewControl::IsOpen(); });
  co_await Until([] { return MapWindows::MayCome() || ObjectivesNewControl::IsOpen() || IsAtRace(); });
  if (OpensVolcano(level)) co_return;  // the race leads in

  // The player was quicker. What they chose stands, unless a lesson waits in this level's window.
  const Ref<ObjectivesNewControl> open = SceneObject::FindFirst<ObjectivesNewControl>();
  if (open && !curGuide) co_return;
  const bool isThisLevels = open && IsRoadLevel(level) && !open->Get<Popup>()->IsClosing();
  if (open && !isThisLevels) {
    EventSystem::PushDelayEvent(EventNameConfig::EVENT_CLOSE_OBJECTIVESNEW);
    co_await While(ObjectivesNewControl::IsOpen);
  }
  if (MapScene::instance->IsChangingScene() || IsAtRace()) co_return;
  if (!isThisLevels) {
    ChooseLevel({.number = level});
    OpenLevelWin();
  }
  if (!curGuide || !engine::templates().Has(Configure::GuideManager())) co_return;
  OpenGuide(FrontCanvas("CanvasH"));
  co_await Seconds(0.4);
  EventSystem::PushDelayEvent(EventNameConfig::EVENT_OBJECTIVESNEW_GUIDE_MASK, 1);
}

// The very first level is pointed out.
Steps UILevel::GuideShow() {
  co_await NextFrame();
  if (level == 1 && GameData::instance()->firstLoading == 0 && !AutoRun::PlaysItself())
    OpenGuide(SceneObject::Find("MapBtnWin"));
}

void UILevel::OpenGuide(Ref<SceneObject> canvas) {
  if (!engine::templates().Has(Configure::GuideManager())) return;
  const Ref<SceneObject> guide = engine::Instantiate(Configure::GuideManager(), {.parent = canvas.get()});
  if (guide) guide->Get<HintManager>()->gameCamera = MapScene::instance->GameCamera;
}
