// How guns and birds collect, and show it.
#include "obstacles/guns/RocketGun.h"

#include <algorithm>
#include <utility>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/WorldText.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Scenes.h"
#include "pieces/JewelColors.h"
#include "play/GameManager.h"

void RocketGun::SetInfo(std::string name, int number, int direction) {
  constexpr float kTurns[] = {0, 180, 90, -90};
  targetName = std::move(name);
  targetNum = std::max(number, 1);
  Direction = direction >= 1 && direction <= 4 ? direction : 1;
  CurCollect = 0;
  IsShooted = false;
  if (IsBird) {
    SetNum(targetNum, 0, true);
  } else {
    Picture->Object().SetLocalRotation(kTurns[Direction - 1]);
  }
}

void RocketGun::Started() {
  if (IsBird && !IsShooted) PlayIdle();
}

// --- It holds the turn ---

bool RocketGun::IsAnyBusy() {
  return std::ranges::any_of(GameManager::current->level->rocketguns,
                             [](const Ref<RocketGun>& gun) { return gun && gun->_busy; });
}

void RocketGun::SetBusy(bool busy) {
  _busy = busy;
  GameManager::current->IsRocketGunHit = IsAnyBusy();
  if (!busy) WakeBoard();
}

void RocketGun::Deactivated() {
  const Ref<GameManager> game = GameManager::current;
  if (!_busy || !game || !game->IsActive() || engine::scenes().Unloading() || engine::world().Quitting())
    return;
  HideBeams();
  SetBusy(false);
}

// --- Collecting ---

void RocketGun::UpdateNum() {
  ++CurCollect;
  if (GetFull()) SetBusy(true);
}

void RocketGun::UpdateShowNum() {
  if (IsShooted) return;
  ShowCount();
  if (!GetFull()) {
    IsBird ? PlayBird("_Hit") : void(Ani->Play("RocketGun_collect"));
    return SoundManager::current()->PlayOnAudioSource(HitSound);
  }
  IsShooted = true;
  if (IsBird) Report("Birds");
  Start(Fire(), "Fire");
}

void RocketGun::ShowCount() {
  if (IsBird) return SetNum(targetNum, CurCollect, false);
  engine::Tween::KillAll(Bar);
  engine::Tween::Fill(Bar, static_cast<float>(CurCollect) / static_cast<float>(targetNum), 0.2);
  PoolManager::current->ShowEffect("RGC", Object().Position());
}

void RocketGun::SetNum(int all, int collected, bool init) {
  if (init) {
    _shown = all - collected;
    NumText->text = std::to_string(_shown);
    return;
  }
  if (NumShowAdd++ == 0) Start(CountDown(), "CountDown");
  if (!IsAngry && static_cast<float>(collected) / static_cast<float>(all) >= PerNum) TurnAngry();
}

Steps RocketGun::CountDown() {
  constexpr double NumDecTime = 0.05;
  for (; NumShowAdd > 0; --NumShowAdd) {
    co_await Seconds(NumDecTime);
    NumText->text = std::to_string(--_shown);
  }
}

// --- A bird's moods ---

void RocketGun::TurnAngry() {
  IsAngry = true;
  Picture->picture = AngryPicture;
  if (Object().tag == "pink") PinkBirdEffect();
}

// It picks the second colour that it will strike, and glows in it.
void RocketGun::PinkBirdEffect() {
  const std::string own[] = {"pink"};
  lightningColor = PoolManager::current->GetRandomColor(own, GameManager::current->level->JewelTypes, false);
  ShowAura(lightningColor);
}

void RocketGun::ShowAura(std::string_view color) {
  Aura->color = JewelGlow(color);
  Aura->Object().SetActive(true);
}

void RocketGun::PlayBird(std::string_view clip) {
  const std::string name = BirdSkeletonName + std::string(clip);
  if (IsShooted || !Ani->Has(name)) {
    Ani->Play(name);
    return;
  }
  Ani->Play(name, [self = Ref<RocketGun>(this)] {
    if (self && !self->IsShooted) self->PlayIdle();
  });
}

void RocketGun::PlayIdle() {
  constexpr int IdelPer[] = {60, 85};
  if (!Ani) return;
  if (IsAngry) {
    Ani->Loop(BirdSkeletonName + "_AngryIdle");
    return;
  }
  const int roll = engine::random().show.Range(0, 100);
  PlayBird(roll <= IdelPer[0] ? "_Idle1" : roll <= IdelPer[1] ? "_Idle2" : "_Idle3");
}

void RocketGun::OnTouchAni() {
  if (IsShooted) return;
  IsBird ? PlayBird("_Hit") : void(Ani->Play("RocketGun_click"));
  SoundManager::current()->PlayOnAudioSource(IsAngry ? ClickSoundAngry : ClickSound);
}
