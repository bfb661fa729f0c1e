#include "obstacles/riders/Snowman.h"

#include "board/PoolManager.h"
#include "core/bus/EventSystem.h"
#include "core/sound/SoundManager.h"
#include "obstacles/Kinds.h"
#include "obstacles/effects/Burst.h"
#include "obstacles/riders/BuildRider.h"
#include "obstacles/throwers/ThrownPiece.h"
#include "play/GameManager.h"

using engine::Motion;

void Snowman::OnHit(int column, int row, int level) {
  if (level > 1) return;
  snowmanLevel2->SetActive(false);
  SoundManager::current()->PlayOnAudioSource(level == 1 ? "SnowPuffSound" : "SnowBurstSound");
  snowmanHitAni->Play(level == 1 ? "SnowmanHit2" : "SnowmanHit1");
  if (level == 1) return;
  PoolManager::current->ShowEffect("Snowfall", Object().Position());
  EventSystem::PushSynchronizationEvent(EventNameConfig::EVENT_CRATE_OBSTACLE,
                                        {"Snowman", column, row, WaitCreatScene});
}

void AddSnowmen(Kinds& kinds) {
  static const engine::ClipTable clips = {
      {.name = "SnowmanHit2", .length = 0.4, .motion = {Motion::Rock(14)}},
      {.name = "SnowmanHit1", .length = 0.2, .motion = {Motion::Pop()}}};
  kinds.templates.Add("Pieces/Snowman", [](SceneObject& object) {
    Jewel& piece = BuildThrownPiece(object, "Snowman", "Effects/SnowmanBreak");
    Snowman& snowman = object.Add<Snowman>();
    AddLayer(piece, "obstacles/snowman_body");
    snowman.snowmanLevel2 = AddLayer(piece, "obstacles/snowman_head").Object();
    snowman.snowmanHitAni = AddBodyClips(piece, clips);
  });
  AddCrumbs(kinds.templates, "Effects/SnowmanBreak", {.color = engine::Color::Rgb(0xe8f4ff)});
  AddBurst(kinds.templates, "Snowfall",
           {.bits = "effects/flake", .color = 0xd8f0ff, .count = 10, .reach = 1.8f});
  kinds.objectives.Add({.name = "Snowman", .icon = "obstacles/snowman"});
}
