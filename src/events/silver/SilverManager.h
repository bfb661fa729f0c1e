#pragma once

#include "engine/Engine.h"

class AnimatedButton;
class UILevel;

// The silver chest beside the last level of a land. Who is past it may play its bonus level.
class SilverManager : public Component {
 public:
  static void AddTo(UILevel& node);

  void SilverBtnOnclick();

 protected:
  void Started() override;

 private:
  Ref<UILevel> level;
  Ref<AnimatedButton> silverBtn;
};
