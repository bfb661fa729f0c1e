#pragma once

#include "engine/Engine.h"
#include "engine/ui/Build.h"

class LocalizationText;
class StarAwardItemControl;

// The note of one daily task: on the board of the tasks window, or over the map to tell what a level added.
class DailyTasks : public Component {
 public:
  int Index = 0;

  Look<engine::Slider> progess;
  Look<engine::Text> progessTxt, AddText;
  Look<engine::Image> Icon;
  Look<LocalizationText> Info;
  Look<StarAwardItemControl> Award;
  Look<SceneObject> GetBtn, GetPic, RefreshBtn;

  void UpdateTaskInfo();
  void GetTaskBtn();
  void UpdateTask();  // asks for another one
  void ShowAddTaskInfo(int index, int added);

 private:
  void ShowTask(int progress);
  void ShowProgress(float progress);
  Steps CountUp(int from, int to);
};

DailyTasks& AddTaskNote(const engine::ui::Parent& board, int index, engine::Vec2 at);
void BuildTaskNotice(SceneObject& object);
