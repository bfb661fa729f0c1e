#include "obstacles/boxes/EleBigWindmill.h"

#include "obstacles/BoardHold.h"
#include "obstacles/Kinds.h"
#include "obstacles/Tinted.h"
#include "obstacles/boxes/BigWindmillBattery.h"
#include "play/GameManager.h"
#include "state/config/ConfigurePaths.h"

using engine::Motion;

namespace {

Steps Gust(Cell from) {
  const BoardHold hold;
  co_await GameManager::current->BigWindwillHitWait(from.Column, from.Row);
}

}  // namespace

void EleBigWindmill::SetColor(int colorType) {
  static constexpr std::string_view kLayouts[][8] = {
      {"red", "blue", "green", "pink", "red", "blue", "green", "pink"},
      {"red", "red", "red", "red", "pink", "pink", "pink", "pink"},
      {"blue", "blue", "blue", "blue", "green", "green", "green", "green"},
      {"yellow", "yellow", "yellow", "yellow", "yellow", "yellow", "yellow", "yellow"}};
  SetColors(kLayouts[colorType >= 2 && colorType <= 4 ? colorType - 1 : 0]);
}

void EleBigWindmill::Complete(const JarInfo& jar) {
  jar.ani->Play("BatteryColor_hit");
  Report("Battery", {.from = jar.go->Object().Position()});
  effAni->SetTrigger(IsAllComplete() ? "complete" : "touch");
  if (IsAllComplete()) Start(PlayEndAni(), "PlayEndAni");
}

Steps EleBigWindmill::PlayEndAni() {
  const BoardHold hold;
  CloseToHits();
  anim->Play("BatteryColor_boom");
  co_await Seconds(WaitBreak_eff);
  Break();
  GameManager::current->Start(Gust({column, row}), "BigWindwillHit");
}

namespace {

// A spark burns in the socket of a battery that has given its charge.
void AddBattery(EleBigWindmill& mill, SceneObject& body, engine::Vec2 at) {
  static const engine::ClipTable batteryClips = {clips::Off("BatteryColor_hit")};
  engine::Sprite& spark = AddPart(body, {.picture = "effects/star_burst", .at = at});
  spark.size = {0.36f, 0.36f};
  spark.color = engine::Color::Rgb(0xb8fff0);
  Tinted& battery = AddTinted(body, {"obstacles/battery", at, 1.16f, 2}, {{0, -0.025f}, 0.27f});
  mill.allchildInfoList.push_back({.go = battery, .ani = battery.Object().Add<Animator>().Use(batteryClips)});
}

void BuildWindmill(SceneObject& object) {
  static const engine::ClipTable millClips = {
      clips::Hit("Battery_hit"), clips::Touch(), clips::Break(),
      clips::Windup("BatteryColor_boom", EleBigWindmill::WaitBreak_eff)};
  static const engine::ClipTable wheelClips = {
      {.name = "idle", .length = 7, .loop = true, .motion = {Motion::Spin()}},
      {.name = "touch", .length = 0.4, .motion = {Motion::Spin(), Motion::Pop()}, .next = "idle"},
      {.name = "complete", .length = 1.1, .motion = {Motion::Spin(5), Motion::Pop(2.6f), Motion::Glow()}}};
  EleBigWindmill& mill = object.Add<EleBigWindmill>();
  SceneObject& body = BuildStaged(mill, {.pictures = {"obstacles/windmill"},
                                         .clips = millClips,
                                         .debris = {engine::Emitter::Sparks},
                                         .hitSound = "BatterySound",
                                         .breakSound = "GustSound"});
  SceneObject& batteries = body.AddChild("Batteries").Add<BigWindmillBattery>().Object();
  for (int slot = 0; slot < 9; ++slot) {
    const auto x = static_cast<float>(62 + slot % 3 * 66), y = static_cast<float>(62 + slot / 3 * 66);
    if (slot != 4) AddBattery(mill, batteries, Drawn(x, y, 2));
  }
  SceneObject& wheel =
      AddPart(body, {.picture = "obstacles/windmill_wheel", .scale = 0.72f, .order = 4}).Object();
  mill.effAni = wheel.Add<Animator>().Use(wheelClips, "idle");
  mill.ShakeName = "Battery_hit";
  mill.AddLids(body, "Battery_Top");
}

}  // namespace

void AddBatteryWindmills(Kinds& kinds) {
  kinds.templates.Add(std::string(ConfigurePaths::BigWindmillA()), BuildWindmill);
  kinds.objectives.Add(
      {.name = "Battery", .icon = "ui/objective_battery", .aim = Aim::Block, .way = Way::AtOnce});
  int type = 1;
  for (const std::string colors : {"A", "RP", "BG", "Y"}) {
    for (int lids = 0; lids <= 2; ++lids) {
      kinds.items.Add({.name = "BigWindMill" + colors + (lids > 0 ? std::to_string(lids + 1) : ""),
                       .source = ConfigurePaths::BigWindmillA(),
                       .size = {2, 2},
                       .lives = 8 + lids,
                       .code = 52,
                       .objective = {.name = "Battery", .all = 8, .countedByKind = true},
                       .setUp = [type](EleBigWindmill& mill) { mill.SetColor(type); }});
    }
    ++type;
  }
}
