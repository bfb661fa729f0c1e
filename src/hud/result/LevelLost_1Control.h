#pragma once

#include <array>
#include <string>

#include "core/windows/BackCloses.h"

class LocalizationText;
class SceneTransition;
namespace engine {
class Image;
}

// A lost level: again, or back to the map. Either way the win streak is over.
class LevelLost_1Control : public BackCloses {
 public:
  Look<SceneObject> winbuffObj, nowinbuffObj;
  Look<engine::Image> WinBuffPic, WinBuffPic2;
  std::array<std::string, 3> WinBuffRes;  // for one, two and three wins in a row
  Look<SceneObject> InfiniteLifeObj;
  Look<LocalizationText> LevelNumber;
  Ref<SceneTransition> toMap;

  void PlayAgain();
  void GameQuit();
  void SenData();

 protected:
  void Started() override;

 private:
  Steps LeaveWhenLanded();

  bool _leaves = false;
};
