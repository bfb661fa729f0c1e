#pragma once

#include <vector>

#include "engine/Engine.h"
#include "pieces/JewelChange.h"

class JewelForwardUseControl;
class Popup;

// Shows boosters in a tray and sends them to their jewels or to the moves. Gone when the first one arrives,
// or at once if there is none that could fly.
class BeginItemWinControl : public Component {
 public:
  float WaitToFlyTime = 2, BeginItemTime2 = 1;
  Look<SceneObject> panelObj;
  Ref<Popup> prop;
  std::vector<Ref<JewelForwardUseControl>> JewelForwardList;

  void UpdateItemIcon(int id, int index, const JewelChange& change);
  Steps PlayAction(std::vector<JewelChange> changes = {});  // without changes all go to the moves
  // In the middle of a level: it finds jewels itself and changes them.
  void UpdateItemIconNew(int id, int count);
  Steps PlayActionNew();
  void CloseWin();

  static bool IsDelivering();  // until what it brings has landed

 private:
  Ref<JewelForwardUseControl> Add(int id, int index, const JewelChange& change);
  std::vector<Ref<Jewel>> FindJewels(int count) const;
  Steps Deliver(bool changesJewels);
  void Fly(const Ref<JewelForwardUseControl>& token, engine::Vec3 from, bool changesJewels);
};
