/*
 * Starts the particle systems and animators of an object and its children together, once or
 * looping. Animators without clips are left out.
 */
#include "spare/ParticleAndAnimation.h"

#include "engine/draw/Particles.h"

void ParticleAndAnimation::Play(bool loops) {
  for (const Ref<engine::Particles>& particles : Object().GetAllInChildren<engine::Particles>(true)) {
    particles->loops = loops;
    particles->Play();
  }
  for (const Ref<Animator>& animator : Object().GetAllInChildren<Animator>(true)) {
    if (animator->Clips().empty()) continue;
    loops ? animator->Loop({}) : animator->Play();
  }
}
