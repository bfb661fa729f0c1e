#pragma once

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"
#include "engine/ui/Build.h"
#include "events/snail/SnailRacingData.h"

class SnailControl;
class SnailFloorControl;

namespace engine {
class Templates;
}

// The snail's tower. It opens on what the player saw last, and shows from there what the last level did.
class SnailRacingControl : public Subscriber<> {
 public:
  SnailRacingControl();

  Ref<engine::ScrollView> scrollView;
  std::vector<Ref<SnailFloorControl>> snailFloorCtrlArray;
  Ref<SnailControl> snail;
  Look<SceneObject> HelpObj;  // tells what waits at the top
  Look<SceneObject> bg1Content, bg2Content;
  std::vector<Look<SceneObject>> lifeAct;
  Look<engine::Text> timeText;

  void StartGame();
  void LifeShopClick();
  void HelpClick();
  void CloseWin();
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Started() override;
  void Update() override;

 private:
  Ref<SnailFloorControl> GetSnailFloorCtrl(int floor) const;
  void InitFloor();
  void InitContentY();
  void InitSnail();
  void ScrollTo(float y);
  void CheckChanged();
  int GetBallonChanged() const;  // since the player last saw them
  void ChangeBalloon();
  void Climb();
  void Sink();
  void MoveBar(double seconds);
  void GetAward(int floor);
  void ShowTips(const Value& p);
  void RefreshLife();
  void UpdateTimeText();

  int _race = 0;  // its id
  SnailRacingDataTemp _shown;
  Ref<SceneObject> lifeActBuyWin;
};

void AddSnailTemplates(engine::Templates& templates);
