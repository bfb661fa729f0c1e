#pragma once

#include "engine/Engine.h"

namespace engine {
class Text;
}

// A bubble that tells when something opens. It goes after a while.
class SeasonTipsControl : public Component {
 public:
  Look<engine::Text> InfoTitle;
  bool IsClosing = false;

  void SetInfoTitle(int index);   // a booster before a level
  void SetInfoTitle2(int index);  // a booster of a running level
  void CloseWithAni();

 private:
  void Tell(int level);
  Steps CloseLater();
};
