#include "events/snail/SnailFloorControl.h"

#include "core/bus/EventNameConfig.h"
#include "core/bus/EventSystem.h"
#include "core/effects/WaitedClips.h"
#include "core/tables/SnailRacingFloorInfo.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "events/snail/SnailRacingData.h"
#include "events/snail/SnailRacingDragon.h"
#include "state/config/Configure.h"

namespace ui = engine::ui;
using engine::Motion;
using enum SnailFloorControl::chestState;

void SnailFloorControl::Init(int progress) {
  UpdteFloorIndexText(progress, false);
  const SnailRacingData& race = Configure::instance()->GetSnailRacingData();
  UpdateChest(progress < floorInfo->maxCount ? beLock : race.IsGet(platformIndex) ? opened : canOpen);
}

void SnailFloorControl::UpdateSlider(float share) {
  slider->filled = share;
  curFloorRootGo->SetActive(share > 0 && share < 1);
  engine::UiRect::Of(*curFloorRootGo)->place.at.y = (share - 0.5f) * slider->Get<engine::UiRect>()->Height();
}

void SnailFloorControl::UpdteFloorIndexText(int progress, bool showEffect) {
  UpdateSlider(Configure::instance()->GetSnailRacingData().ShareOfFloor(platformIndex, progress));
  curFloorIndexText->text = std::to_string(progress);
  if (!showEffect) return;
  claimEffect->SetActive(true);
  if (Dragon) Dragon->dragonAni->Play("snail_dragon_open");
  chestAnimation->Play("snail_chest_insertkey", [self = Ref<SnailFloorControl>(this)] {
    if (self) self->UpdateChest(canOpen);
  });
}

void SnailFloorControl::UpdateChest(chestState now) {
  state = now;
  chest->sprite = std::string(Dragon ? "shop/chest_3" : "shop/chest_2") + (state == opened ? "_open" : "");
  chestAnimation->Play(state == canOpen ? "snail_chest_collecttip" : "snail_chest_normal");
  claim->SetActive(state == canOpen);
  claimEffect->SetActive(state == canOpen);
  UpdateDragon();
}

void SnailFloorControl::UpdateDragon() {
  if (Dragon) Dragon->SetDragonAni(static_cast<int>(state));
}

void SnailFloorControl::CloseChestOnClick() {
  if (state == canOpen) {
    EventSystem::PushSynchronizationEvent(EventNameConfig::EVENT_GET_SNAILRACINT_AWARD, {platformIndex});
  } else if (state == beLock) {
    EventSystem::PushSynchronizationEvent(EventNameConfig::EVENT_OPEN_SNAILRACING_TIP,
                                          {Ref<SceneObject>(TipsPosObj.get()), floorInfo->Award});
  }
}

void SnailFloorControl::DragonClick() {
  if (state != opened)
    Dragon->dragonAni->Play(state == canOpen ? "snail_dragon_clickopen" : "snail_dragon_click");
  CloseChestOnClick();
}

// --- Its parts ---

namespace {

constexpr float kTowerX = 190;

void InitSlider(SceneObject& object, SnailFloorControl& floor, float height) {
  constexpr float kX = -90;
  const SnailRacingFloorInfo& info = *floor.floorInfo;
  const SnailRacingData& race = Configure::instance()->GetSnailRacingData();
  engine::Image& groove = ui::AddImage(object, "Groove", {.at = {kX, height / 2}, .size = {44, height}}, {},
                                       engine::Color::Rgb(0x1d0f4a));
  floor.slider = ui::AddImage(groove, "Bar", {.size = {28, height}}, "snail/bar");
  floor.slider->fillFrom = engine::FillFrom::Bottom;
  for (int step = info.minCount + 1; step < info.maxCount; ++step) {
    const float y = (race.ShareOfFloor(info.floorIndex, step) - 0.5f) * height;
    AddPicture(groove, "Tick", {.at = {0, y}, .size = {56, 56}}, "ui/button_round");
  }
  engine::Image& marker = AddPicture(groove, "Marker", {.size = {92, 92}}, "ui/badge");
  floor.curFloorRootGo = marker.Object();
  floor.curFloorIndexText = AddFigure(marker, "Step", ui::Filling(12), 46);
  engine::Image& goal =
      AddPicture(object, "Goal", {.at = {kX, height}, .size = {110, 110}}, "ui/button_round");
  AddFigure(goal, "Steps", ui::Filling(16), 50).text = std::to_string(info.maxCount);
}

void AddDragon(SceneObject& object, SnailFloorControl& floor, float height) {
  floor.Dragon = SnailRacingDragon::AddTo(object, {kTowerX + 130, height + 200});
  floor.Dragon->Object().Add<engine::Button>().onClick.Add(&floor, &SnailFloorControl::DragonClick);
}

void AddChest(SceneObject& object, SnailFloorControl& floor, engine::Vec2 at) {
  static const engine::ClipTable clips = {
      {.name = "snail_chest_normal"},
      {.name = "snail_chest_collecttip", .length = 1.2, .loop = true, .motion = {Motion::Rock(8)}},
      Waited("snail_chest_insertkey", {.motion = {Motion::Pop(), Motion::Glow()}})};
  floor.claimEffect = Hidden(AddRays(object, at, 480));
  floor.chest = ui::AddImage(object, "Chest" + std::to_string(floor.platformIndex),
                             {.at = at, .size = {230, 230}}, "shop/chest_2");
  floor.chest->Object().Add<engine::Button>().onClick.Add(&floor, &SnailFloorControl::CloseChestOnClick);
  floor.chestAnimation = floor.chest->Object().Add<Animator>().Use(clips);
  AnimatedButton& claim = AddGoldButton(
      object, "Claim", {.at = at + engine::Vec2{0, -150}, .size = {310, 110}}, "IDS_REWARD_TAKE");
  claim.onClick.Add(&floor, &SnailFloorControl::CloseChestOnClick);
  floor.claim = claim.Object();
  floor.TipsPosObj = ui::AddRect(object, "TipsPos", {.at = at + engine::Vec2{0, 60}}).Object();
}

}  // namespace

SnailFloorControl& AddSnailFloor(const ui::Parent& tower, const SnailRacingFloorInfo& info, float foot,
                                 float height, bool isTop) {
  SceneObject& object = ui::AddRect(tower, "Floor", {.at = {0, foot}}).Object();
  object.SetSiblingIndex(0);  // its chest stands before the wall of the next
  SnailFloorControl& floor = object.Add<SnailFloorControl>();
  floor.platformIndex = info.floorIndex;
  floor.floorInfo = &info;
  ui::AddImage(object, "Wall", {.at = {kTowerX, height / 2}, .size = {600, height}},
               info.floorIndex == 1 ? "snail/gate" : "snail/wall");
  if (isTop) AddDragon(object, floor, height);
  AddPicture(object, "Balcony", {.at = {kTowerX, height - 55}, .size = {700, 140}}, "snail/balcony");
  InitSlider(object, floor, height);
  AddChest(object, floor, {isTop ? kTowerX - 90 : kTowerX, height + 105});
  return floor;
}
