#pragma once

#include "core/tools/DeveloperTool.h"

class GameManager;

// A button that writes the board to the log.
class GameDebug : public DeveloperTool {
 public:
  Ref<GameManager> manager;

 protected:
  void Begin() override;
};
