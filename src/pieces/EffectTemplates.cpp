#include "pieces/EffectTemplates.h"

#include "engine/Sprite.h"
#include "engine/Templates.h"
#include "obstacles/BarEffectOrb2Control.h"

namespace {

// It is one cell long and lies to the left of its place; the orb stretches it.
void BuildOrbBeam(SceneObject& object) {
  object.Add<BarEffectOrb2Control>();
  SceneObject& picture = object.AddChild("Beam");
  picture.SetLocalPosition({-0.5f, 0});
  engine::Sprite& sprite = picture.Add<engine::Sprite>();
  sprite.picture = "effects/orb_beam";
  sprite.additive = true;
  sprite.layer = engine::SortingLayer::Effect;
}

}  // namespace

void AddEffectTemplates(engine::Templates& templates) {
  // A rule of the game: only what an orb's beam has reached becomes a special.
  templates.Add("Effects/SilverEffect", BuildOrbBeam);
}
