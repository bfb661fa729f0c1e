#include <algorithm>
#include <iterator>

#include "board/Colors.h"
#include "core/sound/SoundManager.h"
#include "obstacles/BoardHold.h"
#include "obstacles/Crate.h"
#include "pieces/Jewel.h"

namespace {

bool Has(const std::vector<std::string>& colors, std::string_view color) {
  return std::ranges::find(colors, color) != colors.end();
}

}  // namespace

// What the hit brings of the colours that are still missing; empty: none. A line or a bomb brings a flower
// any colour, but a windmill its own one.
std::string Crate::MissingColorOf(const Hit& hit) const {
  if (hit.color2 == "nothit") return {};
  const bool isOfItsColor = IsBigWindmill && (hit.powerup == Hit::kLine || hit.powerup == Hit::kBomb);
  const auto missing = [&](std::string_view color) {
    return Has(MulticoloredFlower, color) && !Has(CurHitColor, color);
  };
  std::string color = hit.jewel ? hit.jewel->Object().tag : hit.color2.empty() ? "blue" : hit.color2;
  if (!missing(color) && hit.color2 != "orb" && missing(hit.color2)) color = hit.color2;
  if (!missing(color) && (hit.color2 == "orb" || (hit.powerup != Hit::kMatch && !isOfItsColor))) {
    const auto first = std::ranges::find_if(MulticoloredFlower, missing);
    if (first != MulticoloredFlower.end()) color = *first;
  }
  return missing(color) ? color : "";
}

// Takes a colour that is still missing; false when this hit brings none.
bool Crate::CheckMulticoloredFlowerHit(const Hit& hit) {
  const std::string color = MissingColorOf(hit);
  if (color.empty()) return false;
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
  const TurnHold hold;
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
