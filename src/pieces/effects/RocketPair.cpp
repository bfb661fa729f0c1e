/*
 * Sets how far two rockets and their trails reach, and fades each rocket past its own end.
 */
#include "pieces/effects/RocketPair.h"

#include <algorithm>
#include <cmath>

#include "pieces/JewelColors.h"
#include "pieces/effects/EffectShapes.h"

void BurnsOut::Enter(engine::DrawScope& scope) const {
  constexpr float kAfterglow = 1;  // cells
  // Either direction counts alike. With end 5, alpha is untouched up to 5, three quarters at 5.25
  // and zero from 6.
  const float beyond = std::abs(Object().Drawn().offset.x) - end;
  scope.tint.a *= std::clamp(1 - beyond / kAfterglow, 0.f, 1.f);
}

void RocketPair::Begin(float before, float after, std::string_view color) {
  back->end = before;
  ahead->end = after;
  for (const Ref<effects::Trail>& trail : {glow, core}) {
    trail->before = before;
    trail->after = after;
  }
  glow->color = JewelGlow(color);
}
