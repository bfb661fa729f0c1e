#pragma once

#include "core/BackCloses.h"

class SceneTransition;

// A lost level: again, or back to the map.
class LevelLost_1Control : public BackCloses {
 public:
  Ref<SceneTransition> toMap;

  void PlayAgain();
  void GameQuit();
  void SenData();
};
