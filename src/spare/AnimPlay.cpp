/*
 * Runs the wait for a clip as a coroutine on one shared component, which instance() makes when
 * there is none. The overload with an owner only wraps the callback and goes the same way.
 */
#include "spare/AnimPlay.h"

#include "engine/motion/Animator.h"

using engine::Animator;

void AnimPlay::PlayAnim(const Ref<Animator>& anim, std::string name, AnimPlayCallBack callBack) {
  instance()->Start(Play(anim, std::move(name), std::move(callBack)));
}

void AnimPlay::PlayAnim(const Ref<Animator>& anim, std::string name, Component* owner,
                        AnimPlayCallBack callBack) {
  PlayAnim(anim, std::move(name), [owner = Ref<Component>(owner), callBack = std::move(callBack)] {
    if (owner) callBack();
  });
}

// The parameters are taken by value because they must outlive the caller's own while the coroutine
// waits.
Steps AnimPlay::Play(Ref<Animator> anim, std::string name, AnimPlayCallBack callBack) {
  if (anim) {
    const bool known = anim->Has(name);
    if (known) anim->Play(name);
    co_await Seconds(known ? anim->Length(name) : 0);
  }
  if (callBack) callBack();
}

Ref<AnimPlay> AnimPlay::instance() {
  static constexpr Current<AnimPlay> current;
  if (!current) current = &SceneObject::Make("AnimPlay").Add<AnimPlay>();
  return current;
}
