#pragma once

#include "engine/Engine.h"

// A bubble over a locked level that tells its prize. No level has one yet.
class ChallengeLevelAwardControl : public Component {
 public:
  bool CleanData = false;  // forgets which prize is next
  bool IsShow = false;
  Look<SceneObject> ShowItem, CloseBtn;

  void init(int level) { Show(); }
  void Show() { SetShown(true); }
  void Hide() { SetShown(false); }

 protected:
  void Update() override;

 private:
  void SetShown(bool shown);
};
