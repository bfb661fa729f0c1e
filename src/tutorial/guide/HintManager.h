#pragma once

#include <string>

#include "engine/Engine.h"

class Jewel;
namespace engine {
class Camera;
}

// The lesson that runs in a level. None without one.
class HintManager : public Component {
 public:
  static inline Current<HintManager> current;

  std::string AllowedBooster;  // the one that this step is about
  bool needWaitGuide = false;  // the player may move freely meanwhile
  bool LaserLockBoo = false;   // this step waits for the laser
  int explodePreview = -1;     // not -1: the reach of a blast is shown
  Look<SceneObject> HintHandObj;
  Ref<engine::Camera> gameCamera;

  void ShowHintInLevel();  // begins

  bool IsMoveValid(const Ref<Jewel>& target, const Ref<Jewel>& destination);
  void IsMoveValidNext();
  void ShowNextOk();  // this step is done
  void UnGrayAll();
};
