#pragma once

#include <string>

#include "engine/Engine.h"

namespace engine {
class SoundSource;
}

// The music of a scene, if the player wants music. It swells when the scene begins, dies away before another
// one does, and makes room for a tune such as that of a win.
class BackgroundMusic : public Component {
 public:
  enum class Fade { In, Out };

  static inline const Current<BackgroundMusic> Instance;
  // The object "BackgroundMusic" of the scene that is being built.
  static BackgroundMusic& Make(std::string clip);

  float FadeInTime = 2;
  float FadeOutTime = 1;  // the curtain stays longer

  void FadeIn();
  void FadeOut();
  void GiveWay(double seconds);  // to a tune that begins now, and comes back after it
  Steps FadeAudio(float time, Fade fadeType);
  void SetOn(bool on);  // a fade that is under way goes on

 protected:
  void Created() override;

 private:
  void Begin(float time, Fade fadeType);
  Steps ReturnAfter(double seconds);
  void ShowVolume();

  Look<engine::SoundSource> _source;
  Running _fade;
  float _volume = 0;  // when music is switched on
  bool _isOn = true;
};
