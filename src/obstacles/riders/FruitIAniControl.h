#pragma once

#include <string>

#include "engine/Engine.h"

// Each fruit fidgets in a way of its own while it waits to be brought down.
class FruitIAniControl : public Component {
 public:
  Look<Animator> Ani;
  std::string AniName;  // with a number from 1 on
  int RandomNum = 1;

  void IdelAni_Random();

 protected:
  void Activated() override { IdelAni_Random(); }
};
