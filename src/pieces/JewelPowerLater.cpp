#include "board/LevelData.h"
#include "engine/Sprite.h"
#include "pieces/Jewel.h"

void Jewel::SetPowerUp(const NewPower& power) {
  PowerUp = power.powerup;
  Horizontal = power.horizontal;
  JewelPic->Object().SetActive(PowerUp == kPlain);
  Gold->SetActive(PowerUp == kBomb);
  HorizontalSilver->SetActive(PowerUp == kLine && Horizontal);
  VerticalSilver->SetActive(PowerUp == kLine && !Horizontal);
}
void Jewel::SetRandomColor(std::string_view, bool) {}
std::string_view Jewel::GetRandomSprite(std::string_view) const { return {}; }
void Jewel::AddTimeBonus(int) {}
void Jewel::AddCollectItem() {}
void Jewel::CheckTimeBonus() {}
void Jewel::SetLilipadHitPoints(int) {}
void Jewel::SetGiftboxHitPoints(int) {}
void Jewel::Destroy(const Clearing&) { Object().SetActive(false); }
void Jewel::ReleaseGoldEffect() {}
