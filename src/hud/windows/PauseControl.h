#pragma once

#include <optional>
#include <vector>

#include "engine/Engine.h"
#include "engine/ui/TouchHandlers.h"
#include "play/LevelPause.h"

class AtStake;
namespace engine {
class Image;
class UiRect;
}  // namespace engine

// The level waits: go on, or quit and lose what is shown.
class PauseControl : public Component, public engine::BackHandler {
 public:
  Look<engine::Image> panel;  // its frame
  Ref<AtStake> stake;
  std::vector<Ref<engine::UiRect>> ButRects;  // make room for a banner
  Look<SceneObject> SetUpSpeedObj;            // tells how to get on faster

  void Show(bool isShowAds);
  void GameContinue();
  void GameQuit();
  void ButtonClickAudio();
  bool OnBack() override;

 protected:
  void Activated() override;

 private:
  void LoseLevel();
  Steps OpenAgainWinObject(bool losesRace);

  std::optional<LevelPause> _pause;

 public:
  // --- Neither the game nor a tool calls these ---
  void SetupSpeedGuide();
};
