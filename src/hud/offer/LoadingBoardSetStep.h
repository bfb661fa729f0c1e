#pragma once

#include "engine/Engine.h"

class LoadingBoard;

// Lets the board begin a frame later, when whoever opened it has set it up.
class LoadingBoardSetStep : public Component {
 public:
  Ref<::LoadingBoard> LoadingBoard;

 protected:
  void Started() override;
};
