#include "obstacles/ground/Chrocodile.h"

#include "board/Level.h"
#include "core/sound/SoundManager.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Animator.h"
#include "obstacles/BoardHold.h"
#include "obstacles/BuildCrate.h"
#include "obstacles/Kinds.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

Steps Sink(Ref<Jewel> jewel, int frames, float shrinks, float sinks) {
  for (int frame = 0; frame < frames && jewel; ++frame) {
    SceneObject& object = jewel->Object();
    object.SetLocalScale(object.LocalScale().x - shrinks);
    object.SetPosition(object.Position() - engine::Vec3(0, sinks));
    co_await NextFrame();
  }
}

}  // namespace

bool Chrocodile::HasJewel() const {
  const GameManager& game = *GameManager::current;
  const Ref<Jewel> jewel = game.level->GetJewel(Column, Row);
  return jewel && jewel->IsLanded && jewel->AllowMove && !jewel->IsDestroyed && !jewel->IsDirt &&
         !jewel->IsParrot && !jewel->IsLocked() && game.IsInPlay();
}

void Chrocodile::OnMove() {
  if (HasJewel()) Start(EatJewel(GameManager::current->level->GetJewel(Column, Row)), "EatJewel");
}

// What it eats doesn't count. A fruit comes again; a parrot wouldn't, and is spared.
Steps Chrocodile::EatJewel(Ref<Jewel> jewel) {
  const BoardHold hold;
  jewel->AllowMove = false;
  jewel->IsDestroyed = true;  // no blast takes it out of the jaws
  co_await Seconds(0.1);
  co_await Sink(jewel, 7, 0.03f, 0.015f);
  _anim->SetTrigger("Eat");
  co_await Sink(jewel, 10, 0.05f, 0.02f);
  if (!jewel) co_return;
  SoundManager::current()->PlaySound("CrocodileSound");
  if (jewel->IsFruit) ++GameManager::current->level->BananaLeft;
  jewel->Object().SetActive(false);
}

// The piece lies between its jaws.
void AddCrocodiles(Kinds& kinds) {
  static const engine::ClipTable clips = {
      {.name = "Eat", .length = 0.45, .motion = {engine::Motion::Squash(0.4f)}}};
  kinds.templates.Add("UI/Play/Blocks/Chrocodile", [](SceneObject& object) {
    AddPicture(object, "obstacles/crocodile", kFloorOrder);
    AddPicture(object.AddChild("Jaws"), "obstacles/crocodile_jaws", kBlockOrder);
    object.Add<Chrocodile>()._anim = object.Add<Animator>().Use(clips);
  });
}
