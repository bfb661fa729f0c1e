#include "hud/bar/Header.h"

#include <algorithm>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "core/widgets/Button.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/PopupManager.h"
#include "engine/World.h"
#include "engine/base/Text.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/motion/Collider.h"
#include "engine/ui/Text.h"
#include "engine/ui/UiRect.h"
#include "hud/LevelTitle.h"
#include "hud/bar/FruitCounter.h"
#include "map/developer/AutoRun.h"
#include "play/GameManager.h"
#include "services/adverts/MyAdRotator.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "tutorial/guide/HintManager.h"

namespace {

// The slots that a tap can use; the last two act at once instead of being armed.
constexpr std::string_view kSlots[] = {"Lightening", "SilverBooster", "GoldBooster",
                                       "OrbBooster", "Storm",         "FiveMoves"};

bool IsSlot(std::string_view name) { return std::ranges::find(kSlots, name) != std::end(kSlots); }

bool ActsAtOnce(std::string_view booster) { return booster == "Storm" || booster == "FiveMoves"; }

void Bounce(SceneObject& object) {
  if (const Ref<Button> button = object.Get<Button>()) button->ShowClickEffect2();
}

bool IsBannerDue() {
  const GameData& player = *GameData::instance();
  const Configure& settings = *Configure::instance();
  const bool farEnough =
      settings.s5_ab_show_banner == 1 ? player.openedLevel > 5 : player.openedLevel >= player.AdOpenLevel;
  return farEnough && settings.banner_inlevel == 1 && !player.AdServiceIsHide() &&
         MyAdRotator::current->IsBannersLoaded();
}

}  // namespace

Header::Header()
    : Subscriber({EventNameConfig::EVENT_UPDATE_MAPSENCE_ITEM, EventNameConfig::EVENT_SHOW_PAUSE,
                  EventNameConfig::EVENT_FROM_ADSERVICE_BAR_SHOW,
                  EventNameConfig::EVENT_FROM_ADSERVICE_BAR_HIDE, EventNameConfig::EVENT_ADD_DES_LEAVES_NUM,
                  EventNameConfig::EVENT_LEVELGIFT1_BYVIDEO, EventNameConfig::EVENT_LEVELGIFT2_BYVIDEO,
                  EventNameConfig::EVENT_LEVELGIFT3_BYVIDEO, EventNameConfig::EVENT_LEVELTOOL_UPDATE},
                 Hears::SinceCreated) {}

void Header::Created() {
  current = this;
  if (!GameManager::current || !GameManager::current->level) return;
  if (AutoRun::PlaysItself()) {
    LevelNumberObj->SetActive(true);
    FlyWaitTime = FlyTime = 0.1f;
  }
  ShowBoosterSlots();
  Configure::instance()->AddMoveFailId = 0;
  Configure::instance()->AddMoveTimes = 0;
}

void Header::Activated() {
  ShouldSlideIn = isBouncedUp = IsLanded = false;
  if (GameManager::current && GameManager::current->level) setLevelNumber(LevelFactory::CurrentLevel);
}

void Header::Started() {
  HeaderMoveIn();
  const bool hard = GameData::instance()->IsHardLevelType();
  for (const Look<SceneObject>& mark : DownHardIcon) mark->SetActive(hard);
}

void Header::Destroyed() { Stop("CollectItemAnim"); }

// --- Its place ---

void Header::HeaderMoveIn() {
  ShowDeveloperTools();
  TopView->SetActive(true);
  DownView->SetActive(true);
  WinBuffBossView->SetActive(KindOfLevel() == LevelKind::Boss);
  GameData::IsIosLiuHai(TopView, 0, -84);
  ShowBanner();
}

void Header::HeaderMoveOut() {
  _hasLeft = true;
  // They would arrive nowhere.
  PoolManager::current->HideStarFlyEffect();
  for (const char* flight : {"CollectItemAnim", "CollectItemAnim_Add", "CollectItemAnim3"}) Stop(flight);
  SendOff(TopView);
  SendOff(SignPost);
  BoostersMoveOut();
}

void Header::BoostersMoveOut() { SendOff(DownView); }

void Header::ShowBanner() {
  if (!MyAdRotator::current) return;
  isShowAds = IsBannerDue();
  if (isShowAds) {
    EventSystem::PushDelayEvent(EventNameConfig::EVENT_ADSERVICE_BANNER_SHOW);
  } else {
    MyAdRotator::current->HideBanner();
  }
  UpdateAdsBar(isShowAds);
}

// The boosters make room for a banner below them; taller screens have taller banners.
void Header::UpdateAdsBar(bool IsShow) {
  const engine::Screen& screen = engine::screen();
  float height = 54;
  if (IsShow) {
    height = std::clamp(180 + (screen.height / screen.width - 1.78f) * 150, 150.f, 250.f);
    if (GameData::IsLiuHai()) height += 50;
  }
  if (DownView) engine::UiRect::Of(*DownView)->place.at.y = height;
}

void Header::setLevelNumber(int level) { LevelNumber->text = LevelTitle(level); }

// --- The player's hand ---

void Header::Update() {
  EmptyBoosters();
  if (TargetObj->ActiveInScene()) return Overhear();
  const Ref<GameManager> game = GameManager::current;
  if (!game) return;
  if (engine::input().BackPressed())
    return game->GameMode == GameModes::Paused ? game->ReturnChess() : ShowPauseMenu();
  if (Lands()) return Overhear();
  if (const Ref<engine::Collider> tapped = PopupManager::Instance()->PressedCollider())
    return Tapped(tapped->Object());
  if (game->TakesGestures()) Overhear();  // a window that closes still lies in front
}

// True as long as the bar is on its way: no tap counts.
bool Header::Lands() {
  if (IsLanded || !ShouldSlideIn) return false;
  if (Object().LocalPosition().y > headerPosition.y) return true;
  if (isBouncedUp) {
    IsLanded = true;
    ShouldSlideIn = false;
  } else {
    SoundManager::current()->PlayBoardLandedSound();
    isBouncedUp = true;
  }
  return true;
}

void Header::Tapped(SceneObject& target) {
  const GameManager& game = *GameManager::current;
  const bool paused = game.GameMode == GameModes::Paused;
  const std::string& name = target.Name();
  const bool isBooster = IsSlot(name);
  if (name == "Pause" && (!paused || pauseWinObject)) return ShowPauseMenu();
  if (game.GameMode == GameModes::Hint) return TappedInLesson(target);
  if (paused && (isBooster || name == "Pause")) return GameManager::current->ReturnChess();

  if (name == "MaskBg" && !paused) return CancelBoosters();
  if (!game.TakesGestures() || !PoolManager::current->AllJewelsLanded()) return Overhear();
  if (name == "Shop") {
    GameManager::current->OpenShop(0);
  } else if (isBooster) {
    if (ActsAtOnce(name)) Bounce(target);
    ActivateBooster(name);
  } else {
    TappedByDeveloper(name);
  }
}

// Who taps a booster too early, and at once again, means that, and no double click.
void Header::Overhear() {
  const Ref<engine::Collider> tapped = engine::Collider::Pressed();
  if (tapped && IsSlot(tapped->Object().Name()))
    engine::input().Mark(engine::input().Touches().front().finger, &engine::Touch::isUnheard);
}

// Only the booster that the lesson is about.
void Header::TappedInLesson(SceneObject& target) {
  const Ref<HintManager> lesson = HintManager::current;
  const std::string& name = target.Name();
  if (!lesson || lesson->AllowedBooster != name || !IsSlot(name)) return Overhear();
  if (ActsAtOnce(name)) {
    if (!ActiveBooster.empty()) return;
    Bounce(target);
    SoundManager::current()->PlayClickSound();
  }
  ActivateBooster(name);
  lesson->AllowedBooster.clear();
  lesson->ShowNextOk();
}

// --- Events ---

void Header::EventProcess(std::string_view cmd, const Value& p) {
  if (cmd == EventNameConfig::EVENT_UPDATE_MAPSENCE_ITEM) {
    BoosterJustUpdate();
  } else if (cmd == EventNameConfig::EVENT_FROM_ADSERVICE_BAR_SHOW) {
    UpdateAdsBar(true);
  } else if (cmd == EventNameConfig::EVENT_FROM_ADSERVICE_BAR_HIDE) {
    UpdateAdsBar(false);
  } else if (cmd == EventNameConfig::EVENT_ADD_DES_LEAVES_NUM) {
    UpdatedestroyLeavesNum(p.Int());
  } else if (cmd == EventNameConfig::EVENT_LEVELGIFT1_BYVIDEO) {
    ActivateBoosterByAd(1, p.Position());
  } else if (cmd == EventNameConfig::EVENT_LEVELGIFT2_BYVIDEO) {
    ActivateBoosterByAd(2, p.Position());
  } else if (cmd == EventNameConfig::EVENT_LEVELGIFT3_BYVIDEO) {
    ActivateBoosterByAd(3, p.Position());
  } else if (cmd == EventNameConfig::EVENT_LEVELTOOL_UPDATE) {
    ShowDeveloperTools();
  }
}
