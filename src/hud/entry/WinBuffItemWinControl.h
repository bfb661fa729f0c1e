#pragma once

#include <vector>

#include "engine/Engine.h"
#include "hud/entry/JewelForwardUseControl.h"
#include "pieces/JewelChange.h"

class Popup;

// The gift box for a row of wins: boosters jump out of it onto their jewels.
class WinBuffItemWinControl : public Component {
 public:
  float WaitToFlyTime = 2, WaitEjectTime = 0.2f, BeginItemTime2 = 1, CloseTime = 1;
  Look<SceneObject> WinBuffEffect;  // the box
  std::vector<Look<SceneObject>> panelObjList;
  int indexIcon = 0;  // the next free one of them
  Ref<Popup> prop;
  std::vector<Ref<JewelForwardWinBuffControl>> JewelForwardList;

  void UpdateItemIcon(int id, int index, const JewelChange& change);
  Steps PlayAction(std::vector<JewelChange> changes);  // the level goes on when the box closes
  void CloseWin();

 private:
  Steps Show(std::vector<JewelChange> changes);
  Steps Eject(Ref<JewelForwardWinBuffControl> token, JewelChange change);
};
