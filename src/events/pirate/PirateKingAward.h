#pragma once

#include "engine/Engine.h"
#include "engine/ui/Build.h"
#include "events/pirate/PirateLadder.h"

// A rank and its reward.
class PirateKingAward : public Component {
 public:
  PirateRank rank{};
  Look<SceneObject> WaitBtn, CanGetBtn, IsGetBtn;

  void UpdateGetBtn();
  void GetAwradBtn();
};

// The mast of his ship, with a sail for each rank: the highest on top.
class PirateKingAwardWin : public Component {
 public:
  Ref<engine::ScrollView> PirateKingItemList;

 protected:
  void Started() override { Start(Init(), "Init"); }

 private:
  Steps Init();
};

void BuildPirateAwards(SceneObject& window);
