#include <algorithm>
#include <utility>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/motion/Tween.h"
#include "obstacles/riders/Parrot.h"
#include "pieces/Jewel.h"
#include "pieces/SpecialPairs.h"
#include "play/GameManager.h"

namespace {

// Holds a piece that a swap moves: it can't fall, nor be swapped again. When the steps end, however they do,
// it is free and rests on its cell.
class Moving {
 public:
  explicit Moving(const Ref<Jewel>& jewel) : _jewel(jewel) {
    _jewel->AllowMove = false;
    _jewel->IsSwipe = true;
  }
  Moving(const Moving&) = delete;
  ~Moving() { Rest(); }

  // False once it was cleared, even if it has come back to the board since.
  bool Stands() const { return IsHeld() && !_jewel->IsDestroyed && _jewel->Object().ActiveInScene(); }
  void Go(engine::Vec3 to, float depth, double seconds) {
    engine::Vec3 from = _jewel->Object().Position();
    from.z = to.z = depth;
    _jewel->Object().SetPosition(from);
    _tween = engine::Tween::Move(_jewel, to, seconds).Ease(engine::Ease::OutCubic);
  }
  void Free() {  // where it is now
    _tween.Kill();
    if (!IsHeld()) return;
    _jewel->AllowMove = true;
    _jewel->IsSwipe = false;
  }
  void Rest() {
    const bool held = IsHeld();
    Free();
    if (held) _jewel->StopBounce();
  }

 private:
  bool IsHeld() const { return _jewel && _jewel->IsSwipe; }

  Ref<Jewel> _jewel;
  engine::Tween _tween;
};

bool IsReady(const Jewel& jewel) {
  return jewel.IsLanded && jewel.Object().ActiveInScene() && jewel.AllowMove;
}
bool IsLost(const Jewel& jewel) { return jewel.IsDestroyed || jewel.IsButterflyAttack; }
// An orb fires at whatever it is swapped with, but not at these.
bool FiresOrb(const Jewel& dragged, const Jewel& other) {
  const auto resists = [](const Jewel& jewel) { return jewel.IsFruit || jewel.IsLilipad || jewel.IsLaser; };
  return (dragged.PowerUp == Jewel::kOrb || other.PowerUp == Jewel::kOrb) && !resists(dragged) &&
         !resists(other);
}

void ExchangeCells(Jewel& a, Jewel& b) {
  const int column = a.column, row = a.row;
  a.column = b.column;
  a.row = b.row;
  b.column = column;
  b.row = row;
  for (Jewel* jewel : {&a, &b}) {
    jewel->StopBounce();
    jewel->Object().SetLocalScale(1);
  }
}

bool Contains(const Match& match, const Ref<Jewel>& jewel) {
  return std::find(match.jewels.begin(), match.jewels.end(), jewel) != match.jewels.end();
}

// The two meet at an even pace. Their cells stay: the orb exchanges them when it goes off.
Steps SwapWithOrb(Ref<Jewel> dragged, Ref<Jewel> other) {
  constexpr int kSteps = 8;
  Moving first(dragged), second(other);
  GameManager::current->OnValidSwipe();
  const engine::Vec3 start = dragged->Object().Position(), end = other->Object().Position();
  for (int step = 0; step <= kSteps; ++step) {
    if (!first.Stands() || !second.Stands()) co_return;
    const float way = static_cast<float>(step) / kSteps;
    dragged->Object().SetPosition(engine::Lerp(start, end, way));
    other->Object().SetPosition(engine::Lerp(end, start, way));
    if (step < kSteps) co_await NextPhysicsStep();
  }
  // One that was uncovered or made a moment ago would ignore the hit, and the move is paid for.
  const Ref<Jewel> orb = other->PowerUp == Jewel::kOrb ? other : dragged;
  co_await While([orb] { return orb && orb->IsActive && (orb->hitCoolDown > 0 || !orb->isCanHint); });
  if (!first.Stands() || !second.Stands()) co_return;
  first.Free();
  second.Free();

  const Level& level = *GameManager::current->level;
  const bool leaves = level.GetLeavesSpreadAtLocation(dragged->column, dragged->row) ||
                      level.GetLeavesSpreadAtLocation(other->column, other->row);
  orb->OnHit({.target = orb == other ? dragged : other, .IsLeavesSpread = leaves});
  if (orb->IsDestroyed) co_return;
  // A cover has come over it meanwhile, and took the hit.
  dragged->StopBounce();
  other->StopBounce();
  GameManager::current->OnJewelLand(orb);
}

// A swap that counts: the special fires, match or not, and whatever else matches goes, too.
void FireByMove(const Ref<Jewel>& special, const Ref<Jewel>& partner) {
  GameManager& game = *GameManager::current;
  game.OnValidSwipe();
  game.ActivatePowerJewelManual(special, partner);
  game.ProcessMatch(game.level->FindBestMatch());
}

}  // namespace

// --- Two neighbours ---

void Jewel::Swipe(Ref<Jewel> target) {
  PoolManager::current->ComboHitCounter = 0;
  if (!target || !IsReady(*this) || !IsReady(*target) || IsLost(*this) || IsLost(*target)) {
    GameManager::current->SetAllowHint(true);
    return;
  }
  Start(SwipeJewel(target, false), "SwipeJewel");
}

Steps Jewel::SwipeJewel(Ref<Jewel> target, bool noMatch) {
  HideTipes();
  target->HideTipes();
  if (FiresOrb(*this, *target)) co_return co_await SwapWithOrb(this, target);

  const Ref<GameManager> game = GameManager::current;
  Moving mine(this), theirs(target);
  const double seconds = noMatch ? game->changeJewelTimeReturn : game->changeJewelTime;
  const engine::Vec3 start = Object().Position();
  mine.Go(target->Object().Position(), noMatch ? 1 : 0, seconds);  // the nearer one is drawn in front
  theirs.Go(start, noMatch ? 0 : 1, seconds);
  co_await Seconds(game->changeJewelWaitTime);

  const bool stand = mine.Stands() && theirs.Stands();
  if (stand) ExchangeCells(*this, *target);
  mine.Rest();
  theirs.Rest();
  if (!stand || noMatch) co_return game->OnJewelLand(*this);
  if (IsLineOrBomb() && target->IsLineOrBomb()) co_return co_await FirePair(this, target);

  const Match match = game->level->FindBestMatch(id, target->id);
  if (game->IsPowerUpManualTriggerMode() && IsLineOrBomb() != target->IsLineOrBomb()) {
    EndExplosionPreview();
    const bool isMine = IsLineOrBomb();
    FireByMove(isMine ? this : target, isMine ? target : this);
  } else if (Contains(match, this) || Contains(match, target) || (match.length() > 0 && match.isHave)) {
    EndExplosionPreview();
    game->OnValidSwipe();
    game->ProcessMatch(match);
  } else {
    SoundManager::current()->PlayIncorrectMoveSound();
    co_await SwipeJewel(target, true);
  }
}

// --- By a parrot ---

void Jewel::Swipe2(Ref<Jewel> target) {
  PoolManager::current->ComboHitCounter = 0;
  if (target && IsReady(*this) && IsReady(*target)) Start(SwipeJewel2(target, false), "SwipeJewel2");
}

Steps Jewel::SwipeJewel2(Ref<Jewel> target, bool /*noMatch*/) {
  HideTipes();
  target->HideTipes();
  const Ref<GameManager> game = GameManager::current;
  Moving mine(this), theirs(target);
  const engine::Vec3 start = Object().Position();
  mine.Go(target->Object().Position(), 0, game->changeJewelTime);
  theirs.Go(start, 1, game->changeJewelTime);
  co_await Seconds(game->changeJewelWaitTime);

  if (ParrotPref) {
    ParrotPref->isMove = false;
    ParrotPref->Start(ParrotPref->CheckAnimationComplete(), "CheckAnimationComplete");
  }
  if (mine.Stands() && theirs.Stands()) ExchangeCells(*this, *target);
  mine.Rest();
  theirs.Rest();
  game->ProcessMatch(game->level->FindBestMatch(id, target ? target->id : 0));
  game->OnJewelLand(*this);
  game->CheckProcessMatch();
}

// --- Alone into a free cell ---

void Jewel::SwipeOne(DropLocation target, bool isGolf) {
  PoolManager::current->ComboHitCounter = 0;
  if (!IsReady(*this)) return;
  if (isGolf) {  // nothing else may come to that cell
    column = target.column;
    row = target.row;
  }
  Start(SwipeJewelOne(std::move(target), false, isGolf), "SwipeJewelOne");
}

// Into a free cell, and back if that makes no match.
Steps Jewel::SwipeJewelOne(DropLocation target, bool noMatch, bool isGolf) {
  const Ref<GameManager> game = GameManager::current;
  Moving mine(this);
  mine.Go(Cell{target.column, target.row}.Middle(), noMatch ? 1 : 0,
          noMatch ? game->changeJewelTimeReturn : game->changeJewelTime);
  co_await Seconds(game->changeJewelWaitTime);

  const DropLocation back{.column = column, .row = row};
  column = target.column;
  row = target.row;
  Object().SetLocalScale(1);
  mine.Rest();
  if (noMatch) {
    IsLanded = false;  // it lands anew, and the level hears of it
    co_return;
  }
  if (!isGolf && game->IsPowerUpManualTriggerMode() && IsLineOrBomb() && !IsLocked())
    co_return FireByMove(this, nullptr);

  const Match match = game->level->FindBestMatch(id);
  if (isGolf || Contains(match, this)) {
    if (!isGolf) game->OnValidSwipe();
    game->ProcessMatch(match);
  } else {
    SoundManager::current()->PlayIncorrectMoveSound();
    column = back.column;  // at once, or the piece above would fall into its place
    row = back.row;
    co_await SwipeJewelOne(back, true, false);
  }
}
