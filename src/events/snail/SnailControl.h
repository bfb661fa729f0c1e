#pragma once

#include "engine/Engine.h"
#include "engine/ui/Build.h"

struct SideButton;

// The snail under its balloons, with the button that starts its next level.
class SnailControl : public Component {
 public:
  Look<SceneObject> StartBtn;
  Look<Animator> animator, body;
  std::vector<Look<SceneObject>> balloons;  // the last one pops first

  void Init(int balloonCount, bool onGround, bool onTop);
  void SetBalloonChanged(int change) { animator->SetInt("BalloonChange", change); }
  void PlayBalloonMiss(int number);
  void PlayBalloonAdd(bool onTop);
  void SetMoveSpeed(int speed);  // 1 up, -1 down
  void SetOnGround(bool onGround);
  void Click();

 private:
  bool _onGround = true;
};

SnailControl& AddSnail(const engine::ui::Parent& tower, float x);

// A cloud that drifts across the screen and comes round again.
class SnailRacingCloundMove : public Component {
 public:
  float speed = 25;

 protected:
  void Created() override;
  void Update() override;

 private:
  float speedMove = 0;
};

// The race's button on the map shows the balloons that are left, and how far up its floor the snail is.
class SnailRacingMapBtn : public Component {
 public:
  static void AddTo(const SideButton& button);

 protected:
  void Activated() override;

 private:
  void Show();

  Look<Animator> balloonAni;
  Look<engine::Image> bar;
};
