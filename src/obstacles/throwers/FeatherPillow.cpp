/*
 * Wears a pillow down in three hits and then sends its feathers to plain jewels. Strike counts HP
 * down and starts CreateFour, which holds the board, waits for the swelling, breaks the pillow and
 * starts one EjectJewel for each target found. A feather ends either as a new piece on the board
 * or as a report to the objective, so the count still comes out right.
 */
#include "obstacles/throwers/FeatherPillow.h"

#include "board/Level.h"
#include "obstacles/BoardHold.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "obstacles/throwers/Ejection.h"
#include "pieces/EffectBuild.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/config/ConfigurePaths.h"

using engine::Motion;

namespace {

// The last hit's clip and the wait in CreateFour both use it, so the pillow breaks as the clip
// ends.
constexpr double kSwell = 0.35;  // seconds from the last hit to the burst

// A feather that finds no plain jewel counts at once, so that the objective stays within reach.
Steps EjectJewel(engine::Vec3 from, Ref<Jewel> target) {
  constexpr int kFeather = 2180;
  const BoardHold hold;
  GameManager& game = *GameManager::current;
  // Kept as a cell, because the target may be gone when the feather lands; what lies there is
  // looked up again.
  const Cell cell{target->column, target->row};
  if (const Ref<SceneObject> feather =
          engine::Instantiate(ConfigurePaths::DuckFeatherItems(), engine::Placement{.position = from})) {
    co_await FlyTo(feather, cell);
    from = feather->Position();
    feather->Destroy();
  }
  if (target) target->IsButterflyAttack = false;
  const Ref<Jewel> there = game.level->GetJewel(cell.Column, cell.Row);
  const std::string color = there ? there->Object().tag : "blue";
  const bool isPlain = !there || (there->PowerUp == Jewel::kPlain && !there->IsRandom && !there->IsDirt);
  // Vacate is asked only for a plain piece or an empty cell, so a power-up that has formed there
  // is left alone. The colour is read above, before the jewel goes.
  if (!isPlain || !Vacate(cell)) co_return ReportCleared(game.Object(), "Feather", {.from = from});
  game.CreateCell(kFeather, cell.Column, cell.Row, color);
  ShowLanding(cell);
}

}  // namespace

void FeatherPillow::Strike(const Hit&) {
  constexpr const char* kClips[] = {"FeatherPillow_3_BOOM", "FeatherPillow_2_BOOM", "FeatherPillow_1_BOOM"};
  // HP drops first and then picks the clip: 3 to 2 plays FeatherPillow_1_BOOM, 1 to 0 plays
  // FeatherPillow_3_BOOM. HP must be at least 1 here.
  Jolt(kClips[--HP], HitSound);
  ShowStage(HP);
  TouchName = "dianji2";
  if (HP == 0) Start(CreateFour(), "CreateFour");
}

Steps FeatherPillow::CreateFour() {
  const BoardHold hold;
  CloseToHits();
  co_await Seconds(kSwell);
  Break();
  GameManager& game = *GameManager::current;
  for (int i = 0; i < ejectCount; ++i) {
    if (const Ref<Jewel> target = game.level->GetRandomNonePowerUpJewelWithoutChain()) {
      // Started on the game, since the pillow has already broken. With targets for only three of
      // four feathers, three fly and the fourth is reported at once.
      game.Start(EjectJewel(Object().Position(), target), "EjectJewel");
    } else {
      Report("Feather");
    }
  }
}

namespace {

void BuildPillow(SceneObject& object) {
  static const engine::ClipTable pillowClips = {
      {.name = "FeatherPillow_1_BOOM", .motion = {Motion::Squash(0.22f)}},
      {.name = "FeatherPillow_2_BOOM", .motion = {Motion::Squash(0.22f)}},
      clips::Windup("FeatherPillow_3_BOOM", kSwell),
      {.name = "dianji", .motion = {Motion::Squash(0.07f)}},
      {.name = "dianji2", .motion = {Motion::Squash(0.12f)}},
      clips::Break()};
  BuildStaged(object.Add<FeatherPillow>(),
              {.pictures = {"obstacles/pillow_1", "obstacles/pillow_2", "obstacles/pillow_3"},
               .clips = pillowClips,
               .touch = "dianji",
               .debris = {engine::Emitter::Feathers},
               .hitSound = "PillowSound",
               .breakSound = "PillowBurstSound"});
}

void BuildFlyingFeather(SceneObject& object) {
  // FlyTo plays the clip by the name "Fly", so its length is the time in the air.
  object.Add<Animator>().Use(
      {{.name = "Fly", .length = kEjectTime, .motion = {Motion::Rock(50), Motion::Pop(1.3f)}}});
  effects::AddPicture(object, "Feather", {.sprite = "obstacles/feather", .additive = false});
}

}  // namespace

void AddPillows(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::FeatherPillow()), BuildPillow);
  kinds.templates.Add(std::string(ConfigurePaths::DuckFeatherItems()), BuildFlyingFeather);
  kinds.objectives.Add({.name = "FeatherPillow", .icon = "obstacles/pillow_3", .aim = Aim::Block});
  kinds.items.Add({.name = "FeatherPillow",
                   .source = ConfigurePaths::FeatherPillow(),
                   .size = {2, 2},
                   .code = 54,
                   .objective = {"FeatherPillow"}});
}
