#include "board/PoolManager.h"
#include "engine/Templates.h"
#include "pieces/Jewel.h"
#include "pieces/JewelScore.h"

Ref<Jewel> PoolManager::GetPooledJewel(std::string_view color) {
  std::vector<Ref<Jewel>>& jewels = _pieces[static_cast<int>(Pieces::jewels)];
  for (const Ref<Jewel>& jewel : jewels) {
    if (jewel && jewel->color == color && !jewel->Object().ActiveInScene() && !jewel->IsClearing)
      return jewel;
  }
  const Ref<SceneObject> object = engine::Instantiate("Pieces/" + std::string(color));
  if (!object) return nullptr;
  object->SetActive(false);
  jewels.push_back(object->Get<Jewel>());
  return jewels.back();
}
Ref<Jewel> PoolManager::GetRandomJewel() { return {}; }
Ref<Jewel> PoolManager::GetPooledDarts(std::string_view) { return {}; }
Ref<Jewel> PoolManager::GetPooledGiftBox(int) { return {}; }
Ref<Jewel> PoolManager::GetPooledFeBox(int) { return {}; }
PoolManager::Effect PoolManager::GetPooledButterflyFly(std::string_view) { return {}; }
PoolManager::Effect PoolManager::GetPooledJewelShatter(std::string_view) { return {}; }
PoolManager::Effect PoolManager::GetJewelBombForwardShakeEffect(std::string_view) { return {}; }
PoolManager::Effect PoolManager::GetFlyTargetEffect(std::string_view) { return {}; }
PoolManager::Effect PoolManager::GetPooledSilverExplosion2() { return {}; }
Look<JewelScore> PoolManager::GetPooledScore() { return {}; }
void PoolManager::SelectJewelHide() {}
void PoolManager::HidePooledSilverEffect() {}
void PoolManager::HideOrbShootingEffect() {}
void PoolManager::HideStarFlyEffect() {}
bool PoolManager::IsHaveShowFlyTarget() const { return false; }
void PoolManager::OnJewelEnter(Jewel&) {}
void PoolManager::OnJewelLeave(Jewel&) {}
void PoolManager::OnJewelCell(Jewel&) {}
void PoolManager::CreatePool() {}
Ref<Jewel> PoolManager::Take(Pieces) { return {}; }
PoolManager::Effect PoolManager::Take(Effects) { return {}; }
PoolManager::PoolManager() = default;
PoolManager::~PoolManager() = default;
void PoolManager::Created() { current = this; }
