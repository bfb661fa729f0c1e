#pragma once

#include "core/bus/Subscriber.h"
#include "core/text/LocalizationText.h"
#include "engine/Engine.h"

struct SideButton;

// The map's button of an event from the table: the time that is left, a dot with the rewards that wait, and a
// bounce for what the last level dropped.
class ActivityControl : public Subscriber<> {
 public:
  ActivityControl();

  int ActivityId = 0;
  bool isFlag = false;     // a word takes the countdown's place when the time is over
  bool ShowCheck = false;  // it decides by itself whether it is there
  Look<SceneObject> RedDot, Plate, Action;
  Look<engine::Text> RodNumText, NumText;
  Look<LocalizationText> ActivityNameText, VolcanotNameText;
  Look<Animator> Action2, CanGetAct;
  float Action2Time = 1;
  int timeLeft = 0;

  void ActivityButtonClick();
  void UpdateActInfo(int id);
  void UpdateRed();
  void UpdateTime();
  void PlayAction();  // takes what the last level dropped
  void HideBtn() { Object().SetActive(false); }
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Activated() override;
  void Started() override;

 private:
  static int VolcanoSecondsLeft();
  static bool FishingVideoWaits();

  void Tick();
  void UpdateTimeText();
  void UpdateVolcanoTime();
  void CheacSeasonIsTimeOver();
  Steps TakeDrop();

  const Row* AwardList = nullptr;
  bool IsTimeOver = true;  // the season's end is still to be answered
};

// Makes a side button that of an event. With `restKey` that word stands on it while no time runs.
ActivityControl& AddActivityControl(const SideButton& button, int id, std::string_view restKey = {});
