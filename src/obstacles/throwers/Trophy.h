#pragma once

#include <string>
#include <vector>

#include "obstacles/Staged.h"

class Jewel;

// It stays on its cell for good. With every third hit it throws four things, and each turns a plain jewel
// into one of the trophy's colour, a butterfly or a dart. After a few volleys it waits for the next move.
class Trophy : public Staged {
 public:
  enum Kind { kColor, kButterfly, kDarts };
  Kind IsButterfly = kColor;  // the object's tag is a colour trophy's colour
  int hitLevel = 3;           // hits for a volley
  int curhitLevel = 0;
  int ejectNum = 4;
  double hitTime = 0.1;  // seconds from the third hit to the volley
  bool WaitEjectJewel = false;
  std::vector<Look<SceneObject>> holeObj;  // its lamps
  Look<engine::Sprite> TrophyGrey;         // drains from its figure hit by hit

  void OnMove(MoveStep&) override { _volleys = 0; }

 protected:
  bool Takes(const Hit&) override;
  void Strike(const Hit& hit) override;
  virtual void ShowLevel();
  virtual void Volley();
  virtual Ref<Jewel> PickTarget() const;
  virtual Look<SceneObject> TakePicture(const std::string& color) const;
  virtual int PieceCode() const;  // of what a target becomes
  void ThrowAll(bool spreadsLeaves);

 private:
  void InitHitLevel();
  Steps EjectJewel();

  int _volleys = 0;  // since the last move
};

// It swells with each hit, and when it lets go it also hits the four cells beside it. Its targets go on
// changing their colour.
class TrophyPufferfish : public Trophy {
 public:
  static constexpr float kSlim = 0.84f;  // its size without a hit
  Look<SceneObject> fish;

 protected:
  void ShowLevel() override;
  void Volley() override;
  Ref<Jewel> PickTarget() const override;
  Look<SceneObject> TakePicture(const std::string& color) const override;
  int PieceCode() const override { return -19; }

 private:
  void EjectWithHit();
};

// What a trophy throws.
class TrophyJewel : public Component {
 public:
  Look<engine::Sprite> icon;
  bool tints = false;  // its picture stays, and takes the colour

  void SetPic(std::string_view color);
};
