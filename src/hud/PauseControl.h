#pragma once

#include "engine/Engine.h"
#include "engine/ui/TouchHandlers.h"
#include "play/GameManager.h"

// The level waits: go on, or quit and lose what is shown.
class PauseControl : public Component, public engine::BackHandler {
 public:
  GameModes oldModes = GameModes::Play;  // before it opened
  bool isShow = false;                   // something is at stake
  bool QuitBoo = true;                   // quitting hasn't been warned of yet
  Ref<SceneObject> outWinObject;         // the window to try again
  Ref<SceneTransition> toMap;

  void Show(bool isShowAds);
  void GameContinue();
  void GameQuit();
  void SetupSpeedGuide();
  void ButtonClickAudio();
  bool OnBack() override;
};
