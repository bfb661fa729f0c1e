#pragma once

#include <array>
#include <memory>

#include "engine/Engine.h"

class HardLevel;

// The button on the map with the ghosts and the chest of a chapter of hard levels: a ghost for each level
// that is still to be won.
class HardLevelBtnGhostControl : public Component {
 public:
  enum Face { Closed, Ready, Claimed, NotYet };

  std::shared_ptr<HardLevel> hardLevel;
  std::array<Look<SceneObject>, 3> GhostPic;
  std::array<Look<SceneObject>, 4> BoxTypePic;  // by Face
  Look<Animator> BoxShowEffect;
  Look<SceneObject> StarObj;  // the chest is taken, but there are stars left

  void Init(std::shared_ptr<HardLevel> chapter);  // keeps another one that it shows already
  void OpenWin();
  void BoxShow();  // the chapter has just opened

 private:
  void Show(Face face);
};
