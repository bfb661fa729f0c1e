// An orb strikes all pieces of one colour. With a line or a bomb it first turns them into such; with another
// orb it clears the board.

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "board/Waves.h"
#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "obstacles/Block.h"
#include "pieces/Jewel.h"
#include "pieces/effects/Beams.h"
#include "play/GameManager.h"
#include "play/SpecialEffect.h"
#include "state/save/GameData.h"

namespace {

// At rest it has one of two looks.
void PutOut(const Jewel& orb) {
  orb.Windwill->SetActive(false);
  orb.Windwill2->SetActive(false);
}

struct Blow {
  std::string color{};
  bool horizontal = false;  // of the lines that it makes
  bool IsLeavesSpread = false;
};

bool StrikesTwice() {
  const Ref<GameData> player = GameData::instance();
  return player && player->IsWinbuffDouble();
}

void CountCombination() {
  if (const Ref<GameData> player = GameData::instance()) player->AddTasksNumList(11, 1);
}

void SwapCells(Jewel& one, Jewel& other) {
  const Cell cell{one.column, one.row};
  one.column = other.column;
  one.row = other.row;
  other.column = cell.Column;
  other.row = cell.Row;
}

template <class Action>
void ForEachPiece(const Action& action) {
  const Level& level = *GameManager::current->level;
  for (int column = 0; column < level.Columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) {
      if (const Ref<Jewel> piece = PoolManager::current->GetJewelAtCoordination(column, row)) action(piece);
    }
  }
}

// --- With a colour ---

// The second colour of a double strike; empty: there is none.
std::string DrawSecondColor(std::string_view first) {
  if (!StrikesTwice()) return "";
  std::vector<std::string> colors = GameManager::current->GetOrbDoubleColor();
  std::erase(colors, first);
  if (colors.empty()) return "";
  return colors[engine::random().board.Range(0, static_cast<int>(colors.size()))];
}

// Those of the first colour come first.
std::vector<Ref<Jewel>> FindTargets(const std::string& first, const std::string& second) {
  std::vector<Ref<Jewel>> targets, others;
  ForEachPiece([&](const Ref<Jewel>& piece) {
    const std::string& tag = piece->Object().tag;
    const bool isFirst = tag == first, isSecond = !second.empty() && tag == second;
    if ((!isFirst && !isSecond) || !piece->IsLanded || piece->IsDestroyed) return;
    if (GameManager::current->GetTopReinforceLevel(piece->column, piece->row) != 0) return;
    piece->IsLanded = false;
    (isFirst ? targets : others).push_back(piece);
  });
  targets.insert(targets.end(), others.begin(), others.end());
  return targets;
}

void ShowCharge(const Jewel& orb) {
  const Ref<GameData> player = GameData::instance();
  const bool hasWinStreak = player && player->winbuffCoin >= 10;
  orb.OrbBarEffect->SetActive(!hasWinStreak);
  orb.OrbBarEffect2->SetActive(hasWinStreak);
}

// Answers false if all beams are in use.
bool AddBeam(Jewel& orb, const Jewel& piece, bool isSecondColor) {
  const Look<SceneObject> beam = ShowOrbBeam(orb.Object().Position(), piece, isSecondColor);
  if (beam) orb.OrbBarList.push_back(beam);
  return static_cast<bool>(beam);
}

void Convert(Jewel& orb, Jewel& piece, const Blow& blow) {
  piece.SetPowerUp(
      {.powerup = orb.targetPowerUp, .horizontal = blow.horizontal, .IsLeavesSpread = blow.IsLeavesSpread});
  // Some pieces give way to a fresh one.
  const Ref<Jewel> special = PoolManager::current->GetJewelAtCoordination(piece.column, piece.row);
  if (!special) return;
  orb.ChangeJewelList(special);
  special->SetJewelOrbShakeAni();
  special->SetOrbShooting();
}

// They stay in use until the orb has gone: how many beams are left is a rule of the game.
void PutOutBeams(const Jewel& orb) {
  for (const Look<SceneObject>& beam : orb.OrbBarList) Look<Animator>(beam->Get<Animator>())->Play("Fade");
}

void Burst(Jewel& orb) {
  orb.OrbBarEffect->SetActive(false);
  orb.OrbBarEffect2->SetActive(false);
  PutOut(orb);
  orb.AddShatterEffect();
  SoundManager::current()->PlayOrbExplosionSound0();
}

Steps AimAtAll(Ref<Jewel> orb, Blow blow) {
  bool isFirstColor = true;
  for (std::size_t i = 0; i < orb->targetList.size(); ++i) {
    const Ref<Jewel> piece = orb->targetList[i];
    if (!piece || piece->IsDestroyed) continue;
    const bool isSecondColor = piece->Object().tag != blow.color;
    if (isSecondColor && std::exchange(isFirstColor, false)) co_await Seconds(orb->DoubleHitWait1);
    if (!AddBeam(*orb, *piece, isSecondColor)) continue;  // it will be struck as it is
    co_await Seconds(0.1);
    if (orb->targetPowerUp != Jewel::kPlain && piece && !piece->IsDestroyed) Convert(*orb, *piece, blow);
  }
}

// Plain pieces go all at once, specials one by one.
Steps Fire(Ref<Jewel> orb, bool oneByOne, bool IsLeavesSpread) {
  for (std::size_t i = 0; i < orb->targetList.size(); ++i) {
    const Ref<Jewel> piece = orb->targetList[i];
    if (!piece || piece->IsDestroyed) continue;
    piece->OnHit({.target = orb, .IsLeavesSpread = IsLeavesSpread, .IsOrbShooting = true});
    piece->SetOrbShooting(false);
    if (oneByOne) co_await Seconds(GameManager::current->BounceWaitTime);
  }
}

Steps StrikeColor(Ref<Jewel> orb, Blow blow) {
  const bool makesSpecials = orb->targetPowerUp != Jewel::kPlain;
  SoundManager::current()->PlayOrbExplosion1Sound();
  orb->targetList = FindTargets(blow.color, DrawSecondColor(blow.color));
  ShowCharge(*orb);
  co_await AimAtAll(orb, blow);
  co_await Seconds(makesSpecials ? 0.5 : 0.6);
  if (makesSpecials) {
    Burst(*orb);
    CountCombination();
  }
  PutOutBeams(*orb);  // now the cells that they reach are cleared
  co_await Fire(orb, makesSpecials, blow.IsLeavesSpread);
  if (!makesSpecials) {
    co_await Seconds(orb->OrbDestroyEffectWait);
    Burst(*orb);
  }
}

// --- With another orb ---

void ShowMeeting(const Jewel& orb, const Jewel& partner, bool twice) {
  PoolManager& pools = *PoolManager::current;
  const Look<SceneObject> effect =
      twice ? pools.GetJewelForwardOrb2ShakeEffect() : pools.GetJewelForwardOrbShakeEffect();
  if (!effect) return;
  const Jewel::Shake &first = orb.Shake1, &second = orb.Shake2;
  GameManager::current->ShakeByTweenEffect2(first.time, first.num, first.x, first.y, second.time, second.num,
                                            second.x, second.y);
  PutOut(orb);
  PutOut(partner);
  effect->SetPosition((orb.Object().Position() + partner.Object().Position()) * 0.5f);
  effect->SetActive(true);
  const bool isUpright = orb.column == partner.column;
  const char* once = isUpright ? "JewelForwardOrbShake2_A" : "JewelForwardOrbShake_A";
  const char* doubled = isUpright ? "JewelForwardOrbShake_Double_S" : "JewelForwardOrbShake_Double_H";
  Look<Animator>(effect->GetInChildren<Animator>())->Play(twice ? doubled : once);
}

Steps StrikeBoard(Ref<Jewel> orb, Ref<Jewel> partner, bool IsLeavesSpread) {
  const bool twice = StrikesTwice();
  const Cell from{orb->column, orb->row}, other{partner->column, partner->row};
  SoundManager::current()->PlayOrbExplosion2Sound();
  orb->targetPowerUp = Jewel::kLine;
  GameManager::current->UpdateButterflyLastTime();
  ShowMeeting(*orb, *partner, twice);
  ForEachPiece([](const Ref<Jewel>& piece) {
    if (piece->PowerUp > Jewel::kBomb) return;
    piece->IsLanded = false;
    piece->SetJewelShakeAni();
  });
  co_await Seconds(GameManager::current->JewelForwardOrbShakeTime);

  if (partner) {
    partner->PowerUp = Jewel::kPlain;
    partner->OnHit({.is_effect_hit = true, .IsLeavesSpread = IsLeavesSpread});
  }
  const std::vector<std::vector<Cell>> rings = WaveRings({from, other});
  for (std::size_t wave = 1; wave < rings.size(); ++wave) {
    for (const Cell cell : rings[wave]) HitByWave(cell, IsLeavesSpread);
    co_await Seconds(twice ? 0.05 : 0.1);
  }
  GameManager::current->SetShakeOrbWaitTimeBoo(false);
  if (twice) GameManager::current->OrbDoubleHit(orb->DoubleHitWait, from, other, IsLeavesSpread);
  CountCombination();
}

}  // namespace

// The partner is who was swapped with it, or the special whose blast has reached it.
Steps Jewel::BlastOrb(JewelHit hit, bool IsGameOnHit) {
  const SpecialEffect effect;
  const Ref<Jewel> partner = hit.target;
  const engine::Vec3 place = Object().Position();
  Object().SetPosition({place.x, place.y, -1});  // in front of the others

  Blow blow{.IsLeavesSpread = hit.IsLeavesSpread};
  std::string color2;
  targetPowerUp = kPlain;
  if (partner) {
    targetPowerUp = partner->PowerUp;
    blow.color = partner->Object().tag;
    blow.horizontal = partner->PowerUp == kLine && partner->Horizontal;
    color2 = partner->color;
    // After a swap it stands on the other's cell. A blast that reaches it leaves it where it is.
    if (partner->IsActive && !partner->IsDestroyed) SwapCells(*this, *partner);
  } else {
    blow.color = GameManager::current->level->GetRandomJewelColor();
  }
  co_await Seconds(0.4);
  if (IsGameOnHit)
    GameManager::current->OnHit({.jewel = this,
                                 .column = column,
                                 .row = row,
                                 .neighbors = true,
                                 .powerup = Hit::kOrb,
                                 .is_effect_hit = hit.is_effect_hit,
                                 .color2 = color2});
  if (partner && blow.color == "orb") {
    co_await StrikeBoard(this, partner, hit.IsLeavesSpread);
  } else {
    co_await StrikeColor(this, blow);
  }
  for (const Look<SceneObject>& beam : OrbBarList) beam->SetActive(false);
  OrbBarList.clear();
  targetList.clear();
}

void Jewel::ChangeJewelList(const Ref<Jewel>& changeJewel) {
  for (Ref<Jewel>& piece : targetList) {
    if (!piece || piece == changeJewel || piece->column != changeJewel->column ||
        piece->row != changeJewel->row)
      continue;
    piece = changeJewel;
    changeJewel->IsLanded = true;
  }
}
