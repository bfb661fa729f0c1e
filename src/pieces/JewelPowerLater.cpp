#include "board/LevelData.h"
#include "pieces/Jewel.h"

void Jewel::SetPowerUp(const NewPower&) {}
void Jewel::SetRandomColor(std::string_view, bool) {}
std::string_view Jewel::GetRandomSprite(std::string_view) const { return {}; }
void Jewel::AddTimeBonus(int) {}
void Jewel::AddCollectItem() {}
void Jewel::CheckTimeBonus() {}
void Jewel::SetLilipadHitPoints(int) {}
void Jewel::SetGiftboxHitPoints(int) {}
