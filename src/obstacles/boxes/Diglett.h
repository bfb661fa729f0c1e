#pragma once

#include <string>

#include "obstacles/Yielder.h"

class Tinted;

// A mole in a helmet. A match of that colour beside it, or any special, knocks one off. It never leaves its
// cell: when the level has all its helmets, it closes its burrow.
class Diglett : public Yielder {
 public:
  Diglett() : Yielder("Helmet", EventNameConfig::EVENT_Diglett_FULL) {}

  std::string curColor;
  Look<Tinted> hatPic;
  Look<Animator> EyeAnim;  // of the mole itself, without its hill

  void Init(int type);  // 0: any that falls; from 1: blue, green, red, pink, yellow
  void SetHitCoolDown() override { Guard(0.2f); }

 protected:
  void Started() override { Start(LookAround(), "LookAround"); }
  bool Takes(const Hit& hit) override;
  void Retire() override { Start(Dive(), "Dive"); }

 private:
  Steps Dive();
  Steps LookAround();
};
