/*
 * Times an effect from the moment it is shown and ends it in one of three ways: its listeners are
 * told, it is destroyed, or it is hidden. Activated resets the time, Update looks up the clip's
 * length and asks IsOver, and DestorySceneObject does the ending. The area callbacks work beside
 * this and move pieces in depth.
 */
#include "spare/EffectManager.h"

#include "engine/World.h"
#include "engine/scene/Clock.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

namespace {

constexpr float kEarly = 0.02f;  // seconds before the end of the clip: its last picture is never seen
constexpr float kBehindEffects = -201, kInFront = -1;

template <class Tell>
void TellUpwards(SceneObject& from, const Tell& tell) {
  // The walk starts with the object itself and goes on to the root, so listeners on parents hear
  // of it too.
  for (SceneObject* object = &from; object; object = object->Parent()) {
    for (const Ref<EffectListener>& listener : object->GetAll<EffectListener>()) tell(*listener);
  }
}

void SetDepthOfPiece(SceneObject& object, float depth) {
  if (!object.Get<Jewel>()) return;
  const engine::Vec3 place = object.LocalPosition();
  object.SetLocalPosition({place.x, place.y, depth});
}

}  // namespace

void EffectManager::Activated() {
  TimeElapse = 0;
  TimeTotal2 = -1;  // whoever shows it may still choose a clip
}

void EffectManager::Started() {
  if (TriggerType < 0) return;
  if (const Ref<engine::Collider> collider = Get<engine::Collider>()) collider->area = true;
}

void EffectManager::Update() {
  // Below 0 means that the length isn't known yet. It is read once per showing, in the first
  // update, and 0 stands for no clip.
  if (TimeTotal2 < 0) {
    const Ref<Animator> animator = Get<Animator>();
    TimeTotal2 = animator ? static_cast<float>(animator->Length()) : 0;
  }
  TimeElapse += engine::clock().Delta();
  if (IsOver()) DestorySceneObject();
}

bool EffectManager::IsOver() const {
  const float elapsed = TimeElapse - static_cast<float>(engine::Clock::kTolerance);
  // A clip comes before TimeTotal: one of 1 second is over after about 0.98, whatever TimeTotal
  // says.
  if (TimeTotal2 > 0) return elapsed > TimeTotal2 - kEarly;
  return TimeTotal > 0 && elapsed > TimeTotal;
}

void EffectManager::DestorySceneObject() {
  // Nothing is hidden here. A listener has to do it, or the effect stays over and tells them again
  // in the next update.
  if (AddToPool) return TellUpwards(Object(), [](EffectListener& listener) { listener.OnEffectDestroy(); });
  if (AutoDestroy) {
    Object().Destroy();
    if (ParentCell) ParentCell->Destroy();
  } else {
    Object().SetActive(false);
    if (ParentCell) ParentCell->SetActive(false);
  }
}

void EffectManager::Destroyed() {
  TellUpwards(Object(), [](EffectListener& listener) { listener.OnEffectDestroy(); });
}

void EffectManager::ShakeBomb() {
  if (GameManager::current) GameManager::current->ShakeByTweenEffect(0.5f, 20);
}

void EffectManager::OnAreaEnter(engine::Collider& other) {
  // This comes before the test of TriggerType, so effects that tell nothing still push pieces
  // behind them.
  SetDepthOfPiece(other.Object(), kBehindEffects);
  if (TriggerType < 0) return;
  const TriggerParams params{.OwnerName = OwnerName, .TriggerType = TriggerType};
  TellUpwards(other.Object(), [&params](EffectListener& listener) { listener.OnEffectTrigger(params); });
}

void EffectManager::OnAreaExit(engine::Collider& other) { SetDepthOfPiece(other.Object(), kInFront); }
