#pragma once

#include "engine/Engine.h"

namespace engine {
class Text;
}

// The seconds that are left. None on levels that count moves.
class HeaderTimer : public Component {
 public:
  static inline Current<HeaderTimer> current;

  float countDown = 0;
  Look<engine::Text> TimerNumber;
  Look<Animator> _anim;  // hurries the player

  void SetTime(float newTime);
  int GetSecondsLeft() const;
  void ShowTime(float time);

 protected:
  void Created() override;
  void Activated() override;
  void Update() override;
};
