#pragma once

#include "core/tools/DeveloperTool.h"

class PoolManager;

// A button that tells the log where special pieces lie.
class CodeRead : public DeveloperTool {
 public:
  Ref<PoolManager> poolMan;

  void ShowPowerUp() const;

 protected:
  void Begin() override;
};
