#pragma once

#include "engine/Engine.h"

// What the clips of the result window call as its stars land and its coins come out.
class LevelEndWindowAni : public Component {
 public:
  void PlayStarAniEnd();  // a light moves on along the stars that the coins ask for
  void PlayStarGoldGetMusic();
};
