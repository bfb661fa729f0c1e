#include "obstacles/boxes/EleDrinksApparatus.h"

#include <cmath>
#include <numbers>

#include "engine/motion/Tween.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "state/config/ConfigurePaths.h"

namespace {

constexpr engine::Vec2 kDial = Drawn(192, 166, 3), kCup = Drawn(141, 284, 3);
constexpr float kDialRadius = 0.84f;
constexpr float kMarkDegrees = 18.5f;

}  // namespace

float EleDrinksApparatus::PointerRota(int mark) const {
  return kMarkDegrees * (static_cast<float>(SliderValues.size() - 1) / 2 - static_cast<float>(mark));
}

void EleDrinksApparatus::SetLevel(int lives) {
  HitLives = lives;
  SliderValues.resize(lives);
  for (int mark = 0; mark < lives; ++mark) {
    const float turn = PointerRota(mark) * std::numbers::pi_v<float> / 180;
    const engine::Vec2 at = kDial + engine::Vec2{-std::sin(turn), std::cos(turn)} * kDialRadius;
    SliderValues[mark] = AddPart(spriteRenderer->Object(), {"obstacles/drink", at, 0.32f}).Object();
    SliderValues[mark]->SetLocalRotation(PointerRota(mark));
  }
  Pointer->SetLocalRotation(PointerRota(0));
}

void EleDrinksApparatus::Strike(const Hit&) {
  isGather = !isGather;
  Jolt("DrinksApparatus_Hit", isGather ? HitSound : HitSound2);
  if (isGather) {
    engine::Tween::Fill(drink, 1, 0.25);
    return;
  }
  drink->filled = 0;
  const int served = static_cast<int>(SliderValues.size()) - HitLives--;
  SliderValues[served]->SetActive(false);
  Report("Drinks");
  if (HitLives < 1) return Break();
  engine::Tween::Rotate(Pointer, PointerRota(served + 1), 0.25).Ease(engine::Ease::OutBack);
}

namespace {

void BuildDrinksMachine(SceneObject& object) {
  static const engine::ClipTable machineClips = {clips::Hit("DrinksApparatus_Hit"), clips::Touch(),
                                                 clips::Break()};
  EleDrinksApparatus& machine = object.Add<EleDrinksApparatus>();
  machine.StartTime = 0.5f;
  SceneObject& body = BuildStaged(machine, {.pictures = {"obstacles/drinks_machine"},
                                            .clips = machineClips,
                                            .debris = {engine::Emitter::Drops, engine::Color::Rgb(0xffa83c)},
                                            .hitSound = "PourSound"});
  machine.HitSound2 = "ServeSound";
  machine.Pointer = AddPart(body, {"obstacles/drinks_pointer", kDial, 1, 2}).Object();
  AddPart(body, {"obstacles/drink_empty", kCup, 0.92f});
  machine.drink = AddPart(body, {"obstacles/drink", kCup, 0.92f, 2});
  machine.drink->fillFrom = engine::FillFrom::Bottom;
  machine.drink->filled = 0;
}

}  // namespace

void AddDrinksMachines(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::DrinksApparatus()), BuildDrinksMachine);
  kinds.objectives.Add({.name = "Drinks",
                        .icon = "obstacles/drink",
                        .aim = Aim::Block,
                        .token = {.clip = "flyTarget_Position", .wait = 0.5f, .offset = {-0.4f, -1}}});
  for (int size = 1; size <= 3; ++size) {
    const int drinks = 4 + 2 * size;
    kinds.items.Add({.name = "DrinksApparatus" + std::to_string(size),
                     .source = ConfigurePaths::DrinksApparatus(),
                     .size = {3, 3},
                     .code = 54,
                     .objective = {.name = "Drinks", .all = drinks, .countedByKind = true},
                     .setUp = [drinks](EleDrinksApparatus& machine) { machine.SetLevel(drinks); }});
  }
}
