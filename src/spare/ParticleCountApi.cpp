/*
 * Adds up the living particles afresh in every update and writes the sum to the label.
 */
#include "spare/ParticleCountApi.h"

#include "engine/draw/Particles.h"

void ParticleCountApi::Update() {
  m_ParticleCount = 0;
  for (const Ref<engine::Particles>& system : Object().GetAllInChildren<engine::Particles>()) {
    m_ParticleCount += system->Alive();
  }
  label->text = "m_ParticleCount : " + std::to_string(m_ParticleCount);
}
