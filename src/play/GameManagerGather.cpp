// Matches that take their time: a bomb in one shakes first, four and more pieces fly together.
#include <algorithm>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Clock.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "play/ShakingBomb.h"

namespace {

constexpr double kLongestShake = 3;  // an effect that never ends must not hold the board

bool IsOpenBomb(const Ref<Jewel>& jewel) {
  return jewel && jewel->PowerUp == Jewel::kBomb && !jewel->IsLocked();
}

// Gathering pieces are out of play. Whoever survives gets back what it had.
class Gathering {
 public:
  explicit Gathering(const Ref<GameManager>& game) : _game(game) { _game->JewelTogether = true; }
  Gathering(const Gathering&) = delete;
  ~Gathering() {
    if (_game) _game->JewelTogether = false;
    for (const Ref<Jewel>& jewel : _pieces) {
      if (!jewel || jewel->IsDestroyed || !jewel->Object().ActiveSelf()) continue;
      jewel->AllowMove = true;
      jewel->IsButterflyAttack = false;
    }
  }

  void Take(const Ref<Jewel>& jewel) {
    if (!jewel->IsLocked()) {
      jewel->IsLineOrBomb() ? jewel->SetJewelTogetherAni2() : jewel->SetJewelTogetherAni();
      jewel->AllowMove = false;
    }
    jewel->IsButterflyAttack = true;
    jewel->HideTipes();
    _pieces.push_back(jewel);
  }

 private:
  Ref<GameManager> _game;
  std::vector<Ref<Jewel>> _pieces;
};

Ref<SceneObject> Shake(const Ref<Jewel>& bomb) {
  const PoolManager::Effect effect = PoolManager::current->GetJewelBombForwardShakeEffect(bomb->color);
  if (!effect) return nullptr;
  effect->SetPosition(bomb->Object().Position());
  effect->SetActive(true);
  bomb->Gold->SetActive(false);
  return effect;
}

Steps WaitForShake(Ref<SceneObject> effect) {
  const double end = engine::clock().Now() + kLongestShake;
  co_await Until([=] { return !effect || !effect->ActiveInScene() || engine::clock().Now() > end; });
}

// A piece that has flown to the new special and ignores its hit still has a cell of its own.
void SendBackIfUnharmed(Jewel& jewel) {
  if (jewel.IsDestroyed || !jewel.IsActive || !jewel.IsLanded) return;
  engine::Tween::KillAll(jewel.Object());
  jewel.StopBounce();
}

}  // namespace

// Of several the first one shakes, on leaves that spread the last one.
Ref<Jewel> GameManager::FindBomb(const Match& match) const {
  Ref<Jewel> bomb;
  for (const Ref<Jewel>& jewel : match.jewels) {
    if (IsOpenBomb(jewel) && (!bomb || level->LeavesSpreadNum >= 1)) bomb = jewel;
  }
  return bomb;
}

Steps GameManager::ProcessMatchWait(Match match, Ref<Jewel> bomb) {
  {
    const ShakingBomb shaking(this);
    co_await WaitForShake(Shake(bomb));
  }
  for (const Ref<Jewel>& jewel : match.jewels) {
    if (!jewel || !jewel->Object().ActiveSelf()) continue;
    const Cell cell = jewel->OwnCell();
    if (match.powerUp == 0 || jewel->id != match.powerUpId || GameMode == GameModes::LevelCleared) {
      jewel->OnHit({.IsLeavesSpread = match.IsLeavesSpread,
                    .IsProcessMatchBomb = level->GetLeavesSpreadAtLocation(cell.Column, cell.Row)});
      continue;
    }
    LastSilverVertical = !LastSilverVertical;
    const engine::Vec3 place = jewel->Object().Position();
    if (jewel->IsLineOrBomb()) {
      FireBeforeRemaking(match, jewel);
    } else {
      jewel->SetPowerUp(
          {.powerup = match.powerUp, .horizontal = LastMoveVertical, .IsLeavesSpread = match.IsLeavesSpread});
    }
    ScoreSpecial(match.powerUp, place);
    OnHit({.jewel = jewel,
           .column = cell.Column,
           .row = cell.Row,
           .neighbors = true,
           .IsLeavesSpread = match.IsLeavesSpread});
  }
  ProcessMatch(level->FindBestMatch());
}

Steps GameManager::ProcessMatchWait2(Match match) {
  engine::Log::Debug("====ProcessMatchWait2= match.length:{}", match.length());
  SetIsLanded(false);
  const bool spreads = level->LeavesSpreadNum >= 1;
  Ref<SceneObject> shake;
  {
    const ShakingBomb shaking(this);
    if (spreads) {
      for (const Ref<Jewel>& jewel : match.jewels) {
        if (level->GetLeavesSpreadAtLocation(jewel->column, jewel->row)) match.IsLeavesSpread = true;
      }
      if (const Ref<Jewel> bomb = FindBomb(match)) {
        bomb->IsBouncing = true;
        co_await WaitForShake(Shake(bomb));
      }
    } else {
      for (const Ref<Jewel>& jewel : match.jewels) {
        if (IsOpenBomb(jewel)) shake = Shake(jewel);
      }
    }
  }

  const auto creator = std::ranges::find_if(
      match.jewels, [&](const Ref<Jewel>& jewel) { return jewel && jewel->id == match.powerUpId; });
  const bool makes =
      match.powerUp > 0 && creator != match.jewels.end() && GameMode != GameModes::LevelCleared;
  if (makes) co_await GatherOn(match, *creator, shake);

  for (const Ref<Jewel>& jewel : match.jewels) {
    if (!jewel || !jewel->Object().ActiveSelf() || (makes && jewel == *creator)) continue;
    jewel->OnHit({.IsLeavesSpread = match.IsLeavesSpread,
                  .IsProcessMatchBomb = jewel->PowerUp == Jewel::kBomb,
                  .ShowCrush = !makes});
    if (makes && jewel) SendBackIfUnharmed(*jewel);
  }
  const Match next = level->FindBestMatch();
  if (next.length() > 0) ProcessMatch(next);
}

// The plain pieces fly to the one that becomes the special.
Steps GameManager::GatherOn(Match match, Ref<Jewel> creator, Ref<SceneObject> shake) {
  LastSilverVertical = !LastSilverVertical;
  const bool wasSpecial = creator->IsLineOrBomb();
  const engine::Vec3 place = creator->Object().Position();
  const Cell cell{creator->column, creator->row};
  const std::string color = creator->color;
  {
    Gathering gathering(this);
    for (const Ref<Jewel>& jewel : match.jewels) {
      if (jewel) gathering.Take(jewel);
    }
    co_await Seconds(togetherWaitTime);
    for (const Ref<Jewel>& jewel : match.jewels) {
      if (!jewel || jewel->IsLocked() || jewel->PowerUp != Jewel::kPlain || !jewel->IsLanded) continue;
      if (jewel != creator) engine::Tween::Move(jewel, place, togetherTime);
      AddCellHighlight(jewel->column, jewel->row, "CellHighlight2");
    }
    co_await Seconds(togetherTime);
    co_await WaitForShake(shake);
  }
  // A shot may have taken it meanwhile, and another piece its cell.
  if (!creator || creator->OwnCell() != cell) co_return;
  if (!creator->IsActive && PoolManager::current->IsClaimed(cell.Column, cell.Row)) co_return;
  if (!creator->IsActive && creator->IsRandom) creator->SetRandomColor(color, true);  // it went without one
  if (wasSpecial)
    creator->OnHit({.powerup = match.powerUp,
                    .dontDestory = true,
                    .horizontal = LastMoveVertical,
                    .IsLeavesSpread = match.IsLeavesSpread,
                    .IsProcessMatchBomb = true});
  ScoreSpecial(match.powerUp, place);
  OnHit({.jewel = creator,
         .column = cell.Column,
         .row = cell.Row,
         .neighbors = true,
         .IsLeavesSpread = match.IsLeavesSpread,
         .IsSetPowerUp = match.powerUp});
}
