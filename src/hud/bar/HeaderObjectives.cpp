#include <algorithm>

#include "board/ObstacleTypeManager.h"
#include "board/PoolManager.h"
#include "engine/base/Text.h"
#include "engine/motion/Animator.h"
#include "hud/bar/FlyTargetControl.h"
#include "hud/bar/FruitCounter.h"
#include "hud/bar/ObjectiveSlot.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"

namespace {

constexpr std::string_view _specialObstacleNames[] = {"Snake", "Penguin", "BirdCage", "Gem", "FishTank"};
constexpr std::string_view _targetNames[] = {"Darts", "Butterfly", "Battery",  "PuzzleNew",   "ButtonBlack",
                                             "Birds", "RG",        "Curtain",  "BigWindmill", "ArrowTower",
                                             "Fort",  "Weeder",    "Succulent"};

// Numbered and coloured kinds belong to the name that they contain.
template <class Names>
bool ContainsOne(std::string_view name, const Names& names) {
  return std::ranges::any_of(names, [name](std::string_view each) { return name.find(each) != name.npos; });
}

engine::Vec3 PlaceOf(const Ref<SceneObject>& item) { return item ? item->Position() : engine::Vec3{}; }

// Some tokens start beside the middle of what was hit.
engine::Vec3 StartOf(std::string_view name, engine::Vec3 place) {
  if (name == "Beryl") return place + engine::Vec3{0, 1};
  if (name == "Drinks") return place + engine::Vec3{-0.4f, -1};
  return place;
}

}  // namespace

bool Header::IsSpecialTarget(std::string_view obstacleName) {
  return ContainsOne(obstacleName, _specialObstacleNames);
}

bool Header::IsNotFlyTarget(std::string_view obstacleName) { return ContainsOne(obstacleName, _targetNames); }

int Header::GetTragetNumByname(std::string_view tragetName) const {
  const Level& level = *GameManager::current->level;
  for (const ObjectiveSlot& slot : kObjectiveSlots) {
    if (level.*slot.name == tragetName) return level.*slot.left;
  }
  return 0;
}

// --- The start of a level ---

Steps Header::ShowTarget() {
  co_await Seconds(0.25);
  const int shown = FillObjectives();
  if (shown >= 3) TargetListObj->SetLocalScale({shown == 3 ? 1.1f : 1.02f, shown == 3 ? 1.1f : 1.02f, 0});
  if (Configure::instance()->PrivocyPolicyShow == 0) {
    co_await Until([] { return Configure::instance()->PrivocyPolicyShow != 0; });
    co_await Seconds(0.25);
  }
  const Look<SceneObject> widgets[] = {BlocksObj2,  Blocks2Obj2, Blocks3Obj2,
                                       Blocks4Obj2, BananaObj2,  PuzzleObj2};
  for (const Look<SceneObject>& widget : widgets) {
    if (!widget->ActiveInScene()) continue;
    if (showNum >= 1) co_await Seconds(TargetShowWaitTime);
    if (const Ref<Animator> clips = widget->Get<Animator>()) clips->Play("TargetBlock");
    ++showNum;
  }
  GameManager::current->SetTestModeHintDelay();
}

// Answers how many objectives the level has.
int Header::FillObjectives() {
  Level& level = *GameManager::current->level;
  int shown = 0;
  const std::vector<std::string>& list = level.GetObstacleNameList();
  for (std::size_t i = 0; i < kObjectiveSlots.size() && 2 * i + 1 < list.size(); ++i) {
    const std::string& name = list[2 * i];
    const int count = engine::ToInt(list[2 * i + 1]);
    const ObjectiveSlot& slot = kObjectiveSlots[i];
    if (name.empty()) continue;  // a level that asks for fruit alone
    level.*slot.name = name;
    level.*slot.all = count;
    level.*slot.left = name == "LeavesSpread" ? 0 : count;  // the board knows when that is met
    for (const bool inBanner : {false, true}) {
      (this->*(inBanner ? slot.bannerWidget : slot.widget))->SetActive(true);
      const Ref<FruitCounter>& counter = this->*(inBanner ? slot.bannerCounter : slot.counter);
      if (!counter) continue;
      counter->SetObstacleName(name);
      counter->SetCount(count);
    }
    ++shown;
  }
  const auto fill = [&shown](bool open, int count, std::initializer_list<Look<SceneObject>> widgets,
                             std::initializer_list<Ref<FruitCounter>> counters) {
    for (const Look<SceneObject>& widget : widgets) widget->SetActive(open);
    if (!open) return false;
    for (const Ref<FruitCounter>& counter : counters) {
      if (counter) counter->SetCount(count);
    }
    ++shown;
    return true;
  };
  level.BananaTargetOpen = fill(level.BananaCount >= 1, level.BananaCount, {BananaObj, BananaObj2},
                                {bananaCounter, bananaCounter2});
  level.PuzzleTargetOpen = fill(level.PuzzleHide && level.PuzzleType >= 0, level.GetMapContainsPuzzle(),
                                {PuzzleObj, PuzzleObj2}, {puzzleCounter, puzzleCounter2});
  return shown;
}

// --- Something was cleared ---

void Header::UpdateTargetNumber(const Cleared& cleared) {
  Level& level = *GameManager::current->level;
  level.CurtainsCollect(cleared.ObstacleName, cleared.item);
  level.CurtainFesCollect(cleared.ObstacleName, cleared.item);
  const engine::Vec3 place = PlaceOf(cleared.item);
  if (cleared.IsLeaves) {
    if (ObstacleTypeManager::IsIceObstacle(cleared.ObstacleName)) ++destroyLeavesNum;
    Start(CountLater(std::string(cleared.ObstacleName), std::string(cleared.update), place), "CountLater");
    return;
  }
  if (cleared.update != "Puzzle") CountObjectives(cleared, place);
  if (cleared.update != "Blocks") CountPuzzle(place, false);
}

void Header::CountObjectives(const Cleared& cleared, engine::Vec3 place) {
  Level& level = *GameManager::current->level;
  const std::string name(cleared.ObstacleName);
  for (const ObjectiveSlot& slot : kObjectiveSlots) {
    const Look<SceneObject>& widget = this->*slot.widget;
    const Ref<FruitCounter>& counter = this->*slot.counter;
    if (!widget->ActiveSelf() || !counter) continue;
    if (counter->ObstacleName == name) {
      level.*slot.left = std::max(0, level.*slot.left - cleared.AddNum);
      SendToCounter(cleared, place, widget, counter);
    }
    if (counter->ObstacleName == "Glowworm" && level.*slot.left == 0)
      EventSystem::PushDelayEvent("EVENT_GlowwormPlayDieAnim");
  }
}

void Header::SendToCounter(const Cleared& cleared, engine::Vec3 place, const Look<SceneObject>& widget,
                           const Ref<FruitCounter>& counter) {
  const std::string name(cleared.ObstacleName);
  ObjectiveFlight flight{
      .item = cleared.item, .target = widget, .fruit = counter, .flyName = name, .AddNum = cleared.AddNum};
  if (IsSpecialTarget(name)) {
    Start(CollectItemAnim3(flight), "CollectItemAnim3");
  } else if (IsNotFlyTarget(name)) {
    Start(CollectItemImmediately(cleared.AddNum, counter), "CollectItemImmediately");
  } else {
    if (!cleared.FlySelf) flight.item = FlyTargetControl::Take(name, StartOf(name, place));
    Start(CollectItemAnim(flight), "CollectItemAnim");
  }
}

// What lies on the ground is counted when the blow that tore it is over, one by one.
Steps Header::CountLater(std::string name, std::string update, engine::Vec3 place) {
  co_await NextFrame();
  Level& level = *GameManager::current->level;
  for (const ObjectiveSlot& slot : kObjectiveSlots) {
    const Ref<FruitCounter>& counter = this->*slot.counter;
    if (update == "Puzzle" || !(this->*slot.widget)->ActiveSelf() || !counter ||
        counter->ObstacleName != name)
      continue;
    --(level.*slot.left);
    Start(CollectItemAnim({.item = FlyTargetControl::Take(name, place),
                           .target = this->*slot.widget,
                           .fruit = counter,
                           .flyName = name}),
          "CollectItemAnim");
  }
  if (update != "Blocks") CountPuzzle(place, false);
}

void Header::CountPuzzle(engine::Vec3 place, bool up) {
  if (!PuzzleObj->ActiveSelf() || !puzzleCounter) return;
  const int left = GameManager::current->level->GetMapContainsPuzzle();
  if (left >= puzzleCounter->Count) return;
  const PoolManager::Effect token = PoolManager::current->GetFlyTargetEffect3();
  if (token) {
    token->SetPosition(place);
    token->SetActive(true);
  }
  const ObjectiveFlight flight{
      .item = token, .target = PuzzleObj, .fruit = puzzleCounter, .curveX = {-1, 1}, .curveY = {-1, 1}};
  Start(up ? CollectItemAnim_Add(flight) : CollectItemAnim(flight), "CollectItemAnim");
  puzzleWait = false;
}

void Header::UpdateTargetNumber_Add(const Cleared& cleared) {
  Level& level = *GameManager::current->level;
  level.CurtainsCollect(cleared.ObstacleName, cleared.item);
  level.CurtainFesCollect(cleared.ObstacleName, cleared.item);
  const engine::Vec3 place = PlaceOf(cleared.item);
  const std::string name(cleared.ObstacleName);
  for (const ObjectiveSlot& slot : kObjectiveSlots) {
    const Ref<FruitCounter>& counter = this->*slot.counter;
    if (cleared.update == "Puzzle" || !(this->*slot.widget)->ActiveSelf() || !counter ||
        counter->ObstacleName != name)
      continue;
    level.*slot.left += cleared.AddNum;
    Start(CollectItemAnim_Add({.item = FlyTargetControl::Take(name, place),
                               .target = this->*slot.widget,
                               .fruit = counter,
                               .flyName = name}),
          "CollectItemAnim_Add");
  }
  if (cleared.update != "Blocks") CountPuzzle(place, true);
}

void Header::OnBananaDrop(const Ref<SceneObject>& fruit) {
  if (!BananaObj || !bananaCounter) return;
  bananaCounter->OnDrop();
  const PoolManager::Effect token = PoolManager::current->GetFlyTargetEffect2();
  if (!token || !fruit) return;
  token->SetPosition(fruit->Position());
  token->SetActive(true);
  Start(CollectItemAnim3({.item = token, .target = BananaObj}), "CollectItemAnim3");
}
