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
  int onTheWay = 0;  // units that fly here
  Look<engine::Text> TargetNumber, TargetOkNumber;
  Look<SceneObject> TargetOk;  // the check mark
  Look<SceneObject> DropEffect, DropEffect2;
  Look<Animator> PlayAddEffect;
  Look<engine::Image> TargetImage;

  void SetObstacleName(std::string_view Pic);
  void SetCount(int count, bool wait = false);  // `wait`: shown when its token has landed
  void OnDrop();
  void OnDrop2(int units);      // a landing
  void OnDrop2_Add(int units);  // the same, counting up
  void OnDrop3(int curNum, int maxNum);
  void ShowDropEffect();
  Steps CheckLevelCompleted();

 private:
  Steps ShowNum();
  bool ShowCount();
  void TellLevel();

 public:
  // --- Neither the game nor a tool calls these ---
  void PlayAni();
};
