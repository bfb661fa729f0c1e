// Flyers that seek a target, and what they do on arrival.
#include <algorithm>
#include <cmath>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/base/Log.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"
#include "obstacles/Counted.h"
#include "obstacles/Crate.h"
#include "obstacles/crates/Snake.h"
#include "obstacles/ghosts/Ghost.h"
#include "obstacles/groups/Puzzle.h"
#include "obstacles/guns/RocketGun.h"
#include "obstacles/riders/Darts.h"
#include "pieces/Jewel.h"
#include "pieces/effects/Beams.h"
#include "play/GameManager.h"
#include "play/Strike.h"
#include "play/StrikePicker.h"

namespace {

constexpr Cell kBeside[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
constexpr Cell kWithinTwo[] = {{1, 0}, {0, 1},  {-1, 0}, {0, -1},  {2, 0},  {1, 1},
                               {0, 2}, {1, -1}, {0, -2}, {-1, -1}, {-2, 0}, {-1, 1}};

float AngleTo(engine::Vec3 from, engine::Vec3 to) {
  const engine::Vec3 way = to - from;
  return std::atan2(way.x, way.y) * -180 / 3.14159265f;
}

// The next flyer seeks another target than one that is marked. A piece loses its own mark after a second.
void Mark(SceneObject& target, bool isSought) {
  if (const Ref<Ghost> ghost = target.Get<Ghost>()) ghost->IsButterflyAttack = isSought;
  if (const Ref<Puzzle> puzzle = target.Get<Puzzle>()) puzzle->IsButterflyAttack = isSought;
  const Ref<Crate> crate = target.Get<Crate>();
  if (crate && crate->TakesHits()) crate->IsButterflyAttack = isSought;  // or it keeps the mark for good
}

// Of an obstacle that lies half under a curtain, a cell outside.
Cell OpenCell(const Block& block) {
  const Level& level = *GameManager::current->level;
  const auto isShut = [&](const Cell& cell) { return level.IsUnrivaled(cell.Column, cell.Row); };
  const Cell anchor{block.column, block.row};
  if (!isShut(anchor)) return anchor;
  const std::vector<Cell> cells = block.Cells();
  const auto open = std::ranges::find_if_not(cells, isShut);
  return open == cells.end() ? anchor : *open;
}

// Marks the target, and answers the cell on which it can be hit.
Cell Claim(SceneObject& target) {
  if (const Ref<Jewel> piece = target.Get<Jewel>()) {
    piece->SetButterflyAttack();
    return {piece->column, piece->row};
  }
  Mark(target, true);
  if (const Ref<Ghost> ghost = target.Get<Ghost>()) return {ghost->column, ghost->row};
  const Ref<Block> block = target.Get<Block>();
  return block ? OpenCell(*block) : Cell{};
}

// A mark on the target as long as something flies there.
class Aim {
 public:
  explicit Aim(engine::Vec3 place) : _mark(PoolManager::current->GetDartsSelectedEffect()) {
    _mark->SetPosition(place);
    _mark->SetActive(true);
  }
  Aim(const Aim&) = delete;
  ~Aim() { _mark->SetActive(false); }

 private:
  PoolManager::Effect _mark;
};

void Show(const PoolManager::Effect& effect, engine::Vec3 place) {
  effect->SetPosition(place);
  effect->SetActive(true);
}

void Play(const Ref<SceneObject>& flyer, std::string_view clip) {
  if (const Ref<Animator> clips = flyer ? flyer->GetInChildren<Animator>() : nullptr) clips->Play(clip);
}

bool SeeksStandingObstacle(const Strike& strike) {
  return strike.target && !strike.target->IsLeaving() && !strike.target->Get<Jewel>();
}

// A flyer hits whatever piece stands on the cell by now, unless it seeks the ghost on that, or has to get
// past it first. One that helps a fruit is choosier: it spares a fruit that is free, and a dart or a bird
// wants the very piece that it has marked.
Ref<Jewel> PieceToHit(const Strike& strike, Cell cell, bool isWide) {
  const Ref<Jewel> there = PoolManager::current->GetJewelAtLocation(cell.Column, cell.Row);
  const Ref<Ghost> ghost = GameManager::current->level->GetGhostAtLocation(cell.Column, cell.Row);
  const bool isSought = ghost && strike.target.get() == &ghost->Object();
  if (isSought || (ghost && there && !there->WouldTake(strike.HitOn(*there)))) return nullptr;
  if (!strike.IsBanana) return there;
  const Ref<Jewel> sought = strike.target ? strike.target->Get<Jewel>() : nullptr;
  if (!sought) return nullptr;
  if (isWide) return sought->IsButterflyAttack && !sought->IsDestroyed ? sought : nullptr;
  return there && (!there->IsFruit || there->IsLocked()) ? there : nullptr;
}

// Two bows, one to each side of the straight way.
Steps FlyLikeADart(Ref<SceneObject> dart, engine::Vec3 end) {
  const engine::Vec3 start = dart->Position();
  const engine::Vec3 middle = (start + end) * 0.5f;
  engine::Vec3 aside;
  if (std::abs(middle.x - end.x) <= 1) {
    aside = {2, 0};
  } else if (std::abs(middle.y - end.y) <= 1) {
    aside = {0, 2};
  }
  const engine::Vec3 first = engine::Vec3{middle.x, start.y} + aside;
  const engine::Vec3 second = engine::Vec3{middle.x, end.y} - aside;
  const double leg = std::clamp(engine::Distance(start, end) / 15, 0.35f, 0.45f);
  for (const auto& [from, center, to] : {std::tuple{start, first, middle}, std::tuple{middle, second, end}}) {
    co_await engine::Tween::Value(dart, 0, 1, leg, [=, a = from, b = center, c = to](float t) {
      if (dart) dart->SetPosition(GameManager::GetBezierPoint(t, a, b, c));
    }).Ease(engine::Ease::Linear);
  }
}

}  // namespace

// --- Setting off ---

// Sends off a butterfly, a rocket or a dart.
void GameManager::aaa(const Ref<SceneObject>& flyer, bool IsLeavesSpread, bool IsDarts) {
  GetRocketRandom2({.flyer = flyer, .IsLeavesSpread = IsLeavesSpread, .IsDarts = IsDarts});
}

void GameManager::BirdYellowHit(const Ref<SceneObject>& flyer, bool IsLeavesSpread, bool IsDarts,
                                std::string_view BirdColor) {
  GetRocketRandom2({.flyer = flyer,
                    .IsLeavesSpread = IsLeavesSpread,
                    .IsDarts = IsDarts,
                    .BirdColor = std::string(BirdColor)});
}

void GameManager::GetRocketRandom2(Strike strike) {
  const StrikePicker::Target target = StrikePicker(*level, strike.Color()).Pick();
  if (!strike.flyer || !target.object) {
    if (strike.flyer) strike.flyer->SetActive(false);
    if (strike.BirdColor == "BirdYellow") StrongHit_BirdYellowCheck();
    return;
  }
  strike.target = target.object;
  strike.IsBanana = target.isBanana;
  strike.IsLeavesSpread = strike.IsLeavesSpread && target.keepsLeaves;
  ShowShootingEffect3(strike);
}

// The flyer has its target, and sets off.
void GameManager::ShowShootingEffect3(Strike strike) {
  if (!strike.flyer || !strike.target) return;
  strike.flyer->SetLocalRotation(0);
  strike.flyer->SetActive(true);
  const Cell cell = Claim(*strike.target);
  if (strike.BirdColor == "BirdYellow") {
    Start(BirdYellowFlyHit(strike, cell), "BirdYellowFlyHit");
    return;
  }
  UpdateButterflyLastTime();
  Start(strike.IsDarts ? DartsFlyHit(strike, cell) : ButterflyFlyHit(strike, cell), "ShowShootingEffect3");
}

Steps GameManager::ButterflyFlyHit(Strike strike, Cell cell) {
  const engine::Vec3 end = strike.target->Position();
  Play(strike.flyer, "JewelButterfly_Fly");
  engine::Tween::Rotate(strike.flyer, AngleTo(strike.flyer->Position(), end), 1);
  co_await engine::Tween::Move(strike.flyer, end, 1).Ease(engine::Ease::InCubic);
  if (strike.flyer) strike.flyer->SetActive(false);
  Arrive(strike, cell, end);
}

Steps GameManager::DartsFlyHit(Strike strike, Cell cell) {
  const engine::Vec3 end = strike.target->Position();
  const Aim aim(end);
  co_await FlyLikeADart(strike.flyer, end);
  Play(strike.flyer, "Darts_Hit");
  DisappearWait(strike.flyer);
  Arrive(strike, cell, end);
}

Steps GameManager::BirdYellowFlyHit(Strike strike, Cell cell) {
  const engine::Vec3 end = strike.target->Position();
  const Aim aim(end);
  engine::Tween::Scale(strike.flyer, 1, 0.7).Ease(engine::Ease::InQuad);
  co_await engine::Tween::Move(strike.flyer, end, 0.7).Ease(engine::Ease::InQuad);
  Play(strike.flyer, "BirdY_die2");
  DisappearWait(strike.flyer);
  Arrive(strike, cell, end);
}

// --- Arriving ---

void GameManager::Arrive(const Strike& strike, Cell cell, engine::Vec3 place) {
  if (strike.target) Mark(*strike.target, false);  // also if it has moved on, and something else is hit
  const bool isBird = strike.BirdColor == "BirdYellow";
  const bool isWide = isBird || strike.IsDarts;
  const auto hitCell = [&] {
    OnHit({.column = cell.Column,
           .row = cell.Row,
           .powerup = Hit::kLine,
           .IsLeavesSpread = !isWide && strike.IsLeavesSpread,
           .color2 = strike.Color()});
  };
  const Ref<Jewel> piece = PieceToHit(strike, cell, isWide);
  const bool hit = piece || !strike.IsBanana || SeeksStandingObstacle(strike);
  if (piece) {
    piece->OnHit(strike.HitOn(*piece));
  } else if (hit) {
    hitCell();
  }
  if (!hit && !isWide) {
    engine::Log::Debug("a flyer seeks a new target");
    aaa(strike.flyer, strike.IsLeavesSpread, false);
    return LandAfterStrike();
  }
  SoundManager::current()->PlayButterflyHitSound();
  if (isBird) {
    ShowBombBlast(place, "yellow");
    return hit ? StrongHit_BirdYellow(cell.Column, cell.Row, strike.IsLeavesSpread)
               : StrongHit_BirdYellowCheck();
  }
  if (strike.IsDarts) {
    Show(PoolManager::current->GetPooledDartsHitEffect(), place);
    if (hit) StrongHit(cell.Column, cell.Row, strike.IsLeavesSpread);
  } else if (strike.IsBanana) {
    Show(PoolManager::current->GetPooledButterflyHitEffect(), place);
  }
  LandAfterStrike();
}

void GameManager::LandAfterStrike() {
  SetIsLanded(false);
  OnJewelLand(nullptr);
}

void GameManager::HitAround(Cell cell, std::span<const Cell> around, bool IsLeavesSpread) {
  for (const Cell& step : around) {
    const int column = cell.Column + step.Column, row = cell.Row + step.Row;
    const Ref<Jewel> piece = PoolManager::current->GetJewelAtLocation(column, row);
    if (piece && !piece->IsFruit) piece->OnHit({.is_effect_hit = true, .IsLeavesSpread = IsLeavesSpread});
    const Ref<Block> block = level->GetBlockAtLocation(column, row);
    if (block && (block->Get<Crate>() || block->Get<Snake>() || block->Get<Puzzle>()))
      OnHit({.column = column, .row = row, .powerup = Hit::kLine, .is_effect_hit = true});
  }
}

void GameManager::StrongHit(int column, int row, bool IsLeavesSpread) {
  HitAround({column, row}, kBeside, IsLeavesSpread);
}

void GameManager::StrongHit_BirdYellow(int column, int row, bool IsLeavesSpread) {
  HitAround({column, row}, kWithinTwo, IsLeavesSpread);
  StrongHit_BirdYellowCheck();
}

void GameManager::StrongHit_BirdYellowCheck() {
  Start(StrongHit_BirdYellowCheckSteps(), "StrongHit_BirdYellowCheck");
}

Steps GameManager::StrongHit_BirdYellowCheckSteps() {
  co_await Seconds(0.1);
  IsRocketGunHit = RocketGun::IsAnyBusy();
  LandAfterStrike();
}

void GameManager::DisappearWait(const Ref<SceneObject>& item) {
  Start(DisappearWaitSteps(item), "DisappearWait");
}

Steps GameManager::DisappearWaitSteps(Ref<SceneObject> item) {
  co_await Seconds(0.5);
  if (item) item->Destroy();
}

// --- Butterflies that rise from a freed penguin ---

void GameManager::ButterflyBuffCollect(int column, int row, float waitTime) {
  Start(ButterflyBuffCollectSteps(column, row, waitTime), "ButterflyBuffCollect");
}

Steps GameManager::ButterflyBuffCollectSteps(int column, int row, float waitTime) {
  co_await Seconds(waitTime);
  SendFlyer({column, row}, PoolManager::current->GetRandomColor({}, level->JewelTypes, true),
            static_cast<bool>(Get<Darts>()));
  ReportCleared(Object(), "Butterfly", {.from = Cell{column, row}.Middle()});
}
