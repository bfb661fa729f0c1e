#include "hud/bar/StarFlyControl.h"

#include "core/sound/SoundManager.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"

using engine::Motion;

void StarFlyControl::Init(int number, const Look<SceneObject>& star) {
  starNum = number;
  StarObj = star;
  Object().SetActive(true);
  Ani->Play("StarFlyStart");
}

void StarFlyControl::FlyToHeader() {
  engine::Tween::Move(Object(), StarObj->Position(), FlyTimes)
      .Ease(engine::Ease::Linear)
      .OnEnded(this, [this] { OnCompleteEnd(); });
}

void StarFlyControl::OnCompleteEnd() {
  Ani->Play("StarFlyEnd");
  StarObj->SetActive(true);
  SoundManager::current()->PlayStarSound2(starNum >= 1 && starNum <= 3 ? starNum - 1 : 0);
}

void BuildStarFly(SceneObject& object) {
  constexpr float kFlight = 0.5f;
  static const engine::ClipTable clips = {
      {.name = "StarFlyStart",
       .length = 0.2,
       .motion = {Motion::ScaleIn()},
       .call = engine::Call(&StarFlyControl::FlyToHeader),
       .next = "Fly"},
      {.name = "Fly", .length = kFlight, .motion = {Motion::Spin(1), Motion::Pop(1.6f)}},
      {.name = "StarFlyEnd",
       .length = 0.2,
       .motion = {Motion::Pop(1.5f), Motion::FadeOut()},
       .call = engine::Call(&StarFlyControl::HideStarFly)}};
  engine::Sprite& star = object.Add<engine::Sprite>();
  star.picture = "ui/star_full";
  star.size = {0.6f, 0.6f};
  star.layer = engine::SortingLayer::Effect;
  StarFlyControl& control = object.Add<StarFlyControl>();
  control.FlyTimes = kFlight;
  control.Ani = object.Add<Animator>().Use(clips);
}
