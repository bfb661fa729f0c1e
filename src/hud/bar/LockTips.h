#pragma once

#include <array>
#include <string_view>

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"

// Tells at which level a locked booster opens.
class LockTips : public Subscriber<> {
 public:
  LockTips();

  std::array<Look<SceneObject>, 5> ChooseItemBgPic;  // where the tip of each booster hangs
  int TipsShow = -1;                                 // whose tip is open
  Ref<SceneObject> TipsObj;

  void ShowTips(int index);
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Update() override;
};
