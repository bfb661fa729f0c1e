#include "core/AnimationPlay.h"

#include "engine/Animator.h"

void AnimationPlay::Started() {
  if (const Ref<engine::Animator> anim = Get<engine::Animator>()) anim->Play();
}
