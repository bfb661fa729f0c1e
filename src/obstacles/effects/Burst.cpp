#include "obstacles/effects/Burst.h"

#include <cmath>
#include <numbers>

#include "engine/scene/Templates.h"
#include "pieces/EffectBuild.h"

void AddBurst(engine::Templates& templates, const std::string& name, const Burst& burst) {
  templates.Add("Effects/" + name, [burst](SceneObject& effect) {
    effects::LastFor(effect, 0.65);
    effects::AddWave(effect, 1.4f * burst.reach, engine::Color::Rgb(burst.color), 0, 0.5f);
    for (int i = 0; i < burst.count; ++i) {
      const float angle =
          std::numbers::pi_v<float> * (static_cast<float>(i) + 0.5f) / static_cast<float>(burst.count);
      const float far = burst.reach * (i % 2 == 0 ? 1.9f : 1.2f), size = i % 3 == 0 ? 0.48f : 0.36f;
      effects::AddPart(effect, "Bit",
                       {.sprite = burst.bits, .size = {size, size}, .additive = false, .order = 2},
                       {effects::Toss({std::cos(angle) * far, std::sin(angle) * far}), effects::Shrink()});
    }
  });
}
