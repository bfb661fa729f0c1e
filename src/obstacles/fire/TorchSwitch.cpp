#include "obstacles/fire/TorchSwitch.h"

#include "board/Level.h"
#include "core/sound/SoundManager.h"
#include "engine/draw/Sprite.h"
#include "obstacles/BoardHold.h"
#include "obstacles/fire/Torch.h"
#include "play/GameManager.h"

void TorchSwitch::Init() {
  const int lock = GameManager::current->level->SwitchLock;
  if (lock == 1) AddChain();
  if (lock == 2) AddChainLock();
}

void TorchSwitch::Strike(const Hit& hit) {
  if (IsSwitching) return;
  if (isSolved) {
    if (hit.powerup != Hit::kMatch) Break();
    return;
  }
  if (!GameManager::current->IsInPlay() || HitLayer(hit)) return;
  Start(Throw(), "Throw");
}

Steps TorchSwitch::Throw() {
  const TurnHold turn;
  IsSwitching = true;
  isSolved = IsOn;
  IsOn = !IsOn;
  SoundManager::current()->PlayOnAudioSource(SwitchSound);
  const std::size_t frames = SwitchFrames.size();
  for (std::size_t i = 0; i < frames; ++i) {
    spriteRenderer->picture = SwitchFrames[IsOn ? frames - 1 - i : i];
    co_await Seconds(0.03);
  }
  IsSwitching = false;
  anim->Play("Thrown");
  if (TargetTorch) IsOn ? TargetTorch->TurnOn() : TargetTorch->TurnOff();
}
