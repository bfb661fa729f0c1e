#pragma once

#include "engine/Engine.h"
#include "engine/ui/Build.h"

struct SideButton;

// The map's button of the win streak: a flame that grows with the wins, and the time that its run has left.
class WinBuffBtnControl : public Component {
 public:
  float waitChangePic = 0.5f;
  Look<SceneObject> NoWifiObj, TimeObj;
  Look<engine::Image> WinBuffPic;
  Look<engine::Text> TimeText, WinbuffBarText;
  Look<Animator> Action;

  void PlayAction();  // one win more
  void ShowAllWins();

 protected:
  void Activated() override;

 private:
  void ShowPic(int streak);
  void IsNetWork();
  void UpdateTime();
  Steps ShowPicWait();
};

void AddWinBuffControl(const SideButton& button);
