#include <array>

#include "board/Level.h"
#include "engine/draw/Sprite.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "obstacles/crates/OverLeaves.h"
#include "pieces/JewelColors.h"
#include "play/GameManager.h"

namespace {

struct Color {
  const char *name, *item;
};
constexpr std::array kColors = {Color{"blue", "Blue"}, Color{"green", "Green"}, Color{"red", "Red"},
                                Color{"pink", "Pink"}, Color{"yellow", "Yellow"}};

// Only pieces of its colour open it. A mark for each life, in the shape of these pieces.
void BuildColorCrate(SceneObject& object, const Color& color) {
  Crate& crate = BuildCrate(object.Add<Crate>(), {.pictures = {"obstacles/colour_crate"}});
  crate.spriteRenderer->color = JewelTint(color.name);
  crate.ColorSensitive = crate.AllowNeighborHit = crate.isColorCrate = crate.FlySelf = true;
  object.tag = color.name;
  constexpr engine::Vec3 kPlaces[] = {{0, 0.02f}, {-0.26f, -0.24f}, {0.26f, -0.24f}};
  for (const engine::Vec3 place : kPlaces) {
    SceneObject& mark = object.AddChild("Mark");
    mark.SetLocalPosition(place);
    mark.SetLocalScale(crate.colorList.empty() ? 0.5f : 0.32f);
    AddPicture(mark, std::string("jewels/shape_") + color.name, kBlockOrder + 1);
    crate.colorList.emplace_back(mark);
  }
  crate.SetLives(1, 0);
}

// The colour of some piece on the board.
std::string RandomColorCrate() {
  const GameManager& game = *GameManager::current;
  return game.ColorCrateTemplates.at(game.level->GetColorCrateIndex());
}

void AddColorCrate(ItemRegistry& items, const std::string& name, const TemplateSource& source) {
  ItemRow row = {.name = name, .source = source, .lives = 1, .code = 25, .objective = {"ColorCrate"}};
  items.Add(row);
  row.name = name + "3";
  row.lives = 3;
  items.Add(row);
  row.name = name + "2";
  row.lives = 2;
  row.setUp = [](Crate& crate, const ObstacleConfig& wish) {
    crate.AdmissionAniPlay(wish.playAdmissionAnimation);
  };
  items.Add(row);
}

void AddColorCrateTemplates(engine::Templates& templates) {
  for (const Color& color : kColors) {
    templates.Add(std::string("UI/Play/Blocks/ColorCrate_") + color.name,
                  [&color](SceneObject& object) { BuildColorCrate(object, color); });
  }
}

void AddColorCrateRows(ItemRegistry& items) {
  for (int i = 0; i < static_cast<int>(kColors.size()); ++i)
    AddColorCrate(items, std::string(kColors[i].item) + "ColorCrate", {&GameManager::ColorCrateTemplates, i});
  AddColorCrate(items, "WhiteColorCrate", {&GameManager::ColorCrateTemplates, 0});  // there is no white one

  // Chains and locks only in name: more lives.
  int lives = 1;
  for (const char* name : {"ColorCrate", "ColorCrateLock", "ColorCrateChainLock"}) {
    items.Add({.name = name,
               .source = {RandomColorCrate},
               .lives = lives++,
               .code = 25,
               .objective = {"ColorCrate"}});
  }
  AddOverLeaves(items, *items.Find("ColorCrate"));
}

}  // namespace

void AddColorCrates(Kinds& kinds) {
  AddColorCrateTemplates(kinds.templates);
  AddColorCrateRows(kinds.items);
  kinds.objectives.Add({.name = "ColorCrate", .icon = "ui/objective_colour_crate", .aim = Aim::Block});
}
