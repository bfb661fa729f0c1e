/*
 * Starts the animator on the same object, if there is one.
 */
#include "spare/AnimationPlay.h"

#include "engine/motion/Animator.h"

void AnimationPlay::Started() {
  if (const Ref<engine::Animator> anim = Get<engine::Animator>()) anim->Play();
}
