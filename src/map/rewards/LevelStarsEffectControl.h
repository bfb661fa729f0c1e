#pragma once

#include "engine/Engine.h"

// The stars of a win. One such effect shows them in the middle of the screen and drops them onto their level;
// a second one carries them from there to the chest.
class LevelStarsEffectControl : public Component {
 public:
  Look<SceneObject> Star1, Star2, Star3;  // each with a LevelStarsFlyControl
  Look<Animator> starShowAni;
  float StarFlyTime = 1;         // onto the level
  float StarFlyWaitTime = 0.5f;  // between two of them
  float StarFlyToBtnTime = 1;
  int StarLevel = 3;

  void PlayAni(int starLev);
  void PlayAniFly(int starLev);
  void DestroyWin(float waitTime);

  // The clips call these.
  void StarsFlyToBtn();
  void StarToBox1() { StarToBox(1, Star1); }
  void StarToBox2() { StarToBox(2, Star2); }
  void StarToBox3() { StarToBox(3, Star3); }

 private:
  Steps DropStars();
  Steps Drop(Look<SceneObject> star, int slot, const char* clip);
  void HandOver();
  void StarToBox(int number, const Look<SceneObject>& star);
};

// One of those stars. Its clips call what happens when it lands.
class LevelStarsFlyControl : public Component {
 public:
  void FlyAni() { Get<Animator>()->Play("StarFlyAni"); }
  void FlyToEndPlay() { Get<Animator>()->Play("StarFlyToBtn"); }
  void AddStar();
  void ShowStarPic(int num);
};
