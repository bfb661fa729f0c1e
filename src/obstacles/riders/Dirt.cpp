#include "obstacles/riders/Dirt.h"

#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/effects/Burst.h"
#include "obstacles/riders/BuildRider.h"
#include "pieces/PieceTemplates.h"

namespace {

// "regions/dirt_0" stands alone; the number adds up the sides on which it goes on.
constexpr int kAbove = 1, kLeft = 2, kRight = 4, kBelow = 8;
std::string Patch(int sides) { return "regions/dirt_" + std::to_string(sides); }

}  // namespace

void Dirt::Activated() {
  Jewel::Activated();
  HitPoints = 2;
  Crack->SetActive(false);
  JewelPic->picture = Patch(0);
}

void Dirt::OnHit(const JewelHit& hit) {
  if (IsDestroyed) return;
  IsButterflyAttack = false;
  PoolManager& pools = *PoolManager::current;
  pools.ShowEffect("Dust", Object().Position());
  if (--HitPoints > 0) {
    Crack->SetActive(true);
    JewelTipsAni->Play("Lilipad_hit");
  } else {
    Crumble(hit.delay);
  }
  SoundManager::current()->PlayOnAudioSource(IsDestroyed ? "DirtCrumbleSound" : "DirtKnockSound");
  pools.RefreshDirts();
}

void Dirt::OnLanded() { PoolManager::current->RefreshDirts(); }

bool Dirt::HasDirtAt(int right, int up) const {
  const Ref<Jewel> piece = PoolManager::current->GetJewelAtLocation(column + right, row + up);
  return piece && piece->IsDirt && !piece->IsDestroyed;
}

void Dirt::RefreshSprite() {
  if (!IsLanded) return;
  JewelPic->picture = Patch(kAbove * HasDirtAt(0, 1) + kLeft * HasDirtAt(-1, 0) + kRight * HasDirtAt(1, 0) +
                            kBelow * HasDirtAt(0, -1));
}

void Dirt::AddShatterEffect() { PoolManager::current->ShowEffect("DirtBreak", Object().Position()); }

void AddDirt(Kinds& kinds) {
  kinds.templates.Add("Pieces/Dirt", [](SceneObject& object) {
    Dirt& dirt = object.Add<Dirt>();
    SetUpPiece(dirt, "Dirt");
    dirt.IsDirt = true;
    engine::Sprite& body = AddBody(dirt, Patch(0));
    body.size = {1.02f, 1.02f};  // no seams
    dirt.Crack = AddPicture(body.Object().AddChild("Crack"), "obstacles/dirt_crack", 2).Object();
  });
  AddBurst(kinds.templates, "DirtBreak", {.bits = "effects/clod", .color = 0xd8a06c});
  kinds.objectives.Add({.name = "Dirt", .icon = Patch(0)});
}
