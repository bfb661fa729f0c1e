#pragma once

#include <string>
#include <string_view>

#include "engine/Engine.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

// An objective as the player sees it: its picture and how much of it is left, then a check mark.
class FruitCounter : public Component {
 public:
  std::string TargetType;    // "Blocks", "Banana" or "Puzzle"
  std::string ObstacleName;  // what it counts
  int Count = 0;
  Look<engine::Text> TargetNumber, TargetOkNumber;
  Look<SceneObject> TargetOk;  // the check mark
  Look<SceneObject> DropEffect, DropEffect2;
  Look<Animator> PlayAddEffect;
  Look<engine::Image> TargetImage;

  void SetObstacleName(std::string_view Pic);
  void SetCount(int count, bool wait = false);  // `wait`: shown when its token has landed
  void OnDrop();
  void OnDrop2(bool UseCount);      // a landing; two at once if told to
  void OnDrop2_Add(bool UseCount);  // the same, counting up
  void OnDrop3(int curNum, int maxNum);
  void ShowDropEffect();
  void PlayAni();
  Steps CheckLevelCompleted();

 private:
  Steps ShowNum();
};
