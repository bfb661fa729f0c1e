#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "engine/motion/Animator.h"

namespace engine {

// Those animators of the world that play something. Idle ones cost nothing.
class Animations {
 public:
  void Run();  // the frame's part in it
  void Join(Animator& animator);
  void CallSoon(std::function<void()> action);                  // with the clips of this frame
  void Miss(const SceneObject& object, std::string_view clip);  // logs it once

  int Count() const { return static_cast<int>(_playing.size()); }

 private:
  void CallDue();

  std::vector<Ref<Animator>> _playing;
  std::vector<std::function<void()>> _soon;
};

}  // namespace engine
