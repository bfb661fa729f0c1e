/*
 * Sets up the objectives of a level and leads whatever is cleared to the right counter. ShowTarget
 * lets FillObjectives write names and counts into the bar and the banner, then plays the banner's
 * widgets in one after another. During play, UpdateTargetNumber finds the active slots whose
 * counter has the cleared name, and SendToCounter picks the coroutine that brings the units there.
 * Bananas and puzzles have counters outside the slots and take their own paths. Counts are lowered
 * on landing, so whoever compares or rewrites one must allow for `onTheWay`.
 */
#include "board/ObjectiveKinds.h"
#include "board/PoolManager.h"
#include "engine/motion/Animator.h"
#include "hud/bar/FlyTargetControl.h"
#include "hud/bar/FruitCounter.h"
#include "hud/bar/ObjectiveSlot.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"

// Carried kinds go through CollectItemAnim3, unless they count upwards, which SendToCounter checks
// first.
bool Header::IsSpecialTarget(std::string_view obstacleName) {
  return ObjectiveKinds::Of(obstacleName).way == Way::Carried;
}

// These kinds have no flight: their units are booked immediately.
bool Header::IsNotFlyTarget(std::string_view obstacleName) {
  return ObjectiveKinds::Of(obstacleName).way == Way::AtOnce;
}

int Header::GetTragetNumByname(std::string_view tragetName) const {
  return GameManager::current->level->Left(tragetName);
}

// --- The start of a level ---

Steps Header::ShowTarget() {
  co_await Seconds(0.25);
  const int shown = FillObjectives();
  // Three objectives are enlarged to 1.1 and more than three to 1.02; one or two keep the scale
  // they have.
  if (shown >= 3) TargetListObj->SetLocalScale({shown == 3 ? 1.1f : 1.02f, shown == 3 ? 1.1f : 1.02f, 0});
  // Holds the presentation back until the setting is no longer 0, then pauses again before the
  // first widget.
  if (Configure::instance()->PrivocyPolicyShow == 0) {
    co_await Until([] { return Configure::instance()->PrivocyPolicyShow != 0; });
    co_await Seconds(0.25);
  }
  const Look<SceneObject> widgets[] = {BlocksObj2,  Blocks2Obj2, Blocks3Obj2,
                                       Blocks4Obj2, BananaObj2,  PuzzleObj2};
  for (const Look<SceneObject>& widget : widgets) {
    if (!widget->ActiveInScene()) continue;
    // The pause lies between two widgets, so there is none as long as showNum is 0.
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
  for (const ObjectiveSlot& slot : kObjectiveSlots) {
    const std::string& name = level.*slot.name;
    // An empty name marks a slot that this level does not use.
    if (name.empty()) continue;
    // "LeavesSpread" starts from the slot's total and not from what is left;
    // UpdateLeavesSpreadNumber later hands over both numbers.
    const int count = level.*(name == "LeavesSpread" ? slot.all : slot.left);
    for (const bool inBanner : {false, true}) {
      (this->*(inBanner ? slot.bannerWidget : slot.widget))->SetActive(true);
      const Ref<FruitCounter>& counter = this->*(inBanner ? slot.bannerCounter : slot.counter);
      if (!counter) continue;
      counter->SetObstacleName(name);
      counter->SetCount(count);
      // Of what is gathered, or yet to grow, there is no number to reach.
      if (inBanner && count < 1) counter->TargetNumber->text.clear();
    }
    ++shown;
  }
  // Does for bananas and puzzles what the loop does for slots, but also switches their widgets off
  // if the level has none. It answers `open`, which the level keeps as its flag.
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

bool Header::UpdateTargetNumber(const Cleared& cleared) {
  if (_hasLeft || !Object().ActiveInScene()) return false;
  if (cleared.ObstacleName == "Puzzle") CountPuzzle(cleared.place);
  // A copy, because an item can make only one flight. The first counter that takes it clears it
  // here, and further matching slots send a token instead.
  Cleared rest = cleared;
  for (const ObjectiveSlot& slot : kObjectiveSlots) {
    const Look<SceneObject>& widget = this->*slot.widget;
    const Ref<FruitCounter>& counter = this->*slot.counter;
    if (!widget->ActiveSelf() || !counter || counter->ObstacleName != cleared.ObstacleName) continue;
    if (SendToCounter(rest, widget, counter)) rest.item = nullptr;
  }
  // True means that a flight now owns the item and will put it away; on false it still belongs to
  // the caller.
  return cleared.item && !rest.item;
}

// Answers whether the item has gone with it.
bool Header::SendToCounter(const Cleared& cleared, const Look<SceneObject>& widget,
                           const Ref<FruitCounter>& counter) {
  const std::string name(cleared.ObstacleName);
  const ObjectiveKind& kind = ObjectiveKinds::Of(name);
  // An item given along is not used in this case, so the answer leaves it with the caller.
  if (IsNotFlyTarget(name)) {
    Start(CollectItemImmediately(cleared.AddNum, counter), "CollectItemImmediately");
    return false;
  }
  // Without an item of its own, the flight borrows a token that starts at the cleared place.
  const bool isToken = !cleared.item;
  const ObjectiveFlight flight{
      .item = isToken ? FlyTargetControl::Take(name, cleared.place + kind.token.offset, cleared.picture)
                      : cleared.item,
      .target = widget,
      .fruit = counter,
      .flyName = name,
      .AddNum = cleared.AddNum,
      .isToken = isToken,
      .isLate = isToken && kind.isLayer};
  // Counting up is tested first, so it wins over Carried for a kind that is both.
  if (kind.countsUp) {
    Start(CollectItemAnim_Add(flight), "CollectItemAnim_Add");
  } else if (IsSpecialTarget(name)) {
    Start(CollectItemAnim3(flight), "CollectItemAnim3");
  } else {
    Start(CollectItemAnim(flight), "CollectItemAnim");
  }
  return !isToken;
}

// The board knows how many pieces of its puzzles are unsolved.
void Header::CountPuzzle(engine::Vec3 place) {
  if (!PuzzleObj->ActiveSelf() || !puzzleCounter) return;
  const int left = GameManager::current->level->GetMapContainsPuzzle();
  // Compares with what the counter will show once all flights have landed. At 5 with 1 on the way,
  // 4 left means nothing new, while 3 left sends a token.
  if (left >= puzzleCounter->Count - puzzleCounter->onTheWay) return;
  const PoolManager::Effect token = PoolManager::current->GetFlyTargetEffect3();
  token->SetPosition(place);
  token->SetActive(true);
  Start(
      CollectItemAnim(
          {.item = token, .target = PuzzleObj, .fruit = puzzleCounter, .curveX = {-1, 1}, .curveY = {-1, 1}}),
      "CollectItemAnim");
  puzzleWait = false;
}

// The player sees what is on its way as left, too.
void Header::ShowRecount(std::string_view objective) {
  // With 7 left on the board and 2 flying, the counter is set to 9 and falls as they land. Set to
  // 7, it would lose those 2 twice.
  for (const ObjectiveSlot& slot : kObjectiveSlots) {
    const Ref<FruitCounter>& counter = this->*slot.counter;
    if (counter && counter->ObstacleName == objective)
      counter->SetCount(GetTragetNumByname(objective) + counter->onTheWay);
  }
}

void Header::UpdateLeavesSpreadNumber() {
  const Level& level = *GameManager::current->level;
  for (const ObjectiveSlot& slot : kObjectiveSlots) {
    const Ref<FruitCounter>& counter = this->*slot.counter;
    if (counter && counter->ObstacleName == "LeavesSpread")
      return counter->OnDrop3(level.LeavesSpreadNum, level.*slot.all);
  }
}

void Header::OnBananaDrop(const Ref<SceneObject>& fruit) {
  if (!BananaObj || !bananaCounter) return;
  // The counter is told at once, before any flight. The token is only for show: its flight gets no
  // counter, so its cargo is empty and nothing is booked twice.
  bananaCounter->OnDrop();
  if (_hasLeft) return;
  const PoolManager::Effect token = PoolManager::current->GetFlyTargetEffect2();
  if (!token || !fruit) return;
  token->SetPosition(fruit->Position());
  token->SetActive(true);
  Start(CollectItemAnim3({.item = token, .target = BananaObj}), "CollectItemAnim3");
}
