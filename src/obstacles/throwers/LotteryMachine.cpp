/*
 * Shows drawn items behind glass, lets hits wear the glass down and light the slots, and then
 * throws the items onto the board. BuildLotteryMachine makes the windows, lamps and lid and sets
 * HitLives, so it has to run before Init fills the windows. Strike goes by HitLives: while it is
 * still kSlots or more after the hit, the glass takes it, and below that the lever does. The last
 * hit starts EjectFun, which rattles, breaks the machine and calls Eject.
 */
#include "obstacles/throwers/LotteryMachine.h"

#include "board/Level.h"
#include "obstacles/BoardHold.h"
#include "obstacles/BuildStaged.h"
#include "obstacles/Kinds.h"
#include "obstacles/throwers/DuckItems.h"
#include "obstacles/throwers/Ejection.h"
#include "play/GameManager.h"
#include "state/config/ConfigurePaths.h"

namespace {

constexpr std::string_view kFruits = "8:8:8", kOrbs = "4:4:4";
// Also the length of the windup clip, so the machine breaks as that ends.
constexpr double kRattle = 0.5;  // seconds from the last hit to the throw

}  // namespace

void LotteryMachine::Init(std::string_view Lottery) {
  // The whole text is compared, so a level whose own Lottery reads the same aims at the top, too.
  IsEjectTop = Lottery == kFruits;
  for (const int code : DuckItems::Draw(Lottery)) {
    // Item and window share an index, on which LightOpen relies. Codes beyond kSlots are dropped.
    if (_items.size() < kSlots) _items.push_back(DuckItems::Make(code, *LotteryList[_items.size()]));
  }
}

void LotteryMachine::Strike(const Hit&) {
  // HitLives starts at 5, so the first 5 - kSlots hits go to the glass; the one that reaches
  // kSlots also plays the lid's clip.
  if (--HitLives >= kSlots) {
    Top3->picture = "obstacles/lottery_glass_cracked";
    if (HitLives == kSlots) TopAni->Play("LotteryMachineTop");
    return Jolt("LotteryMachineShake", HitSound2);
  }
  JoystickAni->Play("LotteryMachineBaShou");
  Jolt("LotteryMachineShake", HitSound);
  // Lamps light from the left: HitLives at kSlots - 1 gives lamp 0, and at 0 it gives lamp kSlots
  // - 1.
  LightOpen(kSlots - 1 - HitLives);
  if (HitLives == 0) Start(EjectFun(), "EjectFun");
}

void LotteryMachine::LightOpen(int id) {
  Lights[id]->SetActive(true);
  // The draw may give fewer items than there are slots; the lamp lights even so.
  if (id < static_cast<int>(_items.size())) _items[id]->Get<Animator>()->Play("LotteryMachine_DuckItems");
}

Steps LotteryMachine::EjectFun() {
  const BoardHold hold;
  CloseToHits();
  anim->Play("LotteryMachineDie");
  for (const Ref<DuckItems>& item : _items) item->Get<Animator>()->Play("LotteryMachine_DuckShine");
  co_await Seconds(kRattle);
  Break();
  Eject(_items, IsEjectTop ? Targets::Top : Targets::Spread);
}

namespace {

void BuildLotteryMachine(SceneObject& object) {
  static const engine::ClipTable machineClips = {clips::Hit("LotteryMachineShake"), clips::Touch(),
                                                 clips::Windup("LotteryMachineDie", kRattle), clips::Break()};
  // The lever swings to -150 in 0.15 seconds, then springs a little past 0 and settles there at
  // 0.5.
  static const engine::ClipTable leverClips = {
      {.name = "LotteryMachineBaShou",
       .length = 0.5,
       .tracks = {engine::Track::Turn("", {{0, 0}, {0.15, -150}, {0.5, 0, engine::Ease::OutBack}})}}};
  LotteryMachine& machine = object.Add<LotteryMachine>();
  machine.HitLives = 5;
  machine.HitTime = 0.2f;
  SceneObject& body = BuildStaged(machine, {.pictures = {"obstacles/lottery"},
                                            .clips = machineClips,
                                            .debris = {engine::Emitter::Stars},
                                            .hitSound = "LeverSound",
                                            .breakSound = "JackpotSound"});
  machine.HitSound2 = "GlassBreakSound";
  for (int slot = 0; slot < LotteryMachine::kSlots; ++slot) {
    const auto x = static_cast<float>(54 + 62 * slot);
    SceneObject& window = body.AddChild("Slot");
    window.SetLocalPosition(Drawn(x, 142, 2));
    window.SetLocalScale({0.48f, 0.48f, 1});
    machine.LotteryList[slot] = window;
    SceneObject& lamp = AddPart(body, {"obstacles/lamp_off", Drawn(x, 74, 2)}).Object();
    machine.Lights[slot] = AddPart(lamp, {"obstacles/lamp_on"}).Object();
    machine.Lights[slot]->SetActive(false);
  }
  machine.JoystickAni =
      AddPart(body, {"obstacles/lottery_lever", Drawn(236, 150, 2)}).Object().Add<Animator>().Use(leverClips);
  machine.TopAni = AddLid(body, {.picture = "obstacles/lottery_glass", .order = 5}, "LotteryMachineTop");
  machine.Top3 = machine.TopAni->Get<engine::Sprite>();
}

void AddMachine(ItemRegistry& items, std::string name, SetUp fill) {
  items.Add({.name = std::move(name),
             .source = ConfigurePaths::LotteryMachineAll(),
             .size = {2, 2},
             .code = 54,
             .setUp = std::move(fill)});
}

}  // namespace

void AddLotteryMachines(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::LotteryMachineAll()), BuildLotteryMachine);
  // The level's Lottery is read when a machine is set up, not when the kinds are registered.
  AddMachine(kinds.items, "LotteryMachineAll",
             [](LotteryMachine& machine) { machine.Init(GameManager::current->level->Lottery); });
  AddMachine(kinds.items, "LotteryMachineEgg", [](LotteryMachine& machine) { machine.Init(kFruits); });
  AddMachine(kinds.items, "LotteryMachineWindmill", [](LotteryMachine& machine) { machine.Init(kOrbs); });
}
