#pragma once

#include <array>
#include <string>

#include "engine/Engine.h"
#include "engine/ui/Build.h"

// Asks once how the player likes the game. Five stars lead to the store's page, fewer to the question why.
class pingjia_1Control : public Component, public engine::BackHandler {
 public:
  Look<SceneObject> DescribeObj, PingFenBtn;
  std::array<Look<SceneObject>, 5> StarObj, StarDecObj;
  int starNumber = 0;

  void StarClick(int number);
  void PingFenClick();
  void PingFenClose();
  bool OnBack() override;

 protected:
  void Started() override;
};

// Six reasons to choose from, and the thanks that follow.
class pingjia_2Control : public Component, public engine::BackHandler {
 public:
  std::vector<Ref<engine::Toggle>> toggles;  // none in the window that thanks
  Look<SceneObject> SubmissionBtn;

  void ToggleClick(bool isOn);
  std::string GetChoice() const;  // "1,2," or "1,6"
  void SubmissionClick();
  void SubmissionClose();
  void SubmissionOkClick();
  bool OnBack() override;
};

// Leads out of the game: to its page in the store, or to a mail to its makers.
class PingfenControl : public Component {
 public:
  void OnGooglePlusClick();

  // --- Neither the game nor a tool calls these ---
  void SendEmail();
};

void BuildRatingStars(SceneObject& window);
void BuildRatingReasons(SceneObject& window);
void BuildRatingThanks(SceneObject& window);
void BuildRatingStore(SceneObject& window);
