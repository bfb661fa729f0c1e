#pragma once

#include "engine/Engine.h"

namespace engine {
class Text;
}

// Shows developers the last lines of the log, in place of the terminal.
class LogViewer : public Component {
 public:
  static constexpr int kLines = 12;
  Ref<engine::Text> lines;

 protected:
  void Activated() override;
  void Deactivated() override;
};
