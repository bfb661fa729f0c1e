#include "obstacles/Kinds.h"
#include "obstacles/covers/WindowBlind.h"
#include "obstacles/effects/Burst.h"
#include "state/config/ConfigurePaths.h"

void AddWindowBlinds(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::WindowBlind()), [](SceneObject& object) {
    object.Add<WindowBlind>();
    object.Add<Animator>().Use(
        {{.name = "Rattle", .length = 0.25, .motion = {engine::Motion::Shake(0.03f)}}});
  });
  AddBurst(kinds.templates, "WindowBroken", {.bits = "effects/splinter", .color = 0xb8fff0, .count = 4});
  kinds.items.Add({.name = "WindowBlind",
                   .source = ConfigurePaths::WindowBlind(),
                   .plane = Plane::None,
                   .objective = {.name = "WindowBlind", .countedByKind = true},  // cell by cell
                   .placed = [](WindowBlind& blind, const ObstacleConfig& wish) {
                     blind.SetSize(wish.curFePos.Column, wish.curFePos.Row);
                   }});
  kinds.objectives.Add({.name = "WindowBlind", .icon = "obstacles/blind"});
}
