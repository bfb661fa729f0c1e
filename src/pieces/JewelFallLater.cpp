#include "board/LevelData.h"
#include "pieces/Jewel.h"

Coordination Jewel::GetNextFallPosition() const { return {}; }
Coordination Jewel::CheckForFasterFall(Coordination, const Level&, int, int) const { return {}; }
bool Jewel::CanJewelDown(int, int) const { return false; }
bool Jewel::IsJewelLanded() const { return false; }
bool Jewel::IsTeleporterDown() const { return false; }
bool Jewel::IsFruitDropLayer() const { return false; }
Steps Jewel::Bounce() { co_return; }
void Jewel::StopBounce() {
  IsLanded = true;
  IsBouncing = false;
  velocity = {};
  Object().SetPosition(engine::Vec3(static_cast<float>(column), static_cast<float>(row)));
}
float Jewel::GetVelocity() const { return 0; }
