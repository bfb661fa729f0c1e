#pragma once

#include <string>
#include <vector>

#include "core/tools/DeveloperTool.h"

// Goes through a range of levels and keeps a picture of each, named for what it asks for.
class ScreenCut : public DeveloperTool {
 public:
  std::string outPutDir;
  int minLevelId = -1;
  int maxLevelId = -1;

  void StartCut();

  // "12#blue#red" for level 12 with the objectives "blue", "20", "red", "15".
  static std::string NameFor(int level, const std::vector<std::string>& objectives);

 protected:
  void Begin() override;

 private:
  Steps Cut();

  bool cuting = false;
  Ref<SceneObject> _button;
};
