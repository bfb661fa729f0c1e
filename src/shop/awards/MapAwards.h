#pragma once

#include "engine/Engine.h"

class RewardRow;

// Thanks a player for logging in: its coins, granted already, stream to the top bar, and it closes by itself.
class AwardItemPopupControl : public Component {
 public:
  float waitTime = 1, closeTime = 2;
  Look<SceneObject> CurObj;

 protected:
  void Started() override;
  void Deactivated() override;

 private:
  Steps Stream();
};

// A light on a level of the map that opens the wheel.
class AwardLevelEffcetControl : public Component {
 public:
  int LevelId = 0;

  // --- Neither the game nor a tool calls these ---
  void BtnClick();
  void SetLevelId(int level) { LevelId = level; }
};

// Shows gifts that are granted already; its button sends them to the bag.
class ReturnGift : public Component {
 public:
  Ref<RewardRow> ItemList;
  Look<SceneObject> PackageObj;
  float PlayPackageMusic = 0.5f;

  void CloseWin();

 protected:
  void Deactivated() override;

 private:
  Steps ShowGoToPackage();

  Running _flight;
};

void BuildAwardItemPopup(SceneObject& window);
void BuildReturnGift(SceneObject& window);
