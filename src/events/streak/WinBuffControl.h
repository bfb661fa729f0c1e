#pragma once

#include "engine/Engine.h"
#include "engine/ui/Build.h"

// The window of the win streak: three beacons up a hill, of which each win in a row lights the next.
class WinBuffControl : public Component {
 public:
  Look<SceneObject> NoWifiObj, DragonObj, CurWinBuff;
  Look<engine::Image> WinBuffPic;
  Look<engine::Slider> winbuffBar;
  Look<engine::Text> BarText;

  void GameStart();

 protected:
  void Started() override;
};

void BuildWinBuff(SceneObject& window);
