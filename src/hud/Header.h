#pragma once

#include <string>
#include <string_view>

#include "engine/Engine.h"

class FruitCounter;

// Something was cleared or collected on the board. It may count towards an objective.
struct Cleared {
  Ref<SceneObject> item{};  // where its token starts
  std::string_view ObstacleName;
  int AddNum = 1;
  bool FlySelf = false;   // it flies to the counter itself
  bool IsLeaves = false;  // counted a frame later
  std::string_view update = "Blocks";
};

// The top bar of a level: objectives, boosters and the way out. None while there is no bar.
class Header : public Component {
 public:
  static inline Current<Header> current;

  Ref<SceneObject> TargetObj;  // the banner that shows the objectives at the start
  std::string ActiveBooster;   // armed: the next tap on the board uses it
  Ref<FruitCounter> blocksCounter;
  float TimeBonusAppearTime = 0.5f, TimeBonusFlyTime = 1;

  void SlideIn();
  void SlideOut();

  void UpdateTargetNumber(const Cleared& cleared);
  void OnBananaDrop(const Ref<SceneObject>& fruit);

  void CancelBoosters();
  void HighlightBooster(int boosterNumber, int num);  // changes the stock
  void ShowBoosterCounts();
  void ShowLaserWin();
};
