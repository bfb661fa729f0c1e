#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/fire/Fire.h"
#include "play/GameManager.h"

namespace {

void AddTemplates(engine::Templates& templates) {
  constexpr const char* kKinds[][2] = {
      {"Fire", "obstacles/fire"}, {"Inferno", "obstacles/inferno"}, {"Blaze", "obstacles/blaze"}};
  for (const auto& [name, picture] : kKinds) {
    templates.Add(std::string("UI/Play/Blocks/") + name,
                  [picture = std::string(picture)](SceneObject& object) {
                    BuildCrate(object.Add<Crate>(),
                               {.pictures = {picture}, .shards = "effects/spark", .sound = "FireHitSound"})
                        .AllowNeighborHit = true;
                    object.Add<Fire>();
                  });
  }
}

void AddRows(ItemRegistry& items) {
  const ItemRow fires[] = {
      {.name = "Fire", .source = {&GameManager::FireTemplates, 0}, .code = 30, .objective = {"Fire"}},
      {.name = "Inferno", .source = {&GameManager::FireTemplates, 1}, .code = 33, .objective = {"Fire"}},
      {.name = "Blaze", .source = {&GameManager::FireTemplates, 2}, .code = 49, .objective = {"Fire"}}};
  for (const ItemRow& fire : fires) {
    items.Add(fire);
    items.AddChained(fire);
  }
}

}  // namespace

void AddFires(Kinds& kinds) {
  AddTemplates(kinds.templates);
  AddRows(kinds.items);
  kinds.objectives.Add({.name = "Fire", .icon = "obstacles/fire", .aim = Aim::Block});
}
