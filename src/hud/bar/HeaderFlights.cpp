/*
 * Carries what was collected to its counter and books it there. Each flight is a coroutine whose
 * local guards do the bookkeeping: Cargo holds the units, Spent puts the carried object away, and
 * Flying keeps a count in the level where one is wanted. Because the guards live in the
 * coroutine's frame, their destructors also settle things when a flight is stopped halfway. A
 * flight waits, raises flyingItems, moves its item, plays the sound and then lands its cargo.
 * CollectItemImmediately skips the flight, books at once and waits for the board to settle.
 */
#include <algorithm>

#include "board/Level.h"
#include "board/ObjectiveKinds.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "hud/bar/FlyTargetControl.h"
#include "hud/bar/FruitCounter.h"
#include "hud/bar/Header.h"
#include "hud/bar/flyTarget_2Control.h"
#include "map/developer/AutoRun.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"

namespace {

constexpr float kFlyTime = 0.83f;  // for so long the board knows that something flies

// Units on their way to a counter. They arrive exactly once, whatever happens to what carries them.
class Cargo {
 public:
  // The units are marked as on the way from the start, before any waiting, so ShowRecount and
  // CountPuzzle can allow for them. An empty counter turns the whole object into a no-op.
  Cargo(const Ref<FruitCounter>& counter, int units, bool up = false)
      : _counter(counter), _units(units), _up(up) {
    if (_counter) _counter->onTheWay += _units;
  }
  Cargo(const Cargo&) = delete;
  ~Cargo() { Land(); }

  void Land() {
    // Emptying `_counter` first makes a second landing harmless: the destructor finds nothing left
    // to do after an explicit Land().
    const Ref<FruitCounter> counter = std::exchange(_counter, nullptr);
    if (!counter || !GameManager::current) return;
    counter->onTheWay -= _units;
    // Bananas are only taken off `onTheWay`; OnBananaDrop informs their counter itself.
    if (counter->TargetType == "Banana") return;
    _up ? counter->OnDrop2_Add(_units) : counter->OnDrop2(_units);
  }

 private:
  Ref<FruitCounter> _counter;
  int _units;
  bool _up;
};

// A token goes back to its pool at the end of its flight, and anything else for good.
class Spent {
 public:
  explicit Spent(const ObjectiveFlight& flight) : _item(flight.item), _isToken(flight.isToken) {}
  Spent(const Spent&) = delete;
  // An empty item is allowed, since a flight may have nothing to show.
  ~Spent() {
    if (!_item) return;
    _item->SetActive(false);
    if (!_isToken) _item->Destroy();
  }

 private:
  Ref<SceneObject> _item;
  bool _isToken;
};

// The level counts some things while they fly.
class Flying {
 public:
  // `count` points to the member of Level to raise, and null means that this kind is not counted.
  // The destructor looks the game up again, because it may have ended during the flight.
  explicit Flying(int Level::* count) : _count(count) {
    if (_count) ++(GameManager::current->level.get()->*_count);
  }
  Flying(const Flying&) = delete;
  ~Flying() {
    if (_count && GameManager::current) --(GameManager::current->level.get()->*_count);
  }

 private:
  int Level::* _count;
};

float Between(engine::Vec2 range) { return engine::random().show.Range(range.x, range.y); }

Steps FlyOnCurve(ObjectiveFlight flight, double seconds) {
  // The item must exist here, which both callers check. Start and bend are fixed once; the random
  // offset keeps several flights from the same place apart.
  const engine::Vec3 start = flight.item->Position();
  const engine::Vec3 middle = start + engine::Vec3{Between(flight.curveX), Between(flight.curveY)};
  co_await engine::Tween::Path(flight.item, {middle, flight.target->Position()}, seconds);
}

// Down a little and to the side, then up to its counter.
Steps FlyOnArc(Ref<SceneObject> item, Look<SceneObject> target) {
  const engine::Vec3 start = item->Position().xy();
  const engine::Vec3 end = target->Position().xy();
  // An item more than one unit to the right of its counter swings left, any other swings right.
  // From x = 3 to x = 1 the side is -0.5; from 1.5 to 1 it is 0.5.
  const float side = start.x - end.x > 1 ? -0.5f : 0.5f;
  const engine::Vec3 center = start + engine::Vec3{side, -3};
  co_await engine::Tween::Value(item, 0, 1, 1, [=](float t) {
    // The item can vanish while the tween runs, so it is checked at each step.
    if (item) item->SetPosition(Header::GetBezierPoint(t, start, center, end));
  }).Ease(engine::Ease::Linear);
}

}  // namespace

engine::Vec3 Header::GetBezierPoint(float t, engine::Vec3 start, engine::Vec3 center, engine::Vec3 end) {
  return GameManager::GetBezierPoint(t, start, center, end);
}

// The more has flown lately, the slower the next one, in a short round.
void Header::CountFlight() {
  // After 7 the count drops to 3 and is raised to 4, so it then goes round from 4 to 7. On the
  // curve of FlyTargetAB that means 0.5 * (1.8 + 0.4) = 1.1 up to 1.25 seconds.
  if (flyingItems >= 7) flyingItems = 3;
  ++flyingItems;
}

Steps Header::CollectItemAnim(ObjectiveFlight flight) {
  Cargo cargo(flight.fruit, flight.AddNum);
  const Spent spent(flight);
  const Ref<FlyTargetControl> token = flight.item ? flight.item->Get<FlyTargetControl>() : nullptr;
  if (flight.isLate) {
    ++destroyLeavesNum;
    co_await NextFrame();
  }
  co_await NextPhysicsStep();
  // The wait time belongs to the token and is read only after the physics step.
  if (token && flight.fruit && token->waitTime > 0) co_await Seconds(token->waitTime);

  const TokenLooks& looks = ObjectiveKinds::Of(token ? token->targetName : "").token;
  // Created after the waits, so the level counts the item from here until the coroutine ends, not
  // while it is still waiting.
  const Flying flying(looks.inFlight);
  CountFlight();
  // Without a flight the sound and the landing below still happen, so the counter is right during
  // automatic play too.
  if (flight.item && !AutoRun::PlaysItself() && looks.flies) co_await FlyTargetAB(flight, looks.curved);
  SoundManager::current()->CollectTargetAudio();
  if (flight.isLate) --destroyLeavesNum;
  cargo.Land();
}

Steps Header::FlyTargetAB(ObjectiveFlight flight, bool curved) {
  GameManager::current->SetIsFly(true, kFlyTime);
  // Kinds that ask for a curve get one whatever the setting says; the others fly on the curve at 0
  // and on the arc otherwise.
  if (curved || Configure::instance()->s5_ab_flytarget == 0) {
    co_await FlyOnCurve(flight, 0.5 * (1.8 + 0.1 * flyingItems));
  } else {
    co_await FlyOnArc(flight.item, flight.target);
  }
}

Steps Header::CollectItemAnim_Add(ObjectiveFlight flight) {
  // `true` makes the cargo land through OnDrop2_Add, for objectives that count upwards.
  Cargo cargo(flight.fruit, flight.AddNum, true);
  const Spent spent(flight);
  const Ref<FlyTargetControl> token = flight.item ? flight.item->Get<FlyTargetControl>() : nullptr;
  co_await NextPhysicsStep();
  if (token && token->waitTime > 0) co_await Seconds(token->waitTime);
  CountFlight();
  if (flight.item && !AutoRun::PlaysItself()) co_await FlyOnCurve(flight, 0.5 * (1.2 + 0.1 * flyingItems));
  SoundManager::current()->CollectTargetAudio();
  cargo.Land();
}

Steps Header::CollectItemAnim3(ObjectiveFlight flight) {
  Cargo cargo(flight.fruit, flight.AddNum);
  const Spent spent(flight);
  const std::string& name = flight.flyName;
  if (name.empty()) {
    // A flight without a name, such as the one from OnBananaDrop, gets its own sound and pause
    // first.
    SoundManager::current()->TargetBombAudio();
    co_await Seconds(FlyWaitTime);
  }
  if (name == "BirdCage") co_await Seconds(FlyWaitTimeBirdCage);
  CountFlight();
  const float seconds = name == "Snake" ? SnakeFlyTime : name == "Penguin" ? PenguinFlyTime : FlyTime;
  GameManager::current->SetIsFly(true, seconds);
  if (flight.item) {
    co_await engine::Tween::Move(flight.item, flight.target->Position(), seconds).Ease(engine::Ease::Linear);
  }
  SoundManager::current()->CollectTargetAudio();
  if (const Ref<flyTarget_2Control> kind = flight.item ? flight.item->Get<flyTarget_2Control>() : nullptr)
    co_await Seconds(kind->PlayEnd());
  cargo.Land();
}

Steps Header::CollectItemImmediately(int AddNum, Ref<FruitCounter> fruit) {
  SoundManager::current()->CollectTargetAudio();
  Cargo(fruit, AddNum).Land();
  const Ref<GameManager> game = GameManager::current;
  game->SetIsFly(true, 0.1f);
  // The check for possible moves has to wait until nothing flies or shoots and all pieces have
  // landed, as the board is still changing before that.
  co_await Until([game] {
    return game->IsButterflyFly == 0 && !game->IsRocketGunHit && PoolManager::current->AllJewelsLanded();
  });
  game->CheckNoMoreMoves();
}
