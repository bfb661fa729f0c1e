#include "pieces/effects/BarEffectOrb2Control.h"

#include "board/PoolManager.h"
#include "engine/draw/Particles.h"

void BarEffectOrb2Control::SetColor(bool showColor2) {
  CurColor = showColor2 ? Color2 : Color1;
  if (beam) beam->color = CurColor;
}

void BarEffectOrb2Control::ShowEffect() {
  const PoolManager::Effect impact = PoolManager::current->GetOrbShootingEffect();
  if (!impact) return;
  impact->SetPosition(engine::Vec3(static_cast<float>(column), static_cast<float>(row)));
  impact->SetActive(true);
  for (const Ref<engine::Particles>& particles : impact->GetAllInChildren<engine::Particles>())
    particles->color = CurColor;
}
