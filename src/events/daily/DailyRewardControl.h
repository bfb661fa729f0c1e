#pragma once

#include "engine/Engine.h"
#include "engine/ui/Build.h"

class LocalizationText;

// One day of the seven: ticked off, today's, or still to come.
class DailyRewardControl : public Component {
 public:
  int curDay = 1;
  Look<engine::Image> ground;
  Look<SceneObject> Red;  // lights up the day to claim
  Look<SceneObject> IsGetPic;
  Look<Animator> tick;
  Look<engine::CanvasGroup> goods;
  Look<LocalizationText> DayText;

  void getUpdate();
  void GetClick();
};

DailyRewardControl& AddDailyReward(const engine::ui::Parent& panel, int day, const engine::ui::Place& place);
