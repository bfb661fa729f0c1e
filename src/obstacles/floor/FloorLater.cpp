#include "obstacles/floor/EleBlueBerryJam.h"
#include "obstacles/floor/Penguin.h"
#include "obstacles/floor/SucculentLand.h"
#include "pieces/Jewel.h"

void SucculentLand::CurrentJewelOnHit() {}
void Penguin::CollectCheck() {}
void EleBlueBerryJam::SetShowAnim() {}
