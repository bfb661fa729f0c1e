#pragma once

#include "engine/Engine.h"
#include "engine/ui/Build.h"

class LocalizationText;
class VolcanHeads;

// The islands in the lava and who stands on them. After a level it shows the jump, or the fall.
class VolcanoPanel : public Component {
 public:
  std::vector<Look<Animator>> FloatingIsland;           // one more than there are stages
  std::vector<Ref<VolcanHeads>> headsPass, headsClass;  // who jumps on and who falls; the player is last
  Look<engine::Text> EndPeopleText, LevelNum, TimeText;
  Look<LocalizationText> TitleText;
  Look<SceneObject> MaskIcon, PlayBtnObj, GoOnBtnObj;
  std::vector<Look<SceneObject>> GuideTest;

  void OnCloseBtn();
  void OnPlayBtn();
  void OnMaskBtn();

 protected:
  void Created() override;
  void Started() override;
  void Update() override;
  void Destroyed() override;

 private:
  void ShowField();
  void ShowGuide();
  Steps LevelAnima(int from, int to);
  void OpenReward();
  bool LeaveLevel();

  bool isClose = false;  // the reward has yet to be shown
  int BtnMaskCount = 0;
};

void BuildVolcanoPanel(SceneObject& window);
