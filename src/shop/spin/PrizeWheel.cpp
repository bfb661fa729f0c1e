#include "shop/spin/PrizeWheel.h"

#include <fmt/format.h>

#include <cmath>

#include "core/sound/SoundManager.h"
#include "core/widgets/Ornaments.h"
#include "engine/motion/Tween.h"
#include "shop/rewards/StarAwardItemControl.h"

namespace ui = engine::ui;
using engine::Motion;
using engine::Track;

namespace {

constexpr engine::Vec2 kDisc{800, 800};

// The arm reaches from the axle to the top; the prize stands upright when it is under the pointer.
void AddPrize(SceneObject& circle, int slot, const WheelSector& sector) {
  SceneObject& arm = ui::AddRect(circle, fmt::format("Sector{}", slot + 1), {}).Object();
  arm.SetLocalRotation(-WheelSectors::kAngle * static_cast<float>(slot));
  const bool special = sector.IconId == WheelSector::kSpecial;
  if (special) AddPicture(arm, "Gold", {.at = {0, 200}, .size = {320, 400}}, "wheel/jackpot");
  StarAwardItemControl& cell = AddRewardCell(arm, {0, 270}, 180);
  cell.SetInfo(Rewards::Read(sector.ItemList).at(0));
  cell.num->Get<engine::UiRect>()->place.size.x = 156;
  if (special) cell.icon->sprite = "shop/coins_6";
}

engine::Clip Lamps(std::string name, double length) {
  return {.name = std::move(name),
          .length = length,
          .loop = true,
          .tracks = {Track::Alpha("Odd", {{0, 1}, {length / 2, 0}, {length, 1}}),
                     Track::Alpha("Even", {{0, 0}, {length / 2, 1}, {length, 0}})}};
}

Animator& AddLamps(SceneObject& wheel) {
  static const engine::ClipTable clips = {Lamps("LuckySpinPopup_Light_A", 1.8),
                                          Lamps("LuckySpinPopup_Light_Jackpot", 0.45)};
  SceneObject& lamps = ui::AddRect(wheel, "Lamps", {}).Object();
  AddPicture(lamps, "Odd", {.size = {940, 940}}, "wheel/lamps_odd");
  AddPicture(lamps, "Even", {.size = {940, 940}}, "wheel/lamps_even");
  return lamps.Add<Animator>().Use(clips, "LuckySpinPopup_Light_A");
}

Animator& AddPointer(SceneObject& wheel) {
  static const engine::ClipTable clips = {
      {.name = "LuckySpinPopup_New_Shake1",
       .length = 0.22,
       .tracks = {Track::Turn("Tongue", {{0, 22}, {0.15, -4}, {0.22, 0}})}}};
  SceneObject& pointer = ui::AddRect(wheel, "Pointer", {.at = {0, 452}}).Object();
  AddPicture(pointer, "Tongue", {.size = {120, 156}, .pivot = {0.5f, 0.65f}}, "wheel/pointer");
  return pointer.Add<Animator>().Use(clips);
}

}  // namespace

void PrizeWheel::ShowPrizes(const WheelSectors& sectors) {
  for (int slot = 0; slot < WheelSectors::kCount; ++slot) {
    if (sectors[slot]) AddPrize(*Circle, slot, *sectors[slot]);
  }
  Circle->Child("Spokes")->SetSiblingIndex(WheelSectors::kCount + 1);
}

Steps PrizeWheel::TurnTo(Turn turn) {
  const float middle = WheelSectors::kAngle * static_cast<float>(turn.slot);
  const float finalAngle = middle + turn.scatter - 360 * static_cast<float>(fullTurnovers + 1);
  ChooseEffect->SetActive(false);
  co_await engine::Tween::Value(this, _angle, finalAngle, turn.seconds, [this](float angle) {
    SetAngle(angle);
  }).Ease(turn.pace);
  _angle = std::fmod(_angle, 360.f);
  ChooseEffect->SetLocalRotation(turn.scatter);
  ChooseEffect->SetActive(true);
}

int PrizeWheel::SlotUnderPointer() const {
  const int slot = static_cast<int>(std::lround(_angle / WheelSectors::kAngle)) % WheelSectors::kCount;
  return slot < 0 ? slot + WheelSectors::kCount : slot;
}

void PrizeWheel::SetAngle(float degrees) {
  const int before = SlotUnderPointer();
  Circle->SetLocalRotation(_angle = degrees);
  if (SlotUnderPointer() == before) return;
  ArrowEffect->Play("LuckySpinPopup_New_Shake1");
  SoundManager::current()->PlayLuckSpinRun();
}

PrizeWheel& AddPrizeWheel(const ui::Parent& parent, engine::Vec2 at) {
  static const engine::ClipTable shines = {
      {.name = "Shine",
       .length = 0.6,
       .loop = true,
       .tracks = {Track::Alpha("Light", {{0, 0.3f}, {0.3, 1}, {0.6, 0.3f}})}}};
  SceneObject& object = ui::AddRect(parent, "Wheel", {.at = at}).Object();
  PrizeWheel& wheel = object.Add<PrizeWheel>();
  AddPicture(object, "Halo", {.size = {1400, 1400}}, "wheel/halo");
  AddPicture(object, "Stand", {.at = {0, -425}, .size = {760, 290}}, "wheel/stand");
  wheel.Circle = AddPicture(object, "Circle", {.size = kDisc}, "wheel/disc").Object();
  AddPicture(*wheel.Circle, "Spokes", {.size = kDisc}, "wheel/spokes");

  engine::UiRect& chosen = ui::AddRect(object, "Chosen", {});
  AddPicture(chosen, "Light", {.at = {0, 200}, .size = {320, 400}}, "wheel/chosen");
  chosen.Object().Add<Animator>().Use(shines, "Shine");
  wheel.ChooseEffect = Hidden(chosen);

  AddPicture(object, "Rim", {.size = {940, 940}}, "wheel/rim");
  wheel.ani = AddLamps(object);
  AddPicture(object, "Hub", {.size = {190, 190}}, "wheel/hub");
  wheel.ArrowEffect = AddPointer(object);
  return wheel;
}
