#pragma once

// A window whose lights would shine on after it has gone: it puts them out when it closes.
class ParticleLights {
 public:
  virtual void NoShowParticleLight() = 0;

 protected:
  ~ParticleLights() = default;
};
