// Tokens that fly to things on the board which collect them, and shots from the moves counter.
#include <algorithm>
#include <cmath>

#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Visual.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Text.h"
#include "hud/bar/FlyTargetControl.h"
#include "hud/bar/HeaderMoves.h"
#include "obstacles/BoardHold.h"
#include "obstacles/covers/Curtain.h"
#include "obstacles/covers/CurtainFe.h"
#include "obstacles/guns/RocketGun.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

constexpr double kLongestFlight = 0.7;  // seconds
constexpr float kArc = 3;               // cells

struct Flight {
  engine::Vec3 center, end;
  double seconds;
};

Flight FlightTo(const RocketGun& gun, engine::Vec3 start) {
  const engine::Vec3 end = gun.Object().Position();
  return {(start + end) * 0.5f + engine::Vec3{0, kArc}, end, kLongestFlight};
}

// To its picture, and never higher than either end of the way.
template <class AnyCurtain>
Flight FlightTo(const AnyCurtain& curtain, engine::Vec3 start) {
  constexpr double kCellsASecond = 6;
  const engine::Vec3 end = (curtain.CurtainPic ? curtain.CurtainPic->Object() : curtain.Object()).Position();
  engine::Vec3 center = (start + end) * 0.5f;
  center.y = std::min(center.y + kArc, std::max(start.y, end.y));
  return {center, end, std::min(Length((end - start).xy()) / kCellsASecond, kLongestFlight)};
}

// Lawn is seen to be mown before it flies to a curtain.
Steps WaitForTakeOff(Ref<SceneObject> token, bool toCurtain) {
  const Ref<FlyTargetControl> control = token ? token->Get<FlyTargetControl>() : nullptr;
  const bool lingers = toCurtain && control && control->targetName == "Lawn";
  co_await (lingers ? Seconds(control->waitTime) : NextPhysicsStep());
}

// The receiver shows its new count when the token is there, or has gone on its way.
template <class Receiver>
Steps FlyToReceiver(Ref<SceneObject> token, Ref<Receiver> receiver) {
  const TurnHold hold;
  struct Arrival {
    Ref<SceneObject> token;
    Ref<Receiver> receiver;
    ~Arrival() {
      if (token) token->SetActive(false);
      if (receiver && !engine::scenes().Unloading()) receiver->UpdateShowNum();
    }
  } const arrival{token, receiver};
  co_await WaitForTakeOff(token, !std::is_same_v<Receiver, RocketGun>);
  if (!token || !receiver) co_return;
  const engine::Vec3 start = token->Position();
  const Flight flight = FlightTo(*receiver, start);
  co_await engine::Tween::Value(token, 0, 1, flight.seconds, [=](float t) {
    if (token) token->SetPosition(GameManager::GetBezierPoint(t, start, flight.center, flight.end));
  });
  SoundManager::current()->CollectTargetAudio();
}

}  // namespace

engine::Vec3 GameManager::GetBezierPoint(float t, engine::Vec3 start, engine::Vec3 center, engine::Vec3 end) {
  const float rest = 1 - t;
  return start * (rest * rest) + center * (2 * t * rest) + end * (t * t);
}

void GameManager::RocketGunCollectAni(const Ref<RocketGun>& gun, std::string_view ObstacleName,
                                      engine::Vec3 pos) {
  Start(CollectItemAnim2(FlyTargetControl::Take(ObstacleName, pos), gun), "CollectItemAnim2");
}

void GameManager::CurtainCollectAni(const Ref<Curtain>& curtain, std::string_view ObstacleName,
                                    engine::Vec3 pos) {
  Start(CollectItemAnim(FlyTargetControl::Take(ObstacleName, pos), curtain), "CollectItemAnim");
}

void GameManager::CurtainFeCollectAni(const Ref<CurtainFe>& curtainFe, std::string_view ObstacleName,
                                      engine::Vec3 pos) {
  Start(CollectItemAnim_Fe(FlyTargetControl::Take(ObstacleName, pos), curtainFe), "CollectItemAnim_Fe");
}

Steps GameManager::CollectItemAnim(Ref<SceneObject> item, Ref<Curtain> curtain) {
  co_await FlyToReceiver(item, curtain);
}

Steps GameManager::CollectItemAnim_Fe(Ref<SceneObject> item, Ref<CurtainFe> curtainFe) {
  co_await FlyToReceiver(item, curtainFe);
}

Steps GameManager::CollectItemAnim2(Ref<SceneObject> item, Ref<RocketGun> gun) {
  co_await FlyToReceiver(item, gun);
}

void GameManager::ShowShootingEffect(const Ref<Jewel>& jewel) {
  Start(ShowShootingEffectSteps(jewel), "ShowShootingEffect");
}

Steps GameManager::ShowShootingEffectSteps(Ref<Jewel> jewel) {
  co_await NextFrame();
  if (!jewel || !HeaderMoves::current) co_return;
  const PoolManager::Effect shot = PoolManager::current->GetEndShootingEffect();
  const engine::Vec3 start = HeaderMoves::current->MovesNumber->Object().Position().xy();
  const engine::Vec3 way = jewel->Object().Position() - start;
  shot->SetPosition(start);
  shot->SetRotation(std::atan2(way.x, way.y) * -180 / 3.14159265f - 90);
  shot->SetActive(true);
  co_await engine::Tween::Move(shot, jewel->Object().Position(), 0.2).Ease(engine::Ease::Linear);
}

// --- Neither the game nor a tool calls these ---

Steps GameManager::SetColorAlpha(Look<SceneObject> obj, engine::Color color) {
  const Ref<engine::Visual> visual = obj->Get<engine::Visual>();
  while (visual && color.a > 0) {
    color.a = std::max(0.f, color.a - BE_DispearA);
    visual->color = color;
    co_await Seconds(BE_DispearT);
  }
}

Steps GameManager::WaitButterFlyEffect(float waitTime, Look<SceneObject> obj) {
  co_await Seconds(waitTime);
  if (!obj) co_return;
  for (const SceneObject* wing : obj->Children()) {
    if (!wing->Children().empty()) wing->Children().front()->SetActive(true);
  }
  obj->SetActive(false);
}
