#include "obstacles/guns/Fort.h"

#include "board/Level.h"
#include "obstacles/Kinds.h"
#include "obstacles/guns/BuildLauncher.h"
#include "pieces/BlastLock.h"
#include "pieces/EffectBuild.h"
#include "pieces/Jewel.h"
#include "pieces/effects/Beams.h"
#include "play/GameManager.h"

namespace {

void StrikeCell(Arm& arm, Cell cell) {
  const bool leavesStay = GameManager::current->level->GetLeavesSpreadAtLocationOne(cell.Column, cell.Row);
  const Ref<Jewel> piece = ExposedPiece(cell);
  if (!piece) {
    arm.carriesLeaves = arm.carriesLeaves && leavesStay;
    return Blast(cell, Hit::kLine, arm.carriesLeaves);
  }
  if (!arm.Reaches(*piece)) return;
  arm.carriesLeaves = !piece->IsLocked() && !piece->IsLilipad && (arm.carriesLeaves || leavesStay);
  if (!piece->OrbShooting)
    piece->OnHit({.is_effect_hit = true, .IsLeavesSpread = arm.carriesLeaves, .PlaySound = false});
}

}  // namespace

int Fort::HitMax() const { return GameManager::current->level->FortHitMax; }

void Fort::AddArrowEffect() {
  PoolManager& pools = *PoolManager::current;
  const engine::Vec3 place = Object().Position();
  if (HitType == kArea) pools.ShowEffect("Fort4Effect", place);
  if (HitType == kAcross || HitType == kCross) pools.ShowEffect("Fort1Effect", place)->SetRotation(0);
  if (HitType == kUpward || HitType == kCross) pools.ShowEffect("Fort1Effect", place)->SetRotation(-90);
}

Steps Fort::Shoot() {
  if (HitType == kAcross) return HitType1();
  if (HitType == kUpward) return HitType2();
  return HitType == kCross ? HitType3() : HitType4();
}

Steps Fort::ShootLines(std::vector<Cell> ways) {
  for (const Cell way : ways) {
    if (way == kRight || way == kUp) ShowLineBeam(Object().Position(), way == kRight, "yellow");
  }
  GameManager::current->ShakeByTweenEffect3(0.35f, 40, 0.05f, 0.1f);
  co_await Run({.from = {column, row}, .ways = ways, .strike = StrikeCell});
}

Steps Fort::HitType4() {
  const BlastLock lock;
  const Level& level = *GameManager::current->level;
  const bool carriesLeaves =
      level.GetLeavesSpreadAtLocation(column, row) || level.GetLeavesSpreadAtLocationBomb(column, row, false);
  ShowBombBlast(Object().Position(), "pink");
  for (const Cell cell : level.GetNeighborCellsBomb(column, row, false)) {
    Blast(cell, Hit::kBomb, carriesLeaves);
    co_await NextFrame();
  }
}

namespace {

using namespace effects;

void BuildFort(SceneObject& object, int type) {
  constexpr const char* kShields[] = {"across", "upward", "cross", "area"};
  Fort& fort = object.Add<Fort>();
  SceneObject& body = BuildLauncher(fort, {"obstacles/fort_1", "obstacles/fort_2", "obstacles/fort_3"},
                                    "obstacles/fort_empty");
  AddPart(body, {std::string("obstacles/fort_") + kShields[type - 1]});
  fort.HitType = type;
  fort.ShootSound = "CannonSound";
}

// Two arrows come out, and point where the shot will go.
void BuildLineWindup(SceneObject& object) {
  LastFor(object, 1);
  AddWindup(object, 1);
  for (const float way : {1.f, -1.f}) {
    AddPart(object, "Arrow", {.sprite = "effects/arrow", .additive = false, .order = 2},
            {Drift({way * 0.8f, 0}), Swell(0.3f, 1)})
        .mirrored = way < 0;
  }
}

void BuildAreaWindup(SceneObject& object) {
  LastFor(object, 1);
  AddWindup(object, 1);
  AddWave(object, 5, kGold, 0, 0.5f);
  AddWave(object, 5, kGold, 0.45f, 0.95f);
}

}  // namespace

void AddForts(Kinds& kinds) {
  for (int type = Fort::kAcross; type <= Fort::kArea; ++type) {
    const std::string name = "Fort" + std::to_string(type), path = "UI/Play/Blocks/" + name;
    kinds.templates.Add(path, [type](SceneObject& object) { BuildFort(object, type); });
    kinds.items.Add({.name = name, .source = path, .code = 20, .objective = {"Fort"}, .unbreakable = true});
  }
  kinds.templates.Add("Effects/Fort1Effect", BuildLineWindup);
  kinds.templates.Add("Effects/Fort4Effect", BuildAreaWindup);
  kinds.objectives.Add({.name = "Fort", .icon = "obstacles/fort_1", .way = Way::AtOnce});
}
