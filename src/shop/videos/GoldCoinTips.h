#pragma once

#include "core/bus/Subscriber.h"
#include "engine/ui/Build.h"
#include "engine/ui/TouchHandlers.h"

class SceneTransition;
class VideoOfferButton;

// The door to the day's three coin levels. The first is free; each further one costs five minutes and a
// video.
class GoldCoinTip : public Subscriber<> {
 public:
  static constexpr std::string_view VideoRequestType_GoldCoinPlay = "GoldCoinAbsPlay";

  GoldCoinTip();

  Look<engine::Text> progresstxt;
  Ref<SceneTransition> transition;
  Ref<VideoOfferButton> startButton;

  void OnGamePlayButtonClick();
  void OnAbsGamePlayOnClick();
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void LateUpdate() override;

 private:
  Steps RequestAndPlayVideoThenStartLevel();

  Running _asking;
};

// After a coin level: shows its silver, which the map pays out as coins.
class GoldCoinEndTip : public Component, public engine::BackHandler {
 public:
  Ref<SceneTransition> toMap;
  Look<engine::Text> coinText;
  Look<Animator> coinAnimation, coinTextAnimation;

  void OnPlayBtnClick();
  bool OnBack() override;

 protected:
  void Started() override;
};

void FinishCoinLevel();               // it counts as played, and its silver is owed from now on
void ShowSilver(SceneObject& panel);  // what the last one has brought, on the panel of the result
void BuildGoldCoinTip(SceneObject& window);
void BuildGoldCoinEndTip(SceneObject& window);
