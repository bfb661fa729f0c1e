#include "events/snail/SnailControl.h"

#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/WindowFrame.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/scene/Clock.h"
#include "events/snail/SnailBalloons.h"
#include "events/snail/SnailRacingData.h"
#include "map/bars/MapBars.h"
#include "state/config/Configure.h"

namespace ui = engine::ui;
using engine::Motion;

namespace {

constexpr float kCloudsTurnAt = 1080 / 2 + 500;

}  // namespace

void SnailControl::Init(int balloonCount, bool onGround, bool onTop) {
  for (int i = 0; const Look<SceneObject>& balloon : balloons)
    balloon->SetLocalScale(i++ < balloonCount ? 1.f : 0.f);
  animator->SetInt("BalloonCount", balloonCount);
  animator->Play("Ball_" + std::to_string(balloonCount));
  SetOnGround(onGround);
  StartBtn->SetActive(!onTop);
}

void SnailControl::PlayBalloonMiss(int number) {
  constexpr const char* kClips[] = {"Ball_blue_disappear", "Ball_red_disappear", "Ball_yellow_disappear"};
  if (number >= 1 && number <= std::ssize(kClips)) animator->Play(kClips[number - 1]);
}

void SnailControl::PlayBalloonAdd(bool onTop) {
  animator->Play("Ball_3_appear");
  StartBtn->SetActive(!onTop);
}

void SnailControl::SetMoveSpeed(int speed) {
  body->Play(speed > 0 ? "Rise" : speed < 0 ? "Fall" : _onGround ? "Sit" : "Hang");
}

void SnailControl::SetOnGround(bool onGround) {
  _onGround = onGround;
  SetMoveSpeed(0);
}

void SnailControl::Click() {
  body->Play("BeClick", [self = Ref<SnailControl>(this)] {
    if (self) self->SetMoveSpeed(0);
  });
}

SnailControl& AddSnail(const ui::Parent& tower, float x) {
  static const engine::ClipTable moves = {
      {.name = "Sit", .length = 2.4, .loop = true, .motion = {Motion::Breathe(0.02f)}},
      {.name = "Hang", .length = 2.4, .loop = true, .motion = {Motion::Float(10)}},
      {.name = "Rise", .length = 1, .loop = true, .motion = {Motion::Rock(6)}},
      {.name = "Fall", .length = 0.3, .loop = true, .motion = {Motion::Rock(14)}},
      {.name = "BeClick", .motion = {Motion::Squash(0.15f)}}};

  SceneObject& object = ui::AddRect(tower, "Snail", {.at = {x, 0}}).Object();
  SnailControl& snail = object.Add<SnailControl>();
  SceneObject& body = ui::AddRect(object, "Body", {}).Object();
  snail.body = body.Add<Animator>().Use(moves);
  AddBalloons(body, snail);
  ui::AddImage(body, "Shell", {.at = {0, 90}, .size = {250, 200}}, "snail/snail")
      .Object()
      .Add<engine::Button>()
      .onClick.Add(&snail, &SnailControl::Click);
  snail.StartBtn =
      AddGoldButton(AddSigns(object), "SnailPlayBtn", {.at = {0, -90}, .size = {320, 130}}, "IDS_PLAY")
          .Object();
  return snail;
}

void SnailRacingCloundMove::Created() {
  engine::Random& random = engine::random().show;
  Object().SetLocalPosition({random.Range(-kCloudsTurnAt, kCloudsTurnAt), Object().LocalPosition().y});
  speedMove = random.Range(speed - 40, speed + 40);
}

void SnailRacingCloundMove::Update() {
  engine::Vec3 at = Object().LocalPosition();
  at.x += engine::clock().Delta() * speedMove;
  if (std::abs(at.x) > kCloudsTurnAt) at.x = std::copysign(kCloudsTurnAt, -at.x);
  Object().SetLocalPosition(at);
}

void SnailRacingMapBtn::AddTo(const SideButton& button) {
  SnailRacingMapBtn& race = button.object.Add<SnailRacingMapBtn>();
  race.balloonAni = AnimateBalloonIcon(button.icon);
  engine::Image& well =
      AddPlate(button.object, "Floor", {.at = {0, -26}, .size = {104, 18}}, "ui/progress_frame");
  race.bar = AddPlate(well, "Bar", ui::Filling(3), "ui/progress_fill");
}

void SnailRacingMapBtn::Activated() {
  Show();
  Every(1, [this] { Show(); });
}

void SnailRacingMapBtn::Show() {
  const SnailRacingData& race = Configure::instance()->GetSnailRacingData();
  balloonAni->Play("balloon_mapicon_" + std::to_string(race.Get_BalloonCount()) + "idle");
  bar->filled = race.ShareOfFloor(race.curFloorIndex, race.curFloorProgress);
}
