#pragma once

#include "engine/Engine.h"
#include "engine/ui/Build.h"
#include "events/pirate/PirateLadder.h"

// A rank in the list of the pirate king's rewards.
class PirateKingAward : public Component {
 public:
  PirateRank rank{};
  Look<SceneObject> WaitBtn, CanGetBtn, IsGetBtn;

  void UpdateGetBtn();
  void GetAwradBtn();
};

// All ranks, the highest on top.
class PirateKingAwardWin : public Component {
 public:
  Ref<engine::ScrollView> PirateKingItemList;

 protected:
  void Started() override { Start(Init(), "Init"); }

 private:
  Steps Init();
};

void BuildPirateAwards(SceneObject& window);
