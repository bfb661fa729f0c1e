#pragma once

#include "core/tools/DeveloperTool.h"

// Plays all that an effect consists of, to look at it.
class ParticleAndAnimation : public DeveloperTool {
 public:
  void PlayOnce() { Play(false); }
  void PlayLoop() { Play(true); }

 protected:
  void Begin() override { PlayOnce(); }

 private:
  void Play(bool loops);
};
