#pragma once

#include "engine/Engine.h"
#include "engine/ui/Build.h"
#include "state/save/Incoming.h"

namespace engine {
class Templates;
}

// Offers a race, tells how long the next must wait, or that the time has run out.
class VolcanoTip : public Component {
 public:
  Look<SceneObject> CDtime, ActivityTime, PlayBtn, TimeOutObj;
  Look<engine::Text> CDtimeText, TimeText;

  void OnPlayBtn();

 protected:
  void Started() override { TimerText(); }
  void Update() override { TimerText(); }
  void Destroyed() override;

 private:
  void TimerText();
};

// The field gathers. The race runs from the moment this opens.
class VolcanoMatching : public Component {
 public:
  std::vector<Look<SceneObject>> OthersHead;
  Look<engine::Text> text;

  void OnPlayBtn();

 protected:
  void Started() override;

 private:
  Steps PlayAni();
};

// Those who have arrived, and the player's share. It is paid already, and only flies to the counter.
class VolcanoClosing : public Component {
 public:
  std::vector<Look<SceneObject>> OthersHead;
  Incoming share;
  Look<SceneObject> TopsGold, PlayButton;

  void OnPlayBtn();

 protected:
  void Started() override { Start(PlayAni(), "PlayAni"); }

 private:
  Steps PlayAni();
  Steps GoldFlyObjAnim();
  Steps GoldFlyFun(int coinGoldNum, Incoming coins);
};

void AddVolcanoTemplates(engine::Templates& templates);
