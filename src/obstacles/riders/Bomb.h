#pragma once

#include <string_view>

#include "engine/Engine.h"

namespace engine {
class Sprite;
class WorldText;
}  // namespace engine

// Matches like a jewel of its colour, and counts down with every move. At zero it turns into a colour crate;
// cleared before that, it bursts and hits the four cells beside it.
class Bomb : public Component {
 public:
  static constexpr int kExploded = 7;

  int explosionDelay = 0;  // moves left
  int count_down = 0;      // or `kExploded`
  float WaitBombTime = 0.2f;
  Look<engine::WorldText> TimeText;
  Look<engine::Sprite> spriteRenderer;
  Look<SceneObject> Sparkle;
  Look<Animator> clips;

  void CountDown() { Start(CountDownWait(), "CountDownWait"); }
  void OnHit();
  void SetColor(std::string_view color);

 protected:
  void Activated() override;

 private:
  Steps CountDownWait();
  Steps Explode();
  Steps OnHitWait();
  void EjectWithHit();
  void ShowTime(int moves);

  bool IsOnHit = false;
};
