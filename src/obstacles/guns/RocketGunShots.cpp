// What guns and birds do when they are full.
#include <cstdlib>

#include "board/Level.h"
#include "board/ObstacleBuilder.h"
#include "core/sound/SoundManager.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/WorldText.h"
#include "engine/motion/Tween.h"
#include "obstacles/BoardHold.h"
#include "obstacles/effects/Debris.h"
#include "obstacles/guns/RocketGun.h"
#include "obstacles/guns/Sweep.h"
#include "pieces/BlastLock.h"
#include "pieces/Jewel.h"
#include "pieces/JewelColors.h"
#include "pieces/effects/Beams.h"
#include "play/GameManager.h"

namespace {

void HitCell(Cell cell, int powerup) {
  GameManager::current->OnHit({.column = cell.Column, .row = cell.Row, .powerup = powerup});
}

// Leaves ride along from the first cell that has some.
void TrailLeaves(Arm& arm, Cell cell) {
  GameManager& game = *GameManager::current;
  if (game.level->GetLeavesSpreadAtLocation(cell.Column, cell.Row)) {
    arm.carriesLeaves = true;
  } else if (arm.carriesLeaves && !game.level->IsNullCell(cell.Column, cell.Row)) {
    game.AddItem({.name = "LeavesSpread", .position = cell});
  }
}

// A rocket takes all that is on a cell, however many lives it has.
void StrikeThrough(Arm& arm, Cell cell) {
  const Ref<Jewel> piece = ExposedPiece(cell);
  if (!piece) {
    HitCell(cell, Hit::kForced);
  } else if (piece->IsLanded && !piece->IsDestroyed) {
    piece->OnHit({.is_effect_hit = true, .powerup = Hit::kForced, .PlaySound = false});
  }
  TrailLeaves(arm, cell);
}

void StrikeLikeALine(Arm& arm, Cell cell) {
  const Level& level = *GameManager::current->level;
  if (level.IsNullCell(cell.Column, cell.Row)) return;
  const Ref<Jewel> piece = ExposedPiece(cell);
  if (!piece) {
    HitCell(cell, Hit::kLine);
    arm.carriesLeaves = false;
  } else if (arm.Reaches(*piece)) {
    piece->OnHit({.is_effect_hit = true,
                  .powerup = Hit::kLine,
                  .IsLeavesSpread = arm.carriesLeaves,
                  .PlaySound = false});
  }
  arm.carriesLeaves = arm.carriesLeaves || level.GetLeavesSpreadAtLocation(cell.Column, cell.Row);
}

// They take no part in matches from now on.
std::vector<Ref<Jewel>> MarkPiecesOf(std::string_view one, std::string_view other) {
  const Level& level = *GameManager::current->level;
  std::vector<Ref<Jewel>> pieces;
  for (int column = 0; column < level.Columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) {
      const Ref<Jewel> piece = PoolManager::current->GetJewelAtCoordination(column, row);
      if (!piece || !piece->IsLanded || level.GetTopReinforceLevel(column, row) != 0) continue;
      if (piece->Object().tag != one && piece->Object().tag != other) continue;
      piece->IsLanded = false;
      pieces.push_back(piece);
    }
  }
  return pieces;
}

bool Stays(const Ref<Jewel>& piece) { return piece && piece->IsActive && !piece->IsDestroyed; }

}  // namespace

// If a shot fails, the gun goes all the same.
Steps RocketGun::Fire() {
  const std::string color = Object().tag;
  if (IsBird && color == "blue") {
    co_await PlayFullBirdBlue();
    SetBusy(false);
    co_return;
  }
  const BoardHold hold;
  co_await (!IsBird             ? PlayFull()
            : color == "green"  ? PlayFullBirdGreen()
            : color == "red"    ? PlayFullBirdRed()
            : color == "yellow" ? PlayFullBirdYellow()
            : color == "pink"   ? PlayFullBirdPink()
                                : PlayFullBird2());
  SetBusy(false);
  Leave(Exit::After(0.5f));
}

// --- What all have in common ---

void RocketGun::StartToDie() {
  NumText->Object().SetActive(false);
  engine::SetSorting(Ani->Object(), engine::SortingLayer::Effect);
  PlayBird("_die");
  SoundManager::current()->PlayOnAudioSource(ClickSoundAngry);
}

void RocketGun::Burst() {
  PlayBird("_die2");
  ShowWreck({engine::Emitter::Feathers, JewelTint(Object().tag)}, Object().Position(), 1);
}

void RocketGun::Vacate() {
  FreeCells();
  GameManager::current->ShakeByTweenEffect(1.5f, 20);
  SoundManager::current()->PlayOnAudioSource(ShootSound);
}

void RocketGun::AddSilverBeams() const {
  for (const bool isHorizontal : {true, false}) ShowLineBeam(Object().Position(), isHorizontal, Object().tag);
}

bool RocketGun::IsOnLeaves() const {
  return GameManager::current->level->GetLeavesSpreadAtLocation(column, row);
}

// --- A gun ---

Steps RocketGun::PlayFull() {
  constexpr Cell kWays[] = {kUp, kDown, kLeft, kRight};
  constexpr float kBeyond = 12;  // cells: further than any edge
  const Cell way = kWays[Direction - 1];
  Ani->Play("RocketGun_shoot");
  co_await Seconds(0.1);
  Vacate();

  const engine::Vec3 start = Object().Position();
  const engine::Vec3 step(static_cast<float>(way.Column), static_cast<float>(way.Row));
  const PoolManager::Effect rocket = PoolManager::current->ShowEffect("RGFly", start + step * 0.4f);
  rocket->SetRotation(Picture->Object().LocalRotation());
  Look<engine::Sprite>(rocket->GetInChildren<engine::Sprite>())->picture = Picture->picture;
  engine::Tween flight =
      engine::Tween::Move(rocket, start + step * kBeyond, kBeyond * FlyCellTime).Ease(engine::Ease::Linear);
  co_await Run({.from = {column, row}, .ways = {way}, .pace = FlyCellTime, .strike = StrikeThrough});
  flight.Kill();
  if (rocket) ShowWreck({engine::Emitter::Stars, JewelGlow(Object().tag)}, rocket->Position(), 1);
  rocket->SetActive(false);
  Report("RG");
}

// --- The birds ---

// The white one: a cross of rockets. Upwards it is a plain blast, which meets falling pieces, too.
Steps RocketGun::PlayFullBird2() {
  co_await Seconds(0.1);
  Burst();
  AddSilverBeams();
  Vacate();
  const auto strike = [onLeaves = IsOnLeaves()](Arm& arm, Cell cell) {
    const Ref<Jewel> piece = arm.step == kUp ? ExposedPiece(cell) : nullptr;
    if (!piece) return StrikeThrough(arm, cell);
    if (arm.Reaches(*piece))
      piece->OnHit({.is_effect_hit = true, .IsLeavesSpread = onLeaves, .PlaySound = false});
    TrailLeaves(arm, cell);
  };
  co_await Run({.from = {column, row}, .strike = strike});
}

// Two lines.
Steps RocketGun::PlayFullBirdGreen() {
  StartToDie();
  co_await Seconds(BirdDieWait);
  Burst();
  AddSilverBeams();
  Vacate();
  HitCell({column, row}, Hit::kLine);
  co_await Run({.from = {column, row}, .strike = StrikeLikeALine});
}

// Five cells by five, without the corners.
Steps RocketGun::PlayFullBirdRed() {
  StartToDie();
  co_await Seconds(BirdDieWait);
  Burst();
  ShowBombBlast(Object().Position(), Object().tag);
  Vacate();
  HitCell({column, row}, Hit::kLine);
  const bool onLeaves = IsOnLeaves();
  for (int x = -2; x <= 2; ++x) {
    for (int y = -2; y <= 2; ++y) {
      if (std::abs(x * y) < 4) Blast({column + x, row + y}, Hit::kBomb, onLeaves);
    }
  }
}

// Its neighbours, and then a target far away.
Steps RocketGun::PlayFullBirdYellow() {
  StartToDie();
  const Ref<SceneObject> flyer = Ani ? Ref(Ani->Object()) : nullptr;
  Tuowei->SetActive(true);
  engine::Tween::Move(flyer, Object().Position().xy() + engine::Vec2{0, FlyPos}, FlyTime);
  engine::Tween::Scale(flyer, FlyScale, FlyTime);
  Vacate();
  HitCell({column, row}, Hit::kLine);
  const bool onLeaves = IsOnLeaves();
  ShowWreck({engine::Emitter::Feathers, JewelTint("yellow")}, Object().Position(), 2);
  for (const Cell step : {kRight, kLeft, kUp, kDown})
    Blast({column + step.Column, row + step.Row}, Hit::kBomb, onLeaves);
  co_await Seconds(BirdDieWait);
  GameManager::current->BirdYellowHit(flyer, onLeaves, false, "BirdYellow");
  co_await Until([flyer] { return !flyer || !flyer->ActiveSelf(); });
}

// Every piece of two colours.
Steps RocketGun::PlayFullBirdPink() {
  co_await NextFrame();
  const BlastLock lock;
  StartToDie();
  SoundManager::current()->PlayOrbExplosion1Sound();
  const std::vector<Ref<Jewel>> targetList = MarkPiecesOf("pink", lightningColor);
  for (const Ref<Jewel>& piece : targetList) {
    const Look<SceneObject> beam = Stays(piece) ? ShowOrbBeam(Object().Position(), *piece, false) : nullptr;
    if (!beam) continue;  // it will be struck all the same
    OrbBarList.push_back(beam);
    co_await Seconds(0.1);
    if (!Stays(piece)) continue;
    piece->SetJewelOrbShakeAni();
    piece->SetOrbShooting();
  }
  HideBeams();
  for (const Ref<Jewel>& piece : targetList) {
    if (!Stays(piece)) continue;
    piece->OnHit({.IsLeavesSpread = IsOnLeaves()});
    piece->SetOrbShooting(false);
  }
  Burst();
  co_await Seconds(0.5);
  Vacate();
  HitCell({column, row}, Hit::kLine);
}

void RocketGun::HideBeams() {
  for (const Look<SceneObject>& beam : OrbBarList) beam->SetActive(false);
  OrbBarList.clear();
}

// All blue birds together send a wave over the board.
Steps RocketGun::PlayFullBirdBlue() {
  Solved = true;
  StartToDie();
  Ani->Then(BirdSkeletonName + "_ReadyIdle", true);
  ShowAura("blue");
  co_await Seconds(0.5);
  GameManager::current->IsBirdAllSolve();
}

void RocketGun::BirdBlueDieAni() {
  Burst();
  Start(BirdBlueDestroy(), "BirdBlueDestroy");
}

Steps RocketGun::BirdBlueDestroy() {
  const BoardHold hold;
  co_await Seconds(0.5);
  Leave();
  HitCell({column, row}, Hit::kLine);
}
