#pragma once

#include "core/tools/DeveloperTool.h"
#include "engine/ui/Text.h"

// Counts the particles in the air, of its object and of all below it.
class ParticleCountApi : public DeveloperTool {
 public:
  Look<engine::Text> label;
  int ParticleCount() const { return m_ParticleCount; }

 protected:
  void Update() override;

 private:
  int m_ParticleCount = 0;
};
