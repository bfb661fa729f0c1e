#pragma once

#include "core/bus/EventNameConfig.h"
#include "core/bus/EventSystem.h"
#include "core/sound/SoundManager.h"
#include "engine/Engine.h"

// What the clips of stars and coins call to be heard.
class AnimEvents : public Component {
 public:
  Look<Animator> CurAni;

  void PlayStarBig() { SoundManager::current()->PlayStarBigSound(); }
  void PlayStarHit() { SoundManager::current()->PlayStarHitSound(); }

  // --- Neither the game nor a tool calls these ---
  void playVoide(int index) { SoundManager::current()->PlayStarSound(index); }
  void PlayCoinAnim(int index) {
    EventSystem::PushDelayEvent(EventNameConfig::EVENT_StarFlyEndCoinShow, index);
  }
  void PlayNextAni(std::string_view name) {
    if (CurAni && !name.empty()) CurAni->Play(name);
  }
};
