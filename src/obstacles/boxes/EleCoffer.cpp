#include "obstacles/boxes/EleCoffer.h"

#include "obstacles/BoardHold.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "state/config/ConfigurePaths.h"

void EleCoffer::SetLevel(int lives, int) {
  HitLives = kEmpty;
  HitCount = lives >= kEmpty ? 0 : 1;
  ShowChest();
}

void EleCoffer::ShowChest() {
  ShowStage(HitCount + 1);
  for (const Look<SceneObject>& bar : Trophys) bar->SetActive(HitCount >= kOpen);
}

void EleCoffer::Strike(const Hit&) {
  const int stage = HitCount++;
  if (stage < kOpen) {
    ShowChest();
    return Jolt("Coffer_Click", "TrophyGaiZiHitSound");
  }
  Jolt("Coffer_Click", HitSound);
  Release(Trophys[stage - kOpen], "GoldBrick");
  if (HitCount == kEmpty) Start(Burst(), "Burst");
}

Steps EleCoffer::Burst() {
  constexpr double RootAnimaTime = 0.2;
  const BoardHold hold;
  CloseToHits();
  co_await Seconds(RootAnimaTime);
  Break();
}

namespace {

void BuildCoffer(SceneObject& object) {
  static const engine::ClipTable chestClips = {clips::Hit("Coffer_Click"), clips::Touch(), clips::Break()};
  constexpr engine::Vec2 kBars[] = {Drawn(128, 42, 2), Drawn(96, 70, 2),  Drawn(160, 70, 2),
                                    Drawn(64, 98, 2),  Drawn(192, 98, 2), Drawn(128, 98, 2)};
  EleCoffer& chest = object.Add<EleCoffer>();
  chest.StartTime = 0.3f;
  SceneObject& body = BuildStaged(
      chest, {.pictures = {"obstacles/coffer_locked", "obstacles/coffer_closed", "obstacles/coffer_open"},
              .clips = chestClips,
              .debris = {engine::Emitter::Splinters},
              .hitSound = "GoldBarSound"});
  for (const engine::Vec2 at : kBars)
    chest.Trophys.emplace_back(AddPart(body, {"obstacles/gold_bar", at, 0.58f}).Object());
}

}  // namespace

void AddCoffers(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::Coffer()), BuildCoffer);
  kinds.objectives.Add({.name = "GoldBrick", .icon = "obstacles/gold_bar", .aim = Aim::Block});
  for (const int lives : {7, 8}) {
    kinds.items.Add({.name = lives == 7 ? "Coffer" : "Coffer2",
                     .source = ConfigurePaths::Coffer(),
                     .size = {2, 2},
                     .code = 54,
                     .objective = {.name = "GoldBrick", .all = 6, .countedByKind = true},
                     .setUp = [lives](EleCoffer& chest) { chest.SetLevel(lives, 0); }});
  }
}
