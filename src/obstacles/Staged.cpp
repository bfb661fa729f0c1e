#include "obstacles/Staged.h"

#include <algorithm>
#include <utility>

#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Clock.h"
#include "hud/bar/Header.h"
#include "obstacles/BoardHold.h"

void Staged::TakeHit(const Hit& hit) {
  IsButterflyAttack = false;
  if (!Takes(hit)) return Refuse(hit);
  if (IsGuarded()) return;
  Guard(HitTime);
  Strike(hit);
}

bool Staged::HitLayer(const Hit& hit) {
  if (!Child) return false;
  Child->Get<Crate>()->OnHit({.jewel = hit.jewel, .neighborHit = hit.neighborHit, .powerup = hit.powerup});
  return true;
}

void Staged::Guard(float seconds) { _guardedUntil = engine::clock().Now() + seconds; }

bool Staged::IsGuarded() const { return engine::clock().Now() < _guardedUntil - engine::Clock::kTolerance; }

void Staged::WhenSettled(const MoveStep& step, std::function<void()> action) {
  if (step.column == column && step.row == row) Start(ActWhenSettled(std::move(action)), "WhenSettled");
}

Steps Staged::ActWhenSettled(std::function<void()> action) {
  co_await BoardSettles();
  action();
}

// --- What is seen and heard ---

void Staged::OnTouchAni() {
  if (anim->IsPlaying() || (Header::current && !Header::current->ActiveBooster.empty())) return;
  anim->Play(TouchName);
  SoundManager::current()->PlayOnAudioSource(ClickSound);
}

void Staged::Jolt(std::string_view clip, std::string_view sound) {
  anim->Play(clip);
  ShowChips(debris, Object().Position());
  SoundManager::current()->PlayOnAudioSource(sound);
}

void Staged::ShowStage(int stage) {
  spriteRenderer->picture = HitSprites[std::clamp(stage, 1, static_cast<int>(HitSprites.size())) - 1];
}

void Staged::Release(const Look<SceneObject>& part, std::string_view objective) {
  if (part) {
    part->SetParent(Object().Parent());
    engine::SetSorting(*part, engine::SortingLayer::Effect);
    engine::Tween::Scale(part, {0.85f, 0.85f, 1}, 0.25).Ease(engine::Ease::OutBack);
  }
  Report(objective, {.item = part});
}

void Staged::Break() {
  ShowWreck(debris, Object().Position(), static_cast<float>(footprint.width));
  SoundManager::current()->PlayOnAudioSource(CrackSound);
  anim->Play(BreakName);
  Leave(Exit::After(static_cast<float>(anim->Length(BreakName))));
}
