#pragma once

#include "engine/Engine.h"
#include "engine/base/Math.h"

// Makes the button it sits on pulse as long as it is worth a look, and bounce when it was pressed.
class Button : public Component {
 public:
  bool Pulse = false;
  float PulseScale = 10;  // the larger, the less it grows
  float PulseSpeed = 1;

  void ShowClickEffect2();

 protected:
  void Created() override;
  void Update() override;
  void Deactivated() override;

 private:
  Steps Bounce();
  void Show();

  engine::Vec3 _defaultSize;
  float _frameNo = 0;
  float _grown = 0;   // by the pulse
  float _shrunk = 0;  // by the bounces that are under way
};
