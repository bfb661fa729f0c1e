#include "obstacles/guns/Launcher.h"

#include <algorithm>

#include "board/Level.h"
#include "core/sound/SoundManager.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/WorldText.h"
#include "obstacles/BoardHold.h"
#include "play/GameManager.h"

namespace {

struct Shots {
  std::vector<Ref<Launcher>> striking;  // the chain of the shot that hits right now
};

std::vector<Ref<Launcher>>& Striking() { return GameManager::current->level->State<Shots>().striking; }

}  // namespace

void Launcher::AsShotOf(const Chain& chain, const std::function<void()>& hits) {
  struct End {
    ~End() { Striking().clear(); }
  } const end;
  Striking() = chain;
  hits();
}

bool Launcher::Takes(const Hit&) {
  return std::ranges::none_of(Striking(), [this](const Ref<Launcher>& cause) { return cause == this; });
}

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
  ++CurHitTimes;
  ShowShotsLeft();
  if (IsEjectWait || GameManager::current->GameMode == GameModes::LevelCleared) return;
  if (ShotsLeft() > 0) Reload();
  Chain chain = Striking();
  chain.emplace_back(this);
  Start(EjectWithHit(chain), "EjectWithHit");
}

Steps Launcher::EjectWithHit(Chain chain) {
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
  co_await Shoot(chain);
}

void Launcher::ShowShotsLeft() {
  constexpr int kFew = 9;
  if (ShotsLeft() <= kFew) HitTimesText->text = std::to_string(std::max(ShotsLeft(), 0));
}
