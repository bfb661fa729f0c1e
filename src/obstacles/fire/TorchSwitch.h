#pragma once

#include <string>
#include <vector>

#include "obstacles/Staged.h"

class Torch;

// A lever. Any hit throws it, which puts out the torch whose code is one less than its own; after that a
// blast breaks it.
class TorchSwitch : public Staged {
 public:
  int Code = 0;
  bool IsOn = true;
  bool isSolved = false;
  bool IsSwitching = false;
  Ref<Torch> TargetTorch;
  std::vector<std::string> SwitchFrames;  // from on to off
  std::string SwitchSound;

  void Init();  // the level may want it chained

 protected:
  void Strike(const Hit& hit) override;

 private:
  Steps Throw();
};
