#pragma once

#include "obstacles/Staged.h"

// A one-eyed burrower that only lines and bombs can harm. After a move it may dive, and for four moves
// nothing reaches it but what lands on it.
class Eye : public Staged {
 public:
  int UndergroundMax = 3;
  int UndergroundPre = 30;  // it dives with a draw up to this, of 100
  int CurType = 0;          // 0: above the ground; otherwise the moves since it dived, from 1

  void SetLives(int lives, int leaves) override;
  void OnMove(MoveStep& step) override;
  void MoveSpread();

 protected:
  bool Takes(const Hit& hit) override;
  void Refuse(const Hit& hit) override;
  void Strike(const Hit& hit) override;
  virtual bool Harms(const Hit& hit) const { return hit.powerup == Hit::kLine || hit.powerup == Hit::kBomb; }
  virtual void Count(int) {}  // so many lives were lost
  virtual void Show();
};

// A box with a padlock for each life, and each of them counts. Any hit harms it, unless its shutter is down.
class Eye2 : public Eye {
 public:
  Look<engine::Sprite> shutter;
  Look<SceneObject> star;  // it sparkles now and then

  void SetType(int type);  // 0: it begins shut

 protected:
  void Started() override;
  bool Harms(const Hit&) const override { return true; }
  void Count(int lives) override;
  void Show() override;
};
