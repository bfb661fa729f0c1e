#pragma once

#include <vector>

#include "engine/draw/Visual.h"

namespace engine {

enum class Emitter {
  Sparks,
  Stars,
  Shards,
  Splinters,
  Stones,
  Leaves,
  Feathers,
  Drops,
  Smoke,
  Confetti,
  Glow,
  Trail
};

// Small things that fly, fall and fade. Where each of them is follows from the time since the start, so they
// cost nothing until they are drawn, and nothing waits for them.
class Particles : public Visual {
 public:
  Emitter emitter = Emitter::Sparks;
  int count = 0;     // 0: what is usual for the emitter
  float life = 0;    // seconds, of each; 0: what is usual
  float spread = 1;  // how far they fly
  bool loops = false;
  bool playsAtOnce = true;  // each time it is shown

  void Play();
  void Stop();  // no new ones; those in the air go on
  int Alive() const;

  void Draw(Brush& brush) const override;

 protected:
  void Activated() override;

 private:
  struct Way {
    double time;
    Vec2 pixel;
  };
  template <class Visit>
  void ForEach(const Visit& visit) const;
  Vec2 EmitterAt(double time) const;  // in pixels, as it was drawn then

  double _from = 0;  // 0: never played
  double _until = 0;
  mutable std::vector<Way> _way;
};

}  // namespace engine
