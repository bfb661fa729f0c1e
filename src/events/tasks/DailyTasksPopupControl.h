#pragma once

#include <vector>

#include "core/bus/Subscriber.h"
#include "engine/Engine.h"
#include "engine/ui/Build.h"

class DailyTasks;
namespace engine {
class Templates;
}

// The notice board with the day's five tasks. Three claimed ones open the chest at its foot.
class DailyTasksPopupControl : public Subscriber<> {
 public:
  DailyTasksPopupControl();

  std::vector<Ref<DailyTasks>> DailyList;
  Look<engine::Image> GiftPic;
  Look<SceneObject> GetGiftPic;
  Look<Animator> Ani;
  Look<engine::Slider> Bar;
  Look<engine::Text> BarText;

  void Init();
  void ShowTips();  // the chest was tapped
  void EventProcess(std::string_view cmd, const Value& p) override { Init(); }

 protected:
  void Started() override;

 private:
  void UpdateTaskAllFinishGift();
  void SetBar();
  void JustShowTips();
};

void AddTaskTemplates(engine::Templates& templates);
