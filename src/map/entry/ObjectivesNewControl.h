#pragma once

#include <array>
#include <string>

#include "engine/Engine.h"
#include "engine/ui/TouchHandlers.h"

class LocalizationText;
class SceneTransition;
namespace engine {
class Image;
class Text;
}  // namespace engine

// Before a level: what it asks for, and the way in. Over a lost level it offers another try.
class ObjectivesNewControl : public Component, public engine::BackHandler {
 public:
  struct Target {
    Look<SceneObject> slot;
    Look<engine::Image> picture;
    Look<engine::Text> count;
  };

  Look<LocalizationText> LevelNumberText;
  std::array<Target, 5> TargetList;  // the last one for fruit
  Look<LocalizationText> PlayBtnText;
  Ref<SceneTransition> transition;

  void PlayGameClick();
  void CloseWithFun();  // over a level it leads to the map
  bool OnBack() override;

 protected:
  void Started() override;

 private:
  void ShowObjectives();
  static void Show(const Target& target, const std::string& name, const std::string& count);

  bool _leaves = false;
};
