#pragma once

#include "core/bus/Subscriber.h"
#include "engine/ui/TouchHandlers.h"
#include "shop/spin/LuckySpins.h"
#include "shop/spin/PrizeWheel.h"

class VideoOfferButton;

namespace engine {
class Button;
}

// What the windows of both wheels share. Neither can be left while a prize is under way.
class WheelWindow : public Subscriber<>, public engine::BackHandler {
 public:
  Ref<PrizeWheel> wheel;
  Ref<VideoOfferButton> StopButton;
  Ref<engine::Button> Cross;

  virtual void StopButtonClick() = 0;
  void MenuCloseClickAudio();
  bool OnBack() override;
  bool IsBusy() const { return _isStarted; }

 protected:
  WheelWindow(WheelSectors sectors, EventList events);
  void Started() override;
  void LateUpdate() override;
  void Deactivated() override;

  bool MaySpin() const;
  void AskForVideo();
  void ShowSpinButton(bool free);
  void ShowIfLive(engine::Button& button) const;  // it rests while a prize is under way
  Steps Turn(PrizeWheel::Turn turn);

  const WheelSectors _sectors;
  bool _isStarted = false;
};

// Makes the object a dark stage with a title, a cross and the wheel; the rest goes on the stage that it
// gives.
SceneObject& BuildWheelWindow(WheelWindow& window, const engine::ui::Place& spinButton);
