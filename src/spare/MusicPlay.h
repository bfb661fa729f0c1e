#pragma once

#include "core/sound/SoundManager.h"

// Lets a clip of a guide sound like a window that closes.
class MusicPlay : public Component {
 public:
  void PlayGuideMusic() { SoundManager::current()->MenuCloseClickAudio(); }
};
