#pragma once

#include <string>

#include "engine/Engine.h"

class Jewel;

// Lies on the floor under a piece: leaves, ice, snow, carpet. Clearing the piece tears off a layer, and the
// last one counts.
class Leaves : public Component {
 public:
  enum class IceColor { None, Red, Blue, Pink, Green, Yellow, SucculentLand };

  IceColor iceColor = IceColor::None;  // a match of another colour doesn't harm it
  int column = 0, row = 0;
  int HitLives = 1;           // layers
  std::string DestroyEffect;  // for each of them
  std::string iceEffect;      // the same over penguins: what covers them is ice
  bool isSnow = false;
  bool FlySelf = false;                 // the last one flies to the counter, as a carpet
  Look<SceneObject> SelfPic, OtherPic;  // how it looks then, and before

  virtual void SetLocation(int _column, int _row);
  void SetDepth();  // below all leaves that were there before
  virtual void OnHit(const Ref<Jewel>& jewel, int powerup, bool iseffecthit);
  bool Matches(const Ref<Jewel>& jewel) const;  // a match of that piece harms it

 protected:
  void ShowTorn() const;
  void Leave();

 private:
};
