#pragma once

#include <string>
#include <string_view>

#include "core/Subscriber.h"
#include "engine/Engine.h"

class SceneTransition;

// The result of a level: stars, score and coins, and the way to the next one.
class LevelEndWindow : public Subscriber<> {
 public:
  LevelEndWindow();

  bool allowClick = false;
  bool IsDouble = false;  // a video has doubled the coins
  std::string OpenWin;    // to be opened on arrival
  Ref<SceneTransition> toMap;

  // --- Won ---
  void ShowOnceStaret();
  Steps CountScore();
  void UpdateNextBtnByAB(int startShowNum);

  // --- Lost ---
  void endShow(int _type);
  Steps DropMissionFailedBoard();

  // --- Leaving ---
  void LevelEndWindowClickMap(std::string_view _OpenWin = {});
  void ChangeMap();
  void SkipGuide() { allowClick = true; }
  void JumpOnClick();
  void OpenObjectivesNew();
  void ADBtnOnClick();
  void GetDoubleByVideo();
  void StartBoxBtnClick();
  void ShowGoldFlyEffect();
  void EventProcess(std::string_view cmd, const Value& p) override;
};
