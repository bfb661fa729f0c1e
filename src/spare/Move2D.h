#pragma once

#include <functional>

#include "engine/Engine.h"
#include "engine/base/Ease.h"

// Moves an object from the middle of its parent to a place beside it, straight, in an arc or bouncing. The
// component is there as long as the motion.
class Move2D : public Component {
 public:
  struct RunTimeEventArgs {
    float runTime;  // seconds since the start
    float totalTime;
  };
  static constexpr float DefaultCoefficient = -999999;  // how steeply it takes off: chosen by the height

  std::function<void(SceneObject&)> OverMove;                          // once, at the end
  std::function<void(SceneObject&, const RunTimeEventArgs&)> RunTime;  // in each frame

  static Ref<Move2D> createMove(SceneObject& runObj);  // the one that it has, or a new one
  static Ref<Move2D> createMove_Line(SceneObject& runObj, engine::Vec3 endPostion, float moveTime);
  static Ref<Move2D> createMove_CurveUp(SceneObject& runObj, engine::Vec3 endPostion, float moveTime,
                                        float maxHeight, float curveCoefficient = DefaultCoefficient);
  static Ref<Move2D> createMove_CurveUpDown(SceneObject& runObj, engine::Vec3 endPostion, float moveTime,
                                            float maxHeight, float curveCoefficient = DefaultCoefficient);
  static Ref<Move2D> createMove_Bounce3(SceneObject& runObj, engine::Vec3 endPostion, float moveTime,
                                        float maxHeight, float curveCoefficient = DefaultCoefficient);

  void initMove_Line(engine::Vec3 endPostion, float moveTime);
  void initMove_CurveUp(engine::Vec3 endPostion, float moveTime, float maxHeight, float curveCoefficient);
  void initMove_CurveUpDown(engine::Vec3 endPostion, float moveTime, float maxHeight, float curveCoefficient);
  void initMove_Bounce3(engine::Vec3 endPostion, float moveTime, float maxHeight, float curveCoefficient);

  void StopMove2D();
  bool IsMoveRuning() const { return _isMoveRuning; }
  engine::Vec3 MoveEndPosition() const { return _moveEndPosition; }

 protected:
  void Update() override;

 private:
  void Begin(engine::Vec3 endPostion, float moveTime, engine::Curve height);

  float _moveTime = 0;
  engine::Vec3 _speed;
  float _timeDelta = 0;
  engine::Curve _height;  // what is added to y, over time
  bool _isMoveRuning = false;
  engine::Vec2 _moveEndPosition;
};
