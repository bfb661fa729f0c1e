#pragma once

#include "core/bus/Subscriber.h"
#include "engine/ui/TouchHandlers.h"

// After many losses of a level: a booster for the next try, for a video.
class AdPropControl : public Subscriber<>, public engine::BackHandler {
 public:
  AdPropControl();

  void PlayVideoAd();
  void CloseWin();  // on to the window before the level
  void ShowAwrad();
  bool OnBack() override;
  void EventProcess(std::string_view cmd, const Value& p) override;

 protected:
  void Started() override;
};

void BuildAdProp(SceneObject& window);
