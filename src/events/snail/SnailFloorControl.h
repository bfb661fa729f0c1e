#pragma once

#include "engine/Engine.h"
#include "engine/ui/Build.h"

class SnailRacingDragon;
struct SnailRacingFloorInfo;

// A floor of the snail's tower: a bar with a tick for each level, and a chest on the balcony above. On the
// last one the dragon waits.
class SnailFloorControl : public Component {
 public:
  enum class chestState { beLock, canOpen, opened };

  int platformIndex = 0;
  const SnailRacingFloorInfo* floorInfo = nullptr;
  chestState state = chestState::beLock;

  Look<engine::Image> slider, chest;
  Ref<SnailRacingDragon> Dragon;  // on the top floor only
  Look<engine::Text> curFloorIndexText;
  Look<SceneObject> curFloorRootGo, claim, claimEffect, TipsPosObj;
  Look<Animator> chestAnimation;

  void Init(int progress);
  void UpdateSlider(float share);
  void UpdteFloorIndexText(int progress, bool showEffect);
  void UpdateChest(chestState now);
  void UpdateDragon();
  void CloseChestOnClick();
  void DragonClick();
};

// It stands on `foot`, and is so high.
SnailFloorControl& AddSnailFloor(const engine::ui::Parent& tower, const SnailRacingFloorInfo& info,
                                 float foot, float height, bool isTop);
