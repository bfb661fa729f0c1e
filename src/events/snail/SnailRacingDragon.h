#pragma once

#include "engine/Engine.h"

// The dragon on top of the snail's tower.
class SnailRacingDragon : public Component {
 public:
  static SnailRacingDragon& AddTo(SceneObject& floor, engine::Vec2 at);

  Look<Animator> dragonAni;

  // By the state of its chest: 0 it dozes, 1 it waits for the player, 2 it is free.
  void SetDragonAni(int index) { dragonAni->SetInt("DragonAni", index); }
};
