#include "obstacles/effects/Debris.h"

#include "board/PoolManager.h"
#include "obstacles/Kinds.h"
#include "pieces/EffectBuild.h"
#include "state/config/Configure.h"

using namespace effects;

namespace {

void Show(std::string_view name, const Debris& debris, engine::Vec3 place, float scale) {
  if (Configure::instance()->powersavingmode) return;
  const PoolManager::Effect effect = PoolManager::current->ShowEffect(name, place);
  if (!effect) return;
  effect->SetLocalScale(scale);
  engine::Particles& bits = *effect->GetInChildren<engine::Particles>(true);
  bits.emitter = debris.bits;
  bits.color = debris.color;
}

void BuildChips(SceneObject& object) {
  LastFor(object, 0.6);
  AddSpray(object, {.emitter = engine::Emitter::Shards, .count = 6, .life = 0.55f, .spread = 0.9f});
}

void BuildWreck(SceneObject& object) {
  LastFor(object, 0.8);
  AddSpray(object, {.emitter = engine::Emitter::Shards, .count = 16, .life = 0.75f, .spread = 0.8f});
  AddPart(object, "Flash", {.sprite = "effects/glow", .size = {2, 2}, .color = kGold},
          {Swell(0.5f, 1), DieDown()}, 0, 0.4f);
  AddPart(object, "Ring", {.sprite = "effects/ring", .color = kGold}, {Swell(0.6f, 1.7f), DieDown()}, 0,
          0.5f);
}

}  // namespace

void ShowChips(const Debris& debris, engine::Vec3 place) { Show("Chips", debris, place, 1); }

void ShowWreck(const Debris& debris, engine::Vec3 place, float cells) {
  Show("Wreck", debris, place, 0.4f + 0.6f * cells);
}

void AddDebris(Kinds& kinds) {
  kinds.templates.Add("Effects/Chips", BuildChips);
  kinds.templates.Add("Effects/Wreck", BuildWreck);
}
