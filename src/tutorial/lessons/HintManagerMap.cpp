#include "engine/ui/Canvas.h"
#include "map/entry/BeginBoosterControl.h"
#include "map/entry/ObjectivesNewControl.h"
#include "map/rewards/ChallengeLevelAwardControl.h"
#include "map/road/MapScene.h"
#include "state/save/GameData.h"
#include "tutorial/guide/HintManager.h"

using engine::Vec3;

namespace {

Ref<ObjectivesNewControl> LevelWindow() {
  for (const char* name : {"ObjectivesNew(Clone)", "ObjectivesDifficulty(Clone)"}) {
    if (const Ref<SceneObject> window = SceneObject::Find(name)) return window->Get<ObjectivesNewControl>();
  }
  return nullptr;
}

}  // namespace

void HintManager::ChooseMapLesson() {
  const GameData& player = *GameData::instance();
  const int opened = player.openedLevel;
  if (opened == 1) return Object().Destroy();
  if (opened == 4) {
    Start(ShowMain1(), "Lesson");
  } else if (opened == player.BeginBoosterUnlockLevels[0]) {
    Start(ShowMain10(), "Lesson");
  } else if (opened == 25) {
    Start(ShowMain24(), "Lesson");
  } else if (opened == 18) {
    Start(ShowMain18(), "Lesson");
  }
}

// --- The first level ---

void HintManager::FirstLevelShowHand() {
  const Ref<MapScene> map = MapScene::instance;
  if (!map || GameData::instance()->openedLevel != 1) return;
  const SceneObject& node = map->levels->Child(1);
  map->GuideHand->SetActive(true);
  map->GuideHand->SetParent(node.Parent());
  map->GuideHand->SetPosition(node.Position() + Vec3{0.5f, 0.1f});
}

// --- The bar above the map ---

Steps HintManager::ShowMain1() {
  co_await Seconds(0.1);
  Say("1_5", 0.6f);
  if (MapScene::instance) {
    ChildObj = MapScene::instance->Tops;
    ChildParentObj = ChildObj->Parent()->GetInParents<engine::Canvas>();
    MaskObj->SetActive(true);
    ChildObj->SetParent(MaskObj.get(), false);
    ArrowHandObj->SetActive(true);
    ArrowHandObj->SetPosition(ChildObj->Position() - Vec3{2.4f, 0.8f});
    co_await LetRead();
    PutChildBack();
  }
  co_await ExitHint();
}

// --- The boosters in the window before a level ---

struct HintManager::StartBooster {
  int index;
  const char *message, *name;
  float height;
};

Steps HintManager::ShowMain10() { return ShowStartBooster({0, "10_1", "beginEffectOne", 0.22f}); }
Steps HintManager::ShowMain18() { return ShowStartBooster({1, "18_1", "beginEffectTwo", 0.23f}); }
Steps HintManager::ShowMain24() { return ShowStartBooster({2, "25_1", "beginEffectThree", 0.23f}); }

// The window stays in use meanwhile; who closes it has heard enough. The window alone lends the boosters, and
// takes them back when it closes.
Steps HintManager::ShowStartBooster(StartBooster lesson) {
  co_await Seconds(0.5);
  SetSkipBtnShow(true);
  Say(lesson.message, lesson.height);
  const Ref<ObjectivesNewControl> window = LevelWindow();
  if (!window) co_return End();

  const float play = window->StarBtnObj->Position().y, room = 110 * CellsPerUnit();
  KeepMessageOff({play, window->Boosters[0]->Object().Position().y}, room);
  const Vec3 overPlay = window->GuideHand->LocalPosition();
  HintHandObj = window->GuideHand;
  HintHandObj->SetActive(lesson.index > 0);
  HintHandObj->SetPosition(window->Boosters.at(lesson.index)->ChooseItemNumPic->Position());
  AllowedBooster = lesson.name;
  const Running reading = Start(LetRead(0.1f));
  co_await While([&] { return reading && window && !IsClosing; });
  if (window) {
    window->GuideHand->SetLocalPosition(overPlay);
    window->ShowMask(false);
    if (lesson.index > 0 && !IsClosing) window->ChooseItemClick(lesson.index);
  }
  if (!IsClosing) co_await ExitHint();
}

void HintManager::LiftMaskOfWindow() {
  if (const Ref<ObjectivesNewControl> window = LevelWindow()) window->ShowMask(false);
}

// --- Neither the game nor a tool calls these ---

Steps HintManager::ShowMain0() {
  co_await NextFrame();
  FirstLevelShowHand();
}

Steps HintManager::ShowMain25() {
  co_await NextFrame();
  Say("25_1", 0.25f);
  OfferToGoOn(true);
  const Ref<SceneObject> panel = SceneObject::Find("ChallengeLevelAwardShow");
  const Ref<ChallengeLevelAwardControl> awards = panel ? panel->Get<ChallengeLevelAwardControl>() : nullptr;
  const Ref<SceneObject> award = awards ? awards->ShowItem.get() : nullptr;
  co_await While([award] { return award && award->ActiveInScene(); });
  End();
}
