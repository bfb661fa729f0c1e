#pragma once

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"
#include "engine/ui/Text.h"

// Shows the map's buttons of the snail race and the endless treasure while these run, with their countdowns.
class ActivityUiCenter : public Subscriber<> {
 public:
  ActivityUiCenter();

  Look<SceneObject> DragonObj, TreasureObj;
  Look<engine::Text> DragonTimeText, TreasureTimeText;
  int DragonTimeLeft = 0, TreasureTimeLeft = 0;

  void DragonActShow();
  void TreasureActShow();
  void EventProcess(std::string_view cmd, const Value& p) override { Show(); }

 protected:
  void Started() override;

 private:
  void Show();
};
