#include <algorithm>

#include "board/CellCodes.h"
#include "board/Level.h"
#include "board/PoolManager.h"
#include "engine/World.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Clock.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderScore.h"
#include "obstacles/ground/Teleporter.h"
#include "obstacles/riders/Fossil.h"
#include "obstacles/riders/Parrot.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"

namespace {

constexpr int kFarthestHole = 10;  // rows below the piece
constexpr float kTopSpeed = 45;    // cells a second; beyond it a piece seems to jump

bool StandsOnItsCell(const Jewel& jewel) {
  const engine::Vec3 place = jewel.Object().Position();
  return place.x == static_cast<float>(jewel.column) && place.y == static_cast<float>(jewel.row);
}

// --- A fruit leaves the board ---

// Obstacles keep it, and so do teleporters, except those that pieces come out of.
bool LetsFruitOut(int code) {
  const int kind = code % 100;
  return code < 100 || (cell::IsTeleporter(code) && kind != 0 && kind % 2 == 0);
}

bool MayLeave(const Jewel& fruit) {
  const GameManager& game = *GameManager::current;
  return ((fruit.row == 0 && !fruit.IsTeleporterDown()) || fruit.IsFruitDropLayer()) &&
         LetsFruitOut(game.level->getLevelMapItemAtLocation(fruit.column, fruit.row)) &&
         !game.IsChrocodile(fruit.column, fruit.row) && !fruit.IsLocked();
}

void Collect(Jewel& fruit) {
  fruit.IsDestroyed = true;
  const engine::Vec3 place = fruit.Object().Position();
  if (HeaderScore::current) HeaderScore::current->AddScore({.addition = 100, .location = place});
  if (fruit.IsParrot) return fruit.Destroy();

  const PoolManager::Effect star = PoolManager::current->GetPooledSpawnStarEffect();
  star->SetPosition(place);
  star->SetActive(true);
  if (Header::current) Header::current->OnBananaDrop(fruit.Object());
  const float delay = GameManager::current->togetherWaitTime + 0.1f;
  fruit.Start(fruit.OnHitEffect({.target = fruit, .delay = delay}, false), "OnHitEffect");
}

// --- From cell to cell ---

// With each cell it is pulled harder.
void SetOff(Jewel& jewel, const Coordination& next) {
  GameManager& game = *GameManager::current;
  const Configure& settings = *Configure::current;
  jewel.column = next.column;
  jewel.row = next.row;
  if (jewel.ParrotPref && !jewel.ParrotPref->isMove) jewel.ParrotPref->PlayDropAnim();

  const float damping = jewel.IsDecay ? settings.gravity_decay : 1;
  jewel.gravity.y += settings.gravity_add * damping * settings.setup_speed;
  if (next.isFaster) jewel.gravity.y *= 1.5f;
  if (jewel.IsLanded) {
    game.DecayUpdate(jewel);
    jewel.velocity = {};
    jewel.IsLanded = false;
  }
  game.OnJewelMove();
}

// The one before it may be slower, or still on a long step across holes: none runs into it.
float LowestPlace(const Jewel& jewel) {
  const float goal = jewel.OwnCell().Middle().y, here = jewel.Object().Position().y;
  for (int row = jewel.row - 1; row >= 0; --row) {
    const Ref<Jewel> next = GameManager::current->level->GetJewel(jewel.column, row);
    if (!next) continue;
    const float place = next->Object().Position().y;
    return place < here ? std::clamp(place + 1, goal, here) : goal;
  }
  return goal;
}

// Down, and at the same pace to the side, but never past its cell.
void Fall(Jewel& jewel) {
  const float seconds = engine::clock().Delta(), lowest = LowestPlace(jewel);
  const engine::Vec3 goal = jewel.OwnCell().Middle();
  if (lowest > goal.y && lowest >= jewel.Object().Position().y) return;  // it gains no speed while it waits
  jewel.downTime += seconds;
  jewel.velocity = jewel.gravity * jewel.downTime + jewel.velocity_initial * Configure::current->setup_speed;
  jewel.velocity.y = std::max(jewel.velocity.y, -kTopSpeed);

  const engine::Vec3 step = jewel.velocity * seconds;
  engine::Vec3 place = jewel.Object().Position() + step;
  place.y = std::max(place.y, lowest);
  if (place.x < goal.x) {
    place.x = std::min(place.x - step.y, goal.x);
  } else if (place.x > goal.x) {
    place.x = std::max(place.x + step.y, goal.x);
  }
  jewel.Object().SetPosition(place);
}

}  // namespace

void Jewel::Update() {
  if (hitCoolDown > 0) hitCoolDown -= engine::clock().Delta();
  const GameManager* game = GameManager::current.get();
  if (!game || IsDestroyed || (IsLanded && game->IsLanded)) return;
  const bool blast = !PoolManager::current->JewelLockIds.empty();
  if (blast) velocity = startVelocity * Configure::current->setup_speed;
  if (blast || game->JewelTogether || !AllowMove || !game->AllowMove) return;

  if (!IsBouncing && StandsOnItsCell(*this)) {
    if (IsFruit && MayLeave(*this)) return Collect(*this);
    const Coordination next = GetNextFallPosition();
    if (next.column != column || next.row != row) {
      SetOff(*this, next);
    } else if (!IsLanded) {
      return Bounce();
    }
  }
  if (!IsLanded) Fall(*this);
}

// --- Landing ---

void Jewel::Bounce() {
  const Configure& settings = *Configure::current;
  if (JewelTipsAniObj && !settings.drop_continuity) {
    const float height = settings.bounce_height * std::min(velocity.y / -30, 1.0f);
    engine::Tween::JumpLocal(JewelTipsAniObj, {}, height, settings.bounce_time)
        .Ease(engine::Ease::InOutCubic);
    if (downTime > 0) JewelTipsAni->Play("JewelLand_A");
  }
  gravity.y = startGravity.y;
  velocity_initial.y = startVelocity.y;
  downTime = 0;
  IsDecay = false;
  StopBounce();

  if (ParrotPref) {
    ParrotPref->Start(ParrotPref->CheckAnimationComplete(), "CheckAnimationComplete");
    ParrotPref->IsHit = true;
  }
  if (FossilPref) FossilPref->PlayDropAnim();
  OnLanded();
  // Last of all: if the whole board rests now, matches are searched at once, and this piece belongs to them.
  GameManager::current->OnJewelLand(*this);
}

void Jewel::StopBounce() {
  IsLanded = true;
  IsBouncing = false;
  velocity = {};
  Object().SetPosition(OwnCell().Middle());
}

bool Jewel::IsJewelLanded() const {
  if (IsDestroyed || !AllowMove || !PoolManager::current->JewelLockIds.empty()) return false;
  if (IsLanded && GameManager::current->IsLanded) return true;
  if (!IsLanded && !IsBouncing) return false;
  const Coordination next = GetNextFallPosition();
  return next.column == column && next.row == row;
}

// --- Where it falls next ---

// Resting pieces ask in every frame in which something else moves, and nearly all of them stay. So the cheap
// questions come first.
Coordination Jewel::GetNextFallPosition() const {
  const Coordination here{column, row};
  if (row < 1) return here;
  const GameManager& game = *GameManager::current;
  const Level& level = *game.level;
  const int below = row - 1;

  Coordination next = here;
  const bool free = level.IsCellEmpty(column, below);
  if (free || level.getLevelMapItemAtLocation(column, below) == cell::kPassage) {
    for (int rows = 2; rows <= kFarthestHole; ++rows)
      next = CheckForFasterFall(next, level, cell::kPassage, rows);
    if (free && !game.IsRopeExists(column, below, true)) next.row = below;
  }
  if (next.row != row) return IsLocked() ? here : next;
  if (IsDirt) return here;

  for (const int side : {column - 1, column + 1}) {
    if (level.IsCellEmpty(side, below) && !IsLocked() &&
        !game.IsRopeExists(std::min<int>(column, side), below, false) &&
        !game.IsRopeExists(column, below, true) && level.AllowSideMove(side, below) &&
        !level.GetVerticalHaveMoveJewel(side, below) && !game.IsDropperExists(side, below) &&
        CanJewelDown(side, below))
      return {side, below};
  }
  return here;
}

// If there is a hole so many rows below, less one, and the way to it is free: as far as it goes beyond.
Coordination Jewel::CheckForFasterFall(Coordination current, const Level& level, int targetValue,
                                       int rowOffset) const {
  const auto isTarget = [&](int at) { return level.getLevelMapItemAtLocation(column, at) == targetValue; };
  const int beyond = row - rowOffset;
  if (beyond < 0 || !isTarget(beyond + 1)) return current;
  for (int at = row - 1; at > beyond; --at) {
    if (!isTarget(at) && !level.IsCellEmpty(column, at)) return current;
  }
  for (int at = beyond; at >= 0; --at) {
    if (isTarget(at) && level.IsCellEmpty(column, at - 1)) return {current.column, at - 1, true};
    if (!level.IsCellEmpty(column, at)) break;
    current.row = at;
    current.isFaster = true;
  }
  return current;
}

bool Jewel::CanJewelDown(int into, int at) const {
  const GameManager& game = *GameManager::current;
  const Level& level = *game.level;
  if (level.IsFallenThrough(into, at)) return false;
  for (; at < level.Rows; ++at) {
    const Ref<Jewel> above = level.GetJewel(into, at + 1);
    if (above && !above->IsLocked() && !game.IsRopeExists(into, at, true)) return false;
    if (!level.IsCellEmpty(into, at + 1)) return true;
  }
  return true;
}

bool Jewel::IsTeleporterDown() const {
  const Ref<Teleporter> teleporter = GameManager::current->level->GetTeleporterAtLocation(column, row);
  return teleporter && teleporter->Code % 2 != 0;
}

bool Jewel::IsFruitDropLayer() const {
  const std::vector<DropLocation>& exits = GameManager::current->level->FruitDrop;
  return std::any_of(exits.begin(), exits.end(),
                     [&](const DropLocation& exit) { return exit.column == column && exit.row == row; });
}

// --- Neither the game nor a tool calls these ---

float Jewel::GetVelocity() const { return velocity_initial.y * Configure::current->setup_speed; }
