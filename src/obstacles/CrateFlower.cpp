#include <algorithm>
#include <iterator>

#include "board/Colors.h"
#include "core/sound/SoundManager.h"
#include "obstacles/Crate.h"
#include "pieces/Jewel.h"

namespace {

bool Has(const std::vector<std::string>& colors, std::string_view color) {
  return std::ranges::find(colors, color) != colors.end();
}

}  // namespace

// Takes a colour that is still missing; false when this hit brings none.
bool Crate::CheckMulticoloredFlowerHit(const Hit& hit, int powerup) {
  if (hit.color2 == "nothit") return false;
  const auto missing = [&](std::string_view color) {
    return Has(MulticoloredFlower, color) && !Has(CurHitColor, color);
  };
  std::string color = hit.jewel ? hit.jewel->Object().tag : hit.color2.empty() ? "blue" : hit.color2;
  if (!missing(color) && hit.color2 != "orb" && missing(hit.color2)) color = hit.color2;
  if (!missing(color) && (hit.color2 == "orb" || powerup >= 1)) {
    const auto first = std::ranges::find_if(MulticoloredFlower, missing);
    if (first != MulticoloredFlower.end()) color = *first;
  }
  if (!missing(color)) return false;
  CurHitColor.push_back(color);
  SoundManager::current()->PlayOnAudioSource(HitSound2);

  const auto* known = std::ranges::find(colors::kDealt, color);
  const std::size_t petal = known == colors::kDealt.end() ? 0 : std::distance(colors::kDealt.begin(), known);
  if (petal < FlowerAni.size())
    FlowerAni[petal]->Play(IsBigWindmill ? "BigWindmill_Color" : "MulticoloredFlower");
  return true;
}

void Crate::ShowFlowerHit() {
  if (IsBigWindmill) return PlayBigWindwillAni("BigWindmill_Hit");
  if (!FlowerHitAni) return;
  FlowerHitAni->Object().SetActive(true);
  FlowerHitAni->Play("MulticoloredFlower_effA");
}

Steps Crate::FlowerDestroy() {
  co_await Seconds(FlowerFlyWait);
  DestroyThis();
}

void Crate::PlayBigWindwillAni(std::string_view AniName) {
  if (!IsBigWindmill || !BigWindwillHitAni) return;
  BigWindwillHitAni->SetEnabled(true);
  BigWindwillHitAni->Play(AniName);
}

void Crate::ShowFlower(bool show) {
  if (IsBigWindmill) FlowerObj->SetActive(show);
}
