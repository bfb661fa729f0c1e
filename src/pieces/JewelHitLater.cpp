#include "board/LevelData.h"
#include "pieces/Jewel.h"

void Jewel::OnHit(const JewelHit&) {}
Steps Jewel::OnHitEffect(JewelHit, bool) { co_return; }
void Jewel::SetButterflyAttack() {}
void Jewel::SetOrbShooting() {}
void Jewel::ChangeJewelList(const Ref<Jewel>&) {}
