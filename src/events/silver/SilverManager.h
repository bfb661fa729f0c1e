#pragma once

#include "engine/Engine.h"

class AnimatedButton;
class UILevel;
namespace engine {
class Image;
}

// The silver chest beside the last level of a land. Who is past it may play its bonus level, and the first
// win opens it.
class SilverManager : public Component {
 public:
  static void AddTo(UILevel& node);
  static void ShowChosenChest(engine::Image& badge);  // above the window before its level, with what it holds
  static void OpenChosenChest();                      // its level is won: the map will hand out the prize

  void SilverBtnOnclick();

 protected:
  void Started() override;

 private:
  Ref<UILevel> level;
  Ref<AnimatedButton> silverBtn;
};
