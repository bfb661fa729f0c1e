#pragma once

#include "engine/Engine.h"
#include "state/config/Configure.h"

// Shows the one of its variants that a switch of Configure names: 0, 1 or 2. Any other value shows none.
template <int Configure::* value>
class VariantSwitch : public Component {
 public:
  Ref<SceneObject> BaseVersion, A_Version, B_Version;

 protected:
  void Started() override {
    int number = 0;
    for (const Ref<SceneObject>& variant : {BaseVersion, A_Version, B_Version}) {
      if (variant) variant->SetActive(*Configure::instance().*value == number);
      ++number;
    }
  }
};

using ab_s5_level_bg = VariantSwitch<&Configure::s5_ab_level_bg>;   // the land behind the board, or its dusk
using ab_s5_level_girl = VariantSwitch<&Configure::s5_level_girl>;  // who cheers a win
using ab_s5_ab_level_adgift = VariantSwitch<&Configure::s5_ab_level_adgift>;  // a gift for a video in a level

// Which dragon looks over the board: the teal one, or the red one.
class ab_s5_dragon : public Component {
 public:
  Look<SceneObject> dragonOld, dragonNew;

 protected:
  void Started() override {
    const bool isNew = Configure::instance()->s5_ab_dragon == 1;
    dragonOld->SetActive(!isNew);
    dragonNew->SetActive(isNew);
  }
};
