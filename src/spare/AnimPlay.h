#pragma once

#include <functional>
#include <string>

#include "engine/Engine.h"

namespace engine {
class Animator;
}

// Plays a clip and calls back when its length has passed. What is under way ends with the scene, and then
// nobody is called.
class AnimPlay : public Component {
 public:
  using AnimPlayCallBack = std::function<void()>;
  static Ref<AnimPlay> instance();

  // Without an animator it calls back at once, without such a clip in the next frame. An owner that has gone
  // by then is not called.
  static void PlayAnim(const Ref<engine::Animator>& anim, std::string name, AnimPlayCallBack callBack = {});
  static void PlayAnim(const Ref<engine::Animator>& anim, std::string name, Component* owner,
                       AnimPlayCallBack callBack);

 private:
  static Steps Play(Ref<engine::Animator> anim, std::string name, AnimPlayCallBack callBack);
};
