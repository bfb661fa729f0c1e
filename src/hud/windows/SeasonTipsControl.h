#pragma once

#include "engine/Engine.h"
#include "engine/ui/Build.h"

class LocalizationText;
class RewardRow;

// A bubble that shows what a reward holds, or tells when a booster opens.
class SeasonTipsControl : public Component {
 public:
  Look<LocalizationText> TipsText;
  Ref<RewardRow> PanelObj;
  Ref<engine::Canvas> CanvasObj;  // with one, a press takes the bubble away
  bool IsClosing = false;

  // Lock types 0 and 2: not reached yet; 1: it needs the season's pass.
  void SetInfo(std::string_view reward, int lockType = -1);
  void SetInfoTitle(int index);   // a booster before a level
  void SetInfoTitle2(int index);  // a booster of a running level; it goes after a while
  void CloseWithAni();
  void CloseWin() { Object().Destroy(); }

 protected:
  void Update() override;
};

SeasonTipsControl& BuildTipsBubble(SceneObject& object, const engine::ui::Place& bubblePlace);
