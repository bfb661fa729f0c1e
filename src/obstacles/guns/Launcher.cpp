#include "obstacles/guns/Launcher.h"

#include <algorithm>

#include "core/sound/SoundManager.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/WorldText.h"
#include "obstacles/BoardHold.h"
#include "play/GameManager.h"

namespace {

// Launchers set each other off, and so do the cascades that they cause: with a thousand shots each, the
// player's turn would never come.
constexpr int kLongestSalvo = 3;

}  // namespace

void Launcher::Strike(const Hit& hit) {
  if (HitLayer(hit)) return;
  if (HitLives > 1) return Load();
  if (ShotsLeft() > 0) return Trigger();
  if (!IsEjectWait) Break();  // its last shot is owed
}

void Launcher::Load() {
  --HitLives;
  SetHitCoolDown();
  ShowLoad();
  ShowShotsLeft();
  Jolt("Load", HitSound);
}

// A hit while it winds up costs a shot all the same.
void Launcher::Trigger() {
  if (_salvo >= kLongestSalvo && !IsEjectWait) return;
  ++CurHitTimes;
  ShowShotsLeft();
  if (IsEjectWait || GameManager::current->GameMode == GameModes::LevelCleared) return;
  if (ShotsLeft() > 0) Reload();
  Start(EjectWithHit(), "EjectWithHit");
  if (_salvo++ == 0) Start(CoolOff(), "CoolOff");
}

Steps Launcher::CoolOff() {
  do {
    co_await BoardSettles();
  } while (!GameManager::current->IsparrotCanMove());  // a golf ball that was shot at will knock it again
  _salvo = 0;
}

Steps Launcher::EjectWithHit() {
  const BoardHold hold;
  IsEjectWait = true;
  anim->Play("Windup");
  AddArrowEffect();
  SoundManager::current()->PlayOnAudioSource("LauncherWindupSound");
  co_await Seconds(ArrowWaitHitTime);
  IsEjectWait = false;
  SetHitCoolDown();
  ShowLoad();
  if (ShotsLeft() <= 0) spriteRenderer->picture = EmptyPicture;
  anim->Play("Load");
  SoundManager::current()->PlayOnAudioSource(ShootSound);
  co_await Shoot();
}

void Launcher::ShowShotsLeft() {
  constexpr int kFew = 9;
  if (ShotsLeft() <= kFew) HitTimesText->text = std::to_string(std::max(ShotsLeft(), 0));
}
