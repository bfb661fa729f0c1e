#include "play/GameManager.h"

void GameManager::RocketGunCollectAni(const Ref<RocketGun>&, std::string_view, engine::Vec3) {}
void GameManager::CurtainCollectAni(const Ref<Curtain>&, std::string_view, engine::Vec3) {}
void GameManager::CurtainFeCollectAni(const Ref<CurtainFe>&, std::string_view, engine::Vec3) {}
Steps GameManager::CollectItemAnim(Ref<SceneObject>, Ref<Curtain>) { co_return; }
Steps GameManager::CollectItemAnim_Fe(Ref<SceneObject>, Ref<CurtainFe>) { co_return; }
Steps GameManager::CollectItemAnim2(Ref<SceneObject>, Ref<RocketGun>) { co_return; }
void GameManager::ShowShootingEffect(const Ref<Jewel>&) {}
Steps GameManager::ShowShootingEffectSteps(Ref<Jewel>) { co_return; }
engine::Vec3 GameManager::GetBezierPoint(float, engine::Vec3, engine::Vec3, engine::Vec3) { return {}; }
