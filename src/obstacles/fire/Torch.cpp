#include "obstacles/fire/Torch.h"

#include "board/Level.h"
#include "core/sound/SoundManager.h"
#include "play/GameManager.h"

namespace {

struct Torches {
  LastMoves spread;
};

}  // namespace

void Torch::MoveSpread(int move) {
  WhenSettled({.column = column, .row = row}, [this, move] { CountMove(move); });
}

void Torch::CountMove(int move) {
  if (++counter < SpreadDelay) return;
  counter = 0;
  int& lastSpread = GameManager::current->level->State<Torches>().spread[flame];
  if (!IsOn || lastSpread == move) return;
  const int caught = SpreadFrom({column, row}, flame);
  if (caught == 0) return;
  lastSpread = move;
  anim->Play("Flare");
  for (int i = 0; i < caught; ++i)
    SoundManager::current()->PlayCreateFireSound(flame == Flame::Inferno ? 1 : 0);
}

void Torch::TurnOn() {
  SetLit(true);
  SoundManager::current()->PlayCreateFireSound(0);
}

void Torch::TurnOff() {
  SetLit(false);
  ShowChips({engine::Emitter::Smoke}, Object().Position());
  SoundManager::current()->PlayHitFireSound();
}

void Torch::SetLit(bool lit) {
  IsOn = lit;
  TorchOverlay->SetActive(lit);
  Smoke->SetActive(!lit);
  anim->Play("Flare");
}
