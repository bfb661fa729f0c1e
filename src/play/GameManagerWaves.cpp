// Strikes that sweep over much of the board.
#include <algorithm>
#include <cmath>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "board/Waves.h"
#include "core/sound/SoundManager.h"
#include "engine/draw/Visual.h"
#include "engine/motion/Animator.h"
#include "obstacles/Block.h"
#include "obstacles/BoardHold.h"
#include "obstacles/ghosts/Ghost.h"
#include "obstacles/guns/RocketGun.h"
#include "pieces/Jewel.h"
#include "pieces/effects/BarEffectOrb2Control.h"
#include "play/GameManager.h"

namespace {

constexpr int kRaised = 200;  // what the laser lights is drawn above the rest

template <class Cells>
bool AnyOnLeaves(const Level& level, const Cells& cells) {
  return std::ranges::any_of(
      cells, [&](const Cell& cell) { return level.GetLeavesSpreadAtLocation(cell.Column, cell.Row); });
}

}  // namespace

// The first ring is where the wave begins; it has been struck already.
Steps GameManager::StrikeRings(std::vector<std::vector<Cell>> rings, double wait, bool IsLeavesSpread,
                               std::string color2) {
  for (std::size_t i = 1; i < rings.size(); ++i) {
    for (const Cell& cell : rings[i]) HitByWave(cell, IsLeavesSpread, color2);
    co_await Seconds(wait);
  }
}

// --- Two orbs of a player who wins often ---

void GameManager::OrbDoubleHit(float DoubleHitWait, Cell orb, Cell target, bool IsLeavesSpread) {
  Start(OrbDoubleHitWait(DoubleHitWait, orb, target, IsLeavesSpread), "OrbDoubleHit");
}

Steps GameManager::OrbDoubleHitWait(float DoubleHitWait, Cell orb, Cell target, bool IsLeavesSpread) {
  co_await Seconds(DoubleHitWait);
  co_await StrikeRings(WaveRings({orb, target}), 0.05, IsLeavesSpread, "orb");
  shakeOrbWaitTimeBoo = false;
}

std::vector<std::string> GameManager::GetOrbDoubleColor() const {
  std::vector<std::string> colors;
  for (int column = 0; column < level->Columns; ++column) {
    for (int row = 0; row < level->Rows; ++row) {
      const Ref<Jewel> piece = PoolManager::current->GetJewelAtCoordination(column, row);
      if (!piece || !piece->IsLanded || level->GetTopReinforceLevel(column, row) != 0) continue;
      const std::string& color = piece->Object().tag;
      if (std::ranges::count(level->Colors, color) > 0 && std::ranges::count(colors, color) == 0)
        colors.push_back(color);
    }
  }
  return colors;
}

// --- A windmill with all its batteries ---

Steps GameManager::BigWindwillHitWait(int column, int row) {
  const std::vector<Cell> mill = {{column, row}, {column + 1, row}, {column + 1, row + 1}, {column, row + 1}};
  ShakeByTweenEffect3(1, 50, 0.5f, 0.5f);
  co_await StrikeRings(WaveRings(mill), 0.1, AnyOnLeaves(*level, mill), "");
}

// --- The blue birds ---

void GameManager::BirdBlueHit(const std::vector<Ref<RocketGun>>& guns) {
  Start(BirdBlueHitSteps(guns), "BirdBlueHit");
}

Steps GameManager::BirdBlueHitSteps(std::vector<Ref<RocketGun>> guns) {
  std::erase_if(guns, [](const Ref<RocketGun>& gun) { return !gun; });
  const BoardHold hold;
  const Cell center{level->Columns / 2, level->Rows / 2};
  const bool spreads = std::ranges::any_of(guns, [&](const Ref<RocketGun>& gun) {
    return level->GetLeavesSpreadAtLocation(gun->column, gun->row);
  });
  const std::vector<std::vector<Cell>> rings = WaveRings({center});

  const PoolManager::Effect bird = PoolManager::current->GetBirdBlueCollectEffect();
  const engine::Vec3 middle = center.Middle();
  bird->SetPosition(middle);
  bird->SetActive(true);
  if (const Ref<Animator> clips = bird->GetInChildren<Animator>()) clips->Play("Bird_B_collect");
  std::vector<PoolManager::Effect> lines;
  for (const Ref<RocketGun>& gun : guns) {
    const PoolManager::Effect line = PoolManager::current->GetBirdBlueLineEffect();
    const engine::Vec3 way = gun->Object().Position() - middle;
    line->SetRotation(std::atan2(way.y, way.x) * 180 / 3.14159265f);
    line->SetPosition(middle);
    const engine::Vec3 scale = line->LocalScale();
    line->SetLocalScale({engine::Length(way.xy()), scale.y, scale.z});
    line->SetActive(true);
    if (const Ref<BarEffectOrb2Control> beam = line->Get<BarEffectOrb2Control>()) {
      beam->column = gun->column;
      beam->row = gun->row;
    }
    SoundManager::current()->PlayOrbExplosionSound();
    lines.push_back(line);
  }
  for (const std::vector<Cell>& ring : rings) {
    for (const auto& [column, row] : ring) {
      const Ref<Jewel> piece = level->GetJewel(column, row);
      if (!piece || piece->PowerUp > Jewel::kBomb || IsCurtain(column, row)) continue;
      piece->IsLanded = false;
      piece->SetJewelShakeAni();
    }
  }
  ShakeByTweenEffect(3, 20);
  co_await Seconds(1.5);
  for (const PoolManager::Effect& line : lines) line->SetActive(false);
  for (const Ref<RocketGun>& gun : guns) {
    if (gun) gun->BirdBlueDieAni();
  }

  if (!IsCurtain(center.Column, center.Row)) {
    if (const Ref<Jewel> piece = level->GetJewel(center.Column, center.Row)) {
      piece->OnHit({.IsLeavesSpread = spreads});
    } else {
      OnHit({.column = center.Column, .row = center.Row, .powerup = Hit::kLine, .IsLeavesSpread = spreads});
    }
  }
  std::vector<std::vector<Cell>> open = rings;
  for (std::vector<Cell>& ring : open)
    std::erase_if(ring, [this](const Cell& cell) { return IsCurtain(cell.Column, cell.Row); });
  co_await StrikeRings(open, 0.1, spreads, "orb");
}

// --- The laser ---

void GameManager::LightByLaser(const Ref<SceneObject>& object, bool lit) {
  const auto known = std::ranges::find(LaserLit, object);
  if (!object || lit == (known != LaserLit.end())) return;
  for (const Ref<engine::Visual>& visual : object->GetAllInChildren<engine::Visual>(true))
    visual->order += lit ? kRaised : -kRaised;
  if (lit) {
    LaserLit.push_back(object);
  } else {
    LaserLit.erase(known);
  }
}

void GameManager::ReturnToNormalState() {
  while (!LaserLit.empty()) {
    if (LaserLit.back()) {
      LightByLaser(LaserLit.back(), false);
    } else {
      LaserLit.pop_back();
    }
  }
}

void GameManager::LaserExplode() { Start(LaserExplodeWait(), "LaserExplode"); }

// Obstacles and ghosts are struck at once, pieces one a frame.
Steps GameManager::LaserExplodeWait() {
  if (selectedJewel) {
    selectedJewel->LaserBar->SetActive(false);
    selectedJewel->PowerUp = Jewel::kPlain;
    selectedJewel->OnHit({});
  }
  co_await NextFrame();
  const std::vector<Ref<SceneObject>> lit = LaserLit;
  ReturnToNormalState();
  std::vector<Ref<Jewel>> pieces;
  for (const Ref<SceneObject>& object : lit) {
    if (!object) continue;
    if (const Ref<Block> block = object->Get<Block>())
      block->OnHit({.neighborHit = true, .powerup = Hit::kLine, .DirectDestruction = true});
    if (const Ref<Ghost> ghost = object->Get<Ghost>()) ghost->OnHit(Hit::kLine);
    if (const Ref<Jewel> piece = object->Get<Jewel>()) pieces.push_back(piece);
  }
  std::ranges::stable_sort(pieces, [](const Ref<Jewel>& a, const Ref<Jewel>& b) {
    return std::pair<int, int>(a->row, a->column) < std::pair<int, int>(b->row, b->column);
  });
  ShakeByTweenEffect(0.5f, 20);
  for (const Ref<Jewel>& piece : pieces) {
    if (!piece) continue;
    piece->OnHit({});
    co_await NextFrame();
  }
  co_await NextFrame();
}

// --- Neither the game nor a tool calls these ---

void GameManager::BigWindwillHit(int column, int row) {
  Start(BigWindwillHitWait(column, row), "BigWindwillHit");
}
