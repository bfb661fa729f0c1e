#include "obstacles/boxes/GemBox.h"

#include <algorithm>

#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/scene/Clock.h"
#include "hud/bar/flyTarget_2Control.h"

namespace {

constexpr int kCounted = 8;  // the gems on top of these fly up without counting

}  // namespace

void GemBox::SetLevel(int lives, int leaves) {
  HitLives = lives;
  for (int gem = kCounted; gem < static_cast<int>(GemList.size()); ++gem)
    GemList[gem]->SetActive(gem < lives);
}

void GemBox::TakeHit(const Hit& hit) {
  IsButterflyAttack = false;
  const double now = engine::clock().Now();
  double& guardedUntil = _guardedUntil[CellIndex(hit.column, hit.row)];
  if (now < guardedUntil - engine::Clock::kTolerance) return;
  guardedUntil = now + hitCoolDownMax;
  --HitLives;
  ++hitIndex;
  if (HitLives >= kCounted) {
    _guardedUntil.fill(now + hitCoolDownMax);
    ShowTopGem(HitLives);
  } else {
    Report("Gem", {.item = Release(HitLives)});
  }
  ShowHit();
  if (HitLives > 0) return;
  ShowApart(GemBoxBreakEffect);
  Leave();
}

int GemBox::CellIndex(int _column, int _row) const {
  return (_column == column ? 0 : 2) + (_row == row ? 0 : 1);
}

// The gem goes its own way to the counter, so that the end of the box can't lose it.
Ref<SceneObject> GemBox::Release(int gem) {
  const Look<SceneObject> released = GemList[gem];
  SoundManager::current()->PlayOnAudioSource(HitSound);
  if (!released) return {};
  released->SetParent(Object().Parent());
  released->Get<flyTarget_2Control>()->GemAni(hitIndex);
  return released;
}

void GemBox::ShowTopGem(int gem) {
  SoundManager::current()->PlayOnAudioSource(HitSound2);
  if (gem == kCounted + 1) GemFlyEffect->SetActive(true);
  if (const Ref<Animator> animator = GemList[gem]->Get<Animator>())
    animator->Play(gem == kCounted ? "GemTop" : "GemTop2");
}

void GemBox::ShowHit() { ShakeAni->Play("Gem_shake"); }

Steps GemBox::ShowClick() {
  for (int gem = 0; gem < HitLives && HitLives <= kCounted; ++gem) {
    GemList[gem]->Get<flyTarget_2Control>()->GemClickAni();
    co_await Seconds(0.01 * engine::random().show.Range(1, 6));
  }
}

void GemBox::OnTouchAni() {
  if (ShakeAni->IsPlaying()) return;
  ShowHit();
  Start(ShowClick(), "ShowClick");
  SoundManager::current()->PlayOnAudioSource(ClickSound);
}

// --- Neither the game nor a tool calls these ---

Steps GemBox::ShowStartAni(int index) {
  co_await Seconds(hitCoolDownMax);
  GemList.at(index)->SetParent(Object().Parent());
}

Steps GemBox::GemAniWait() {
  co_await While([this] { return engine::clock().Now() < std::ranges::max(_guardedUntil); });
}
