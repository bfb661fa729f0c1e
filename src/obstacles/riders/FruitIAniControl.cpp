#include "obstacles/riders/FruitIAniControl.h"

#include "engine/World.h"
#include "engine/base/Random.h"
#include "obstacles/Kinds.h"
#include "obstacles/riders/BuildRider.h"
#include "pieces/PieceTemplates.h"

using engine::Motion;

void FruitIAniControl::IdelAni_Random() {
  Ani->Play(AniName + std::to_string(engine::random().show.Range(1, RandomNum + 1)));
}

namespace {

void BuildFruit(SceneObject& object) {
  static const engine::ClipTable clips = {
      {.name = "Fruit_Idle1", .length = 2.2, .loop = true, .motion = {Motion::Float(0.03f)}},
      {.name = "Fruit_Idle2", .length = 2.6, .loop = true, .motion = {Motion::Breathe(0.03f)}},
      {.name = "Fruit_Idle3", .length = 3, .loop = true, .motion = {Motion::Rock(5)}}};
  Jewel& fruit = AddPiece(object, "banana");
  fruit.IsFruit = true;
  AddBody(fruit, "jewels/fruit");
  Animator& body = AddBodyClips(fruit, clips);
  FruitIAniControl& idle = body.Object().Add<FruitIAniControl>();
  idle.Ani = body;
  idle.AniName = "Fruit_Idle";
  idle.RandomNum = 3;
}

}  // namespace

void AddFruits(Kinds& kinds) {
  kinds.templates.Add("Pieces/Fruit", BuildFruit);
  kinds.objectives.Add({.name = "Fruit", .icon = "jewels/fruit"});
}
