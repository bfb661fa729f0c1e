#include "core/widgets/AnimatedButton.h"

#include "engine/ui/Canvas.h"

namespace {

constexpr double kUntilCall = 0.1;  // seconds, in which the press can be seen

// Takes no clicks until the press is over, or broken off because the button was hidden.
class PressUnderWay {
 public:
  explicit PressUnderWay(bool& busy) : _busy(busy) { _busy = true; }
  PressUnderWay(const PressUnderWay&) = delete;
  PressUnderWay& operator=(const PressUnderWay&) = delete;
  ~PressUnderWay() { _busy = false; }

 private:
  bool& _busy;
};

// Another button of its window may have closed that while the press was shown.
bool StillAnswers(const SceneObject* object) {
  for (; object; object = object->Parent()) {
    const Ref<engine::CanvasGroup> group = object->Get<engine::CanvasGroup>();
    if (group && !group->interactable) return false;
  }
  return true;
}

}  // namespace

void AnimatedButton::Created() {
  static const engine::ClipTable clips = {
      {.name = "Pressed", .length = 0.2, .motion = {engine::Motion::Squash()}}};
  _animator = Get<Animator>();
  if (!_animator) _animator = Object().Add<Animator>().Use(clips);
}

void AnimatedButton::Press() {
  if (!interactable || _busy) return;
  Stop("Pressed");
  Start(Pressed(), "Pressed");
}

Steps AnimatedButton::Pressed() {
  const PressUnderWay guard(_busy);
  _animator->SetTrigger("Pressed");
  After(kUntilCall, [this] {
    if (StillAnswers(&Object())) InvokeOnClickAction();
  });
  co_await UnscaledSeconds(clickIntervalTime);
}

void AnimatedButton::InvokeOnClickAction() {
  CallListeners();
  _busy = false;
}
