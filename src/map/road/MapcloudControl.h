#pragma once

#include <string>
#include <vector>

#include "engine/Engine.h"

// A cloud over the land that drifts one way after another.
class MapcloudControl : public Component {
 public:
  Look<Animator> Ani;
  std::vector<std::string> RandomAniName;
  std::vector<std::string> RandomAniName2;  // it begins with one of these

 protected:
  void Started() override;

 private:
  void PlayRandom() { PlayOneOf(RandomAniName); }
  void PlayRandom2() { PlayOneOf(RandomAniName2); }
  void PlayOneOf(const std::vector<std::string>& clips);
};
