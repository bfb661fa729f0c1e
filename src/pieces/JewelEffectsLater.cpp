#include "board/LevelData.h"
#include "pieces/Jewel.h"

void Jewel::AddShatterEffect() {}
void Jewel::ShowLaser(bool) {}
void Jewel::AddSilverBeams(engine::Vec3, bool, bool) {}
bool Jewel::CheckLilipadHardStopEffect(const Ref<Jewel>&, std::string_view, bool) { return false; }
Steps Jewel::ShowPowerUpEffect(Ref<Jewel>, std::string, bool) { co_return; }
Steps Jewel::WaitCanHit(std::string) { co_return; }
void Jewel::WaitCanHitIe(std::string_view) {}
void Jewel::SetJewelTipsAni() {}
void Jewel::JewelTips() {}
void Jewel::HideTipes() {}
void Jewel::SetJewelUpOrg() {}
void Jewel::SetJewelTogetherAni() {}
void Jewel::SetJewelTogetherAni2() {}
void Jewel::SetJewelPowerAni() {}
void Jewel::SetJewelShakeAni() {}
void Jewel::SetJewelOrbShakeAni() {}
void Jewel::SetJewelVerticalAni() {}
void Jewel::SetJewelHorizontalAni() {}
void Jewel::SetJewelMaxAni() {}
void Jewel::SetJewelMinAni() {}
Steps Jewel::JewelShineRoutine() { co_return; }
Steps Jewel::LilipadFlashAniRandom() { co_return; }
void Jewel::PlayLilipadStrongAni(std::string_view) {}
void Jewel::OnTouch() {}
Steps Jewel::TouchEffect() { co_return; }
Steps Jewel::FadeInEffect(Look<SceneObject>) { co_return; }
