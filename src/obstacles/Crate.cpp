#include "obstacles/Crate.h"

#include "board/Level.h"
#include "board/ObstacleBuilder.h"
#include "engine/scene/Templates.h"
#include "obstacles/ObstacleCollect.h"
#include "obstacles/crates/Boulder.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

void CopyNature(const Crate& owner, Crate& layer) {
  layer.Object().tag = owner.Object().tag;
  layer.AllowNeighborHit = owner.AllowNeighborHit;
  layer.ColorSensitive = owner.ColorSensitive;
}

}  // namespace

bool Crate::CountsFor(std::string_view objective) const {
  const Ref<ObstacleCollect> counts = Get<ObstacleCollect>();
  return (counts && counts->ObstacleName == objective) || (objective == "ColorCrate" && ColorSensitive);
}

void Crate::SetLives(int lives, int leaves) {
  HitLives = lives;
  LeavesLevel = leaves;
  ShowLives();
}

// --- Hits ---

void Crate::TakeHit(const Hit& hit) {
  IsButterflyAttack = false;
  if (!Accepts(hit)) return;
  const bool flower = !MulticoloredFlower.empty();
  const bool forced = hit.powerup == Hit::kForced && !IsBigWindmill;
  if (forced && !flower) return DestroyThis();
  if (Child && !forced)
    return Child->Get<Crate>()->OnHit(
        {.jewel = hit.jewel, .neighborHit = hit.neighborHit, .powerup = hit.powerup});

  if (flower && !CheckMulticoloredFlowerHit(hit)) return;
  if (HitLives > 1 && !forced) return LoseLife(hit);
  if (!flower) return DestroyThis();
  ShowFlowerHit();
  CloseToHits();
  Start(FlowerDestroy(), "FlowerDestroy");
}

bool Crate::Yields(const Hit& hit) {
  return Accepts(hit) && (Child || MulticoloredFlower.empty() || !MissingColorOf(hit).empty());
}

bool Crate::Accepts(const Hit& hit) const {
  if (hit.DirectDestruction) return true;
  if (ColorSensitive) {
    if (!hit.neighborHit && hit.powerup != Hit::kMatch) return true;  // a blast on its own cell
    if (!hit.jewel || hit.jewel->Object().tag != Object().tag) return false;
  }
  return !hit.neighborHit || FeelsNeighbors() || (hit.powerup != Hit::kMatch && !hit.jewel);
}

void Crate::LoseLife(const Hit& hit) {
  ReinforceDestroyEffect(HitLives);
  --HitLives;
  if (IsReinforce) CoolDown(0.2f);
  if (IsBigWindmill && NeedCoolDown) CoolDown(hit.color2 == "orb" ? 0.35f : 0.2f);
  if (MulticoloredFlower.empty()) {
    ShowLives();
  } else {
    ShowFlowerHit();
  }
  ShowHit();
}

void Crate::DestroyThis() {
  ReinforceDestroyEffect(0);
  const float breakTime = ShowBreak();
  if (const Ref<Crate> owner = Parent ? Parent->Get<Crate>() : nullptr; owner && owner->IsBigWindmill) {
    owner->ShowFlower(true);
    owner->PlayBigWindwillAni("BigWindmill_Appear");
  }
  if (BirdCageBreak) {
    BirdCageBreak->SetParent(Object().Parent());
    BirdCageBreak->SetActive(true);
    Report("BirdCage", {.item = BirdCageBreak});
  }
  if (Get<Boulder>()) return Leave(Exit::ByBoulder());
  if (FlySelf) return Leave(Exit::Flying());
  Leave(DestroyWithBreak ? Exit::After(breakTime) : Exit::Now());
}

void Crate::OnCellFreed(int _column, int _row) {
  constexpr const char* kLeaves[] = {"Leaves", "BrownLeaves", "PileLeaves"};
  if (LeavesLevel < 1 || LeavesLevel > 3) return Block::OnCellFreed(_column, _row);
  GameManager::current->AddItem({.name = kLeaves[LeavesLevel - 1], .position = {_column, _row}});
}

// --- Layers ---

void Crate::AddLayer(const std::string& path) {
  Child = engine::Instantiate(path, {.parent = &Object(), .position = Object().Position()});
  if (!Child) return;
  Crate& layer = *Child->Get<Crate>();
  layer.Parent = Object();
  CopyNature(*this, layer);
  if (layer.Child) CopyNature(*this, *layer.Child->Get<Crate>());
  PlayBigWindwillAni("BigWindmill_Standby");
  ShowFlower(false);
}
