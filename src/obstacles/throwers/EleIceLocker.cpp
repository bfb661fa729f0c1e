/*
 * Runs a two by two obstacle that counts hits down and then throws four colas, and sets the cola
 * up as a piece of its own. Strike lowers HitCount until EjectFun makes the colas, breaks the
 * locker and hands them to Eject. AddIceLockers registers both kinds; a cola that a level places
 * goes through PlaceCola and needs no locker.
 */
#include "obstacles/throwers/EleIceLocker.h"

#include "board/Level.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "obstacles/throwers/DuckItems.h"
#include "obstacles/throwers/Ejection.h"
#include "obstacles/throwers/ThrownPiece.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/config/ConfigurePaths.h"

namespace {

constexpr int kCola = 969;
constexpr Debris kIce{engine::Emitter::Shards, engine::Color::Rgb(0xb9ecff)};

}  // namespace

void EleIceLocker::Strike(const Hit&) {
  // From the starting 4, three hits leave 3, 2 and 1 and show that stage; the fourth leaves 0 and
  // goes straight to the throw, with no stage or jolt.
  if (--HitCount == 0) return EjectFun();
  ShowStage(HitCount);
  Jolt("LotteryMachineShake", HitSound);
}

void EleIceLocker::EjectFun() {
  std::vector<Ref<DuckItems>> colas;
  for (const engine::Vec2 at : {Drawn(88, 76, 2), Drawn(168, 76, 2), Drawn(88, 176, 2), Drawn(168, 176, 2)}) {
    // They are children of the locker, so the local places spread them over it: two columns 80
    // apart and two rows 100 apart, in the numbers given to Drawn.
    colas.push_back(DuckItems::Make(kCola, Object()));
    colas.back()->Object().SetLocalPosition(at);
  }
  Break();
  Eject(colas, Targets::Spread);
}

namespace {

void BuildLocker(SceneObject& object) {
  static const engine::ClipTable lockerClips = {clips::Hit("LotteryMachineShake"), clips::Touch(),
                                                clips::Break()};
  EleIceLocker& locker = object.Add<EleIceLocker>();
  locker.StartTime = 0.3f;
  BuildStaged(locker, {.pictures = {"obstacles/ice_locker_1", "obstacles/ice_locker_2",
                                    "obstacles/ice_locker_3", "obstacles/ice_locker_4"},
                       .clips = lockerClips,
                       .debris = kIce,
                       .hitSound = "IceChipSound",
                       .breakSound = "GlassBreakSound"});
}

void BuildCola(SceneObject& object) {
  Jewel& cola = BuildThrownPiece(object, "ColdCola", "Effects/ColaBreak");
  AddLayer(cola, "obstacles/cola");
  cola.LilipadFlower = AddLayer(cola, "obstacles/cola_cold").Object();
}

// A cola that a level places is a piece, too. The item only brings it.
void PlaceCola(DuckItems& item, const ObstacleConfig& wish) {
  const auto [column, row] = wish.position;
  item.Object().Destroy();
  GameManager& game = *GameManager::current;
  // What lies there goes before CreateCell fills the cell, and with collect off. A free cell needs
  // no clearing.
  if (const Ref<Jewel> there = game.level->GetJewel(column, row)) there->Destroy({.collect = false});
  game.CreateCell(kCola, column, row, "");
}

}  // namespace

void AddIceLockers(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::IceLocker()), BuildLocker);
  kinds.items.Add({.name = "IceLocker", .source = ConfigurePaths::IceLocker(), .size = {2, 2}, .code = 54});

  kinds.templates.Add("Pieces/ColdCola", BuildCola);
  AddCrumbs(kinds.templates, "Effects/ColaBreak", kIce);
  kinds.objectives.Add({.name = "ColdCola", .icon = "obstacles/cola_cold", .aim = Aim::Block});
  // PlaceCola is handed a DuckItems, so this template needs no more than that component.
  kinds.templates.Add("UI/Play/Blocks/ColdCola", [](SceneObject& object) { object.Add<DuckItems>(); });
  kinds.items.Add({.name = "ColdCola",
                   .source = "UI/Play/Blocks/ColdCola",
                   .plane = Plane::None,
                   .code = 1,
                   .placed = PlaceCola});
}
