#pragma once

#include <string>

#include "engine/Engine.h"

namespace engine {
class SoundSource;
}

// The music of a scene, if the player wants music: it fades in, and out again when somebody asks.
class BackgroundMusic : public Component {
 public:
  enum class Fade { In, Out };

  static inline const Current<BackgroundMusic> Instance;
  // The object "BackgroundMusic" of the scene that is being built.
  static BackgroundMusic& Make(std::string clip);

  float FadeInTime = 2;
  float FadeOutTime = 2;

  void FadeIn();
  Steps FadeAudio(float time, Fade fadeType);
  void SetVolume(float volume);  // at once; a fade that is under way ends

 protected:
  void Created() override;

 private:
  void Begin(float time, Fade fadeType);

  Look<engine::SoundSource> _source;
  Running _fade;

 public:
  // --- Neither the game nor a tool calls these ---
  void FadeOut();
};
