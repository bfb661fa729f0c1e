/*
 * Moves an object by a steady speed from its parent's origin, with a height curve added to y. The
 * createMove_ functions find or add the component and hand over to the matching initMove_
 * function, which builds the curve and calls Begin. Update then places the object from the time
 * passed, until that exceeds the move time; it then calls the callbacks and removes the component.
 */
#include "spare/Move2D.h"

#include "engine/World.h"
#include "engine/scene/Clock.h"

using engine::Vec3;

Ref<Move2D> Move2D::createMove(SceneObject& runObj) {
  const Ref<Move2D> move = runObj.Get<Move2D>();
  // A component that is already leaving isn't reused, as the new motion would go with it.
  return move && !move->IsLeaving() ? move : Ref<Move2D>(runObj.Add<Move2D>());
}

Ref<Move2D> Move2D::createMove_Line(SceneObject& runObj, Vec3 endPostion, float moveTime) {
  Ref<Move2D> move = createMove(runObj);
  move->initMove_Line(endPostion, moveTime);
  return move;
}

Ref<Move2D> Move2D::createMove_CurveUp(SceneObject& runObj, Vec3 endPostion, float moveTime, float maxHeight,
                                       float curveCoefficient) {
  Ref<Move2D> move = createMove(runObj);
  move->initMove_CurveUp(endPostion, moveTime, maxHeight, curveCoefficient);
  return move;
}

Ref<Move2D> Move2D::createMove_CurveUpDown(SceneObject& runObj, Vec3 endPostion, float moveTime,
                                           float maxHeight, float curveCoefficient) {
  Ref<Move2D> move = createMove(runObj);
  move->initMove_CurveUpDown(endPostion, moveTime, maxHeight, curveCoefficient);
  return move;
}

Ref<Move2D> Move2D::createMove_Bounce3(SceneObject& runObj, Vec3 endPostion, float moveTime, float maxHeight,
                                       float curveCoefficient) {
  Ref<Move2D> move = createMove(runObj);
  move->initMove_Bounce3(endPostion, moveTime, maxHeight, curveCoefficient);
  return move;
}

void Move2D::initMove_Line(Vec3 endPostion, float moveTime) { Begin(endPostion, moveTime, {}); }

void Move2D::initMove_CurveUp(Vec3 endPostion, float moveTime, float maxHeight, float curveCoefficient) {
  const float c = curveCoefficient == DefaultCoefficient ? maxHeight / 2 : curveCoefficient;
  // The curve ends at its top, so the object arrives maxHeight above endPostion.
  Begin(endPostion, moveTime, {{.time = 0, .value = 0, .out = c}, {.time = moveTime, .value = maxHeight}});
}

void Move2D::initMove_CurveUpDown(Vec3 endPostion, float moveTime, float maxHeight, float curveCoefficient) {
  // The usual steepness is half the height below 3, and starts from 2.5 at 3: height 2 gives 1,
  // height 5 gives 3.5.
  const float usual = maxHeight < 3 ? maxHeight / 2 : 2.5f + (maxHeight - 3) / 2;
  const float c = curveCoefficient == DefaultCoefficient ? usual : curveCoefficient;
  Begin(endPostion, moveTime,
        {{.time = 0, .value = 0, .out = c},
         {.time = moveTime / 2, .value = maxHeight},
         {.time = moveTime, .value = 0, .in = -c}});
}

void Move2D::initMove_Bounce3(Vec3 endPostion, float moveTime, float maxHeight, float curveCoefficient) {
  const float c = curveCoefficient == DefaultCoefficient ? maxHeight : curveCoefficient;
  // Three hops, each lower than the last: with 1 second and height 3 the tops are 3 at 0.35, 1 at
  // 0.8 and 0.5 at 0.95, and it touches down at 0.7, 0.9 and 1.
  Begin(endPostion, moveTime,
        {{.time = 0, .value = 0, .out = c},
         {.time = 0.35f * moveTime, .value = maxHeight},
         {.time = 0.7f * moveTime, .value = 0, .in = -c, .out = c},
         {.time = 0.8f * moveTime, .value = maxHeight / 3},
         {.time = 0.9f * moveTime, .value = 0, .in = -c, .out = c},
         {.time = 0.95f * moveTime, .value = maxHeight / 6},
         {.time = moveTime, .value = 0, .in = -c}});
}

// Starts afresh even in the middle of a motion. OverMove and RunTime aren't reset, so a reused
// component keeps its callbacks.
void Move2D::Begin(Vec3 endPostion, float moveTime, engine::Curve height) {
  _timeDelta = 0;
  _moveTime = moveTime;
  // An end at x = 10 in 2 seconds gives 5 a second.
  _speed =
      moveTime > 0 ? endPostion * (1 / moveTime) : Vec3();  // no time: it is over at once, where it stands
  // The height curve isn't part of this, nor is z.
  _moveEndPosition = endPostion.xy();
  _isMoveRuning = true;
  _height = std::move(height);
}

void Move2D::StopMove2D() {
  _isMoveRuning = false;
  Remove();
}

void Move2D::Update() {
  if (!_isMoveRuning) return;
  const RunTimeEventArgs args{.runTime = _timeDelta, .totalTime = _moveTime};
  // A move time of 0 or less ends in the first update, but both callbacks still run, RunTime
  // before OverMove.
  if (_timeDelta > _moveTime || _moveTime <= 0) {
    if (RunTime) RunTime(Object(), args);
    if (OverMove) OverMove(Object());
    return StopMove2D();
  }
  Vec3 place = _speed * _timeDelta;
  place.y += _height.At(_timeDelta);
  Object().SetLocalPosition(place);
  if (RunTime) RunTime(Object(), args);
  // The time grows last, so the first frame shows the start of the motion at time 0.
  _timeDelta += engine::clock().Delta();
}
