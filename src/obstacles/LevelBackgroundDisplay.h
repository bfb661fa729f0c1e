#pragma once

#include "engine/Engine.h"

class Level;

// Lays the ground under the cells of a board and draws its outline.
class LevelBackgroundDisplay : public Component {
 public:
  void CreateBackGround(const Level& level, bool inEditor);
};
