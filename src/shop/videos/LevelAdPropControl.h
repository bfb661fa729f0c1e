#pragma once

#include <array>
#include <optional>

#include "engine/Engine.h"
#include "engine/ui/TouchHandlers.h"
#include "play/LevelPause.h"

// The thanks for a video inside a level: one of three helps. The level waits until the player has chosen.
class LevelAdPropControl : public Component, public engine::BackHandler {
 public:
  std::array<Ref<SceneObject>, 3> items;
  Look<SceneObject> jiantou;  // a hand for who hesitates
  float waitTime = 2.5f;

  void ChooseItem1() { ChooseItem(0); }
  void ChooseItem2() { ChooseItem(1); }
  void ChooseItem3() { ChooseItem(2); }
  void ShowJiantou();
  bool OnBack() override { return true; }  // the help is paid for

 protected:
  void Activated() override;
  void Started() override { ShowJiantou(); }
  void Deactivated() override;

 private:
  void ChooseItem(std::size_t choice);

  std::optional<LevelPause> _pause;
};

void BuildLevelAdProp(SceneObject& window);
