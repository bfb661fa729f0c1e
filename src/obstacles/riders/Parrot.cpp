#include "obstacles/riders/Parrot.h"

#include "board/Level.h"
#include "board/PathDataManager.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/scene/Clock.h"
#include "hud/bar/FlyTargetControl.h"
#include "obstacles/BoardHold.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/riders/BuildRider.h"
#include "pieces/PieceTemplates.h"
#include "play/GameManager.h"

using engine::Motion;
using enum ParrotAnimState;

namespace {

constexpr float MIN_CLOSE_EYE_TIME = 10, MAX_CLOSE_EYE_TIME = 20;
constexpr double WAIT_GO_UP_TIMEOUT = 5, kReadyTimeout = 3;

bool IsReady(const Jewel& piece) {
  return piece.IsLanded && piece.AllowMove && !piece.IsDestroyed && !piece.IsMerger;
}

template <class Condition>
engine::Wait AtMost(double seconds, Condition until) {
  return Until(
      [end = engine::clock().Now() + seconds, until] { return until() || engine::clock().Now() >= end; });
}

}  // namespace

void Parrot::Activated() {
  Jewel::Activated();
  Init();
  Start(Blink(), "Blink");
}

void Parrot::Init() {
  isMove = isProcessingMove = IsHit = false;
  currentAnimState = Idle;
}

// What holds it takes the hit, as with a fruit.
void Parrot::OnHit(const JewelHit& hit) {
  IsButterflyAttack = false;
  if (IsLocked()) Jewel::OnHit(hit);
}

// --- After a move ---

Steps Parrot::ParrotEventHandle() {
  const TurnHold hold;
  const Ref<Parrot> self = this;
  co_await Until([] {
    const GameManager& game = *GameManager::current;
    return game.IsLanded && game.AllowMove && game.IsparrotCanMove();
  });
  if (!self || !IsActive) co_return;
  if (!std::exchange(IsHit, false) && !isProcessingMove && Perches()) Start(MoveNext(), "MoveNext");
}

bool Parrot::Perches() const {
  const Level& level = *GameManager::current->level;
  return row > 0 && IsReady(*this) && !IsLocked() &&
         (level.GetBlockAtLocation(column, row - 1) || level.GetJewel(column, row - 1));
}

Ref<Jewel> Parrot::Above() const {
  const GameManager& game = *GameManager::current;
  if (game.level->GetBlockAtLocation(column, row + 1) || game.IsRopeExists(column, row, true)) return nullptr;
  const Ref<Jewel> piece = game.level->GetJewel(column, row + 1);
  return piece && !piece->IsFeather && !piece->IsLocked() ? piece : nullptr;
}

Steps Parrot::MoveNext() {
  const TurnHold hold;
  isProcessingMove = true;
  SetAnimState(Waiting);
  co_await NextFrame();  // all parrots take their turn on the same quiet board
  co_await WaitGoUp();
  co_await WaitForJewelReady();
  const Ref<Jewel> piece = Above();
  if (piece && !piece->IsParrot && IsReady(*piece) && !IsHit && Perches() &&
      PathDataManager::Instance()->IsFeatherCanMove({column, row + 1})) {
    co_await Climb(piece);
  } else {
    PlayIdleAnim();
  }
  isProcessingMove = false;
}

// In a column of parrots the highest goes first.
Steps Parrot::WaitGoUp() {
  co_await AtMost(WAIT_GO_UP_TIMEOUT, [this] {
    const Ref<Jewel> piece = Above();
    return !piece || !piece->IsParrot || !piece->ParrotPref->isProcessingMove;
  });
}

Steps Parrot::WaitForJewelReady() {
  co_await AtMost(kReadyTimeout, [this] {
    const Ref<Jewel> piece = Above();
    return !piece || (IsReady(*piece) && GameManager::current->CanTriggerAutoMatch());
  });
}

Steps Parrot::Climb(Ref<Jewel> piece) {
  const BoardHold hold;
  isMove = true;
  SetAnimState(Moving);
  SoundManager::current()->PlayOnAudioSource("ParrotFlapSound");
  Swipe2(piece);
  co_await While([this] { return IsSwipe; });
}

// --- Looks ---

void Parrot::SetAnimState(ParrotAnimState newState) {
  if (std::exchange(currentAnimState, newState) == newState || newState == Waiting) return;
  rootAnim->Play(newState == Moving ? "Parrot_Move" : newState == Dropping ? "Parrot_Drop" : "Parrot_Idle");
}

void Parrot::PlayDropAnim() {
  if (!isMove && currentAnimState != Moving) SetAnimState(Dropping);
}

void Parrot::PlayIdleAnim() {
  if (currentAnimState != Moving && currentAnimState != Dropping) SetAnimState(Idle);
}

Steps Parrot::CheckAnimationComplete() {
  const auto moves = [this] { return currentAnimState == Moving || currentAnimState == Dropping; };
  co_await While([this, moves] { return moves() && rootAnim->IsPlaying(); });
  if (moves()) SetAnimState(Idle);
}

Steps Parrot::Blink() {
  for (;;) {
    co_await Seconds(engine::random().show.Range(MIN_CLOSE_EYE_TIME, MAX_CLOSE_EYE_TIME));
    eyeAnim->Object().SetActive(true);
    eyeAnim->Play("Parrot_Eye");
  }
}

namespace {

void BuildParrot(SceneObject& object) {
  static const engine::ClipTable bodyClips = {
      {.name = "Parrot_Idle", .length = 2, .loop = true, .motion = {Motion::Breathe(0.025f)}},
      {.name = "Parrot_Move", .length = 0.4, .motion = {Motion::Pop(1.25f), Motion::Rock(16)}},
      {.name = "Parrot_Drop", .length = 0.45, .motion = {Motion::Rock(22)}}};
  static const engine::ClipTable lidClips = {
      {.name = "Parrot_Eye", .length = 0.18, .end = engine::AtEnd::Hide}};
  Parrot& parrot = object.Add<Parrot>();
  SetUpPiece(parrot, "lilipad");
  parrot.IsFruit = true;
  SceneObject& lid = AddBody(parrot, "obstacles/parrot").Object().AddChild("Eye");
  AddPicture(lid, "obstacles/parrot_lid", 2);
  parrot.eyeAnim = lid.Add<Animator>().Use(lidClips);
  lid.SetActive(false);
  parrot.rootAnim = AddBodyClips(parrot, bodyClips, "Parrot_Idle");
}

}  // namespace

void AddParrots(Kinds& kinds) {
  kinds.templates.Add("Pieces/Parrot", BuildParrot);
  kinds.templates.Add("Effects/ParrotEffect", [](SceneObject& object) {
    BuildOwnToken(object, "obstacles/parrot", "Parrot_Fly", 0);
  });
  kinds.objectives.Add(
      {.name = "Parrot",
       .icon = "obstacles/parrot",
       .aim = Aim::Block,
       .token = {
           .clip = "Parrot_Fly", .effect = "ParrotEffect", .curved = true, .inFlight = &Level::ParrotFly}});
}
