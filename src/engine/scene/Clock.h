#pragma once

namespace engine {

// The one clock of a world. A frame is a fixed step of 1/60 s.
class Clock {
 public:
  static constexpr double kFrame = 1.0 / 60;
  static constexpr double kPhysicsStep = 0.02;
  static constexpr double kTolerance = 1e-4;  // more than rounding costs, much less than a frame

  long Frame() const { return _frame; }
  float Delta() const { return static_cast<float>(kFrame * _scale); }  // game time of this frame
  float UnscaledDelta() const { return static_cast<float>(kFrame); }
  double Now() const { return _now; }  // game time; starts at 1, because 0 means "never"
  double Unscaled() const { return _unscaled; }
  float Scale() const { return _scale; }
  void SetScale(float scale) { _scale = scale < 0 ? 0 : scale; }  // 0 stops the game

  void Advance();
  bool TakePhysicsStep();                     // true for each physics step due in this frame
  void RestartPhysics() { _physicsDue = 0; }  // so that a scene plays the same in whichever frame it begins
  long PhysicsStep() const { return _physicsStep; }

 private:
  long _frame = 0;
  long _physicsStep = 0;
  double _now = 1.0;
  double _unscaled = 1.0;
  double _physicsDue = 0;
  float _scale = 1;
};

}  // namespace engine
