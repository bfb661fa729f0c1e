#pragma once

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"

// The small dragon that looks over the edge of the board and shares the player's luck.
class DragonAniControl : public Subscriber<> {
 public:
  DragonAniControl();

  enum class DragonAni {
    Idle1,
    Idle2,
    Praise,
    Fail,
    Failloop,
    StapeLess,  // few moves left
    StapeLessLoop,
    StapeLessBack,
    Win,
  };
  static void Ask(DragonAni mood);  // of whichever dragon there is

  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Started() override;

 private:
  Look<Animator> m_DragonAni;
};
