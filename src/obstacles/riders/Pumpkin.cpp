#include "obstacles/riders/Pumpkin.h"

#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "obstacles/Kinds.h"
#include "obstacles/riders/BuildRider.h"
#include "obstacles/throwers/ThrownPiece.h"
#include "play/GameManager.h"

using engine::Motion;

void Pumpkin::Activated() {
  isOnHit = false;
  ShowLit(false);
}

void Pumpkin::OnHit() {
  isOnHit = true;
  ShowLit(true);
  SoundManager::current()->PlayOnAudioSource("PumpkinSound");
}

void Pumpkin::ShowLit(bool lit) {
  lev_1_Obj->SetActive(lit);
  lev_2_Obj->SetActive(!lit);
  Stop("Idle");
  if (lit) Start(PlayAppearAndThenIdle(), "Idle");
}

Steps Pumpkin::PlayAppearAndThenIdle() {
  co_await ani->Play("PumpkinLight_Appear");
  co_await RandomIdleAnimationLoop();
}

Steps Pumpkin::RandomIdleAnimationLoop() {
  for (;;) {
    co_await ani->Play(engine::random().show.Range(0, 2) == 0 ? "PumpkinLight_Idle" : "PumpkinLight_Idle2");
    co_await NextFrame();  // a clip that is missing has no length
  }
}

Steps Pumpkin::_MoveAround() {
  co_await Until([] {
    const GameManager& game = *GameManager::current;
    return game.IsLanded && game.AllowMove && game.IsButterflyFly == 0;
  });
  Jewel& piece = *Get<Jewel>();
  if (std::exchange(isOnHit, false) || piece.GetHitPoints() != 1) co_return;
  piece.SetGiftboxHitPoints(2);
  ShowLit(false);
  ani->Play("Pumpkin_Regrow");
}

void AddPumpkins(Kinds& kinds) {
  static const engine::ClipTable clips = {
      {.name = "PumpkinLight_Appear", .length = 0.35, .motion = {Motion::Pop(), Motion::Glow()}},
      {.name = "PumpkinLight_Idle", .length = 1.2, .motion = {Motion::Glow(0.3f)}},
      {.name = "PumpkinLight_Idle2", .length = 1.2, .motion = {Motion::Rock(7)}},
      {.name = "Pumpkin_Regrow", .length = 0.35, .motion = {Motion::Squash()}}};
  kinds.templates.Add("Pieces/Pumpkin", [](SceneObject& object) {
    Jewel& piece = BuildThrownPiece(object, "Pumpkin", "Effects/PumpkinBreak");
    Pumpkin& pumpkin = object.Add<Pumpkin>();
    pumpkin.lev_1_Obj = AddLayer(piece, "obstacles/pumpkin").Object();
    pumpkin.lev_2_Obj = AddLayer(piece, "obstacles/pumpkin_whole").Object();
    pumpkin.ani = AddBodyClips(piece, clips);
  });
  AddCrumbs(kinds.templates, "Effects/PumpkinBreak", {.color = engine::Color::Rgb(0xff8a1f)});
  kinds.objectives.Add(
      {.name = "Pumpkin", .icon = "obstacles/pumpkin", .token = {.clip = "flyTarget_Scale2"}});
}
