#include "obstacles/covers/Curtain.h"
#include "obstacles/covers/CurtainFe.h"

void Curtain::UpdateNum() {}
void Curtain::UpdateShowNum() {}
void Curtain::TakeHit(const Hit&) {}
void CurtainFe::UpdateNum() {}
void CurtainFe::UpdateShowNum() {}
void CurtainFe::TakeHit(const Hit&) {}
