#include "obstacles/riders/Fossil.h"

#include "core/sound/SoundManager.h"
#include "obstacles/Kinds.h"
#include "obstacles/ObstacleCollect.h"
#include "obstacles/riders/BuildRider.h"
#include "obstacles/throwers/ThrownPiece.h"

using engine::Motion;

void Fossil::OnHit(int level) {
  fossilHitAni->Play("Fossil_Hit");
  if (level > 1) return;
  fossilOuterObj->SetActive(false);
  SoundManager::current()->PlayOnAudioSource("StoneBreakSound");
  if (level == 0) ReportCleared(Object(), "Fossil");
}

void Fossil::PlayDropAnim() { fossilHitAni->Play("Fossil_Drop"); }

void AddFossils(Kinds& kinds) {
  static const engine::ClipTable clips = {
      {.name = "Fossil_Hit", .length = 0.3, .motion = {Motion::Shake(0.06f)}},
      {.name = "Fossil_Drop", .length = 0.25, .motion = {Motion::Rock(4)}}};
  kinds.templates.Add("Pieces/Fossil", [](SceneObject& object) {
    Jewel& piece = BuildThrownPiece(object, "Fossil", "Effects/FossilBreak");
    object.Get<ObstacleCollect>()->countedByKind = true;
    Fossil& fossil = object.Add<Fossil>();
    AddLayer(piece, "obstacles/fossil_bare");
    fossil.fossilOuterObj = AddLayer(piece, "obstacles/fossil").Object();
    fossil.fossilHitAni = AddBodyClips(piece, clips);
  });
  AddCrumbs(kinds.templates, "Effects/FossilBreak", {engine::Emitter::Stones});
  kinds.objectives.Add({.name = "Fossil", .icon = "obstacles/fossil_bare"});
}
