#pragma once

#include <string>
#include <vector>

#include "engine/Engine.h"
#include "engine/draw/Particles.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Animator.h"

// What effects are made of: pictures and sprays, each with its share of the effect's clip.
namespace effects {

class Trail;

inline constexpr engine::Color kGold = engine::Color::Rgb(0xffd86a);

// --- How parts move ---

engine::Motion Swell(float from, float to);  // from one size to another, fast at first
engine::Motion Vanish();                     // fully there at first, and gone at the end
engine::Motion DieDown();                    // light goes sooner
engine::Motion Flare();                      // comes and goes
engine::Motion Fly(engine::Vec2 way);
engine::Motion Lengthen();               // along its own line
engine::Motion Narrow();                 // across it, to nothing
engine::Motion Shrink();                 // keeps its size for long, then goes quickly
engine::Motion Drift(engine::Vec2 way);  // fast at first
engine::Motion Toss(engine::Vec2 way);   // thrown that way, it tumbles and falls

// --- Parts ---

// Light adds up to white where effects meet, so only small and rare parts are `additive`.
struct Picture {
  std::string sprite;
  engine::Vec2 size{};  // cells; {0, 0}: as it was drawn
  engine::Color color{};
  bool additive = true;
  int order = 0;
  engine::SortingLayer layer = engine::SortingLayer::Effect;
};
engine::Sprite& AddPicture(SceneObject& parent, const char* name, Picture picture);
engine::Sprite& AddPart(SceneObject& effect, const char* name, Picture picture,
                        std::vector<engine::Motion> motion, float from = 0, float to = 1);

// A ring that runs out to that many cells across.
engine::Sprite& AddWave(SceneObject& effect, float across, engine::Color color, float from = 0, float to = 1);
// The band that a line leaves, which grows to that length while it gets thinner.
Trail& AddTrail(SceneObject& effect, engine::Vec2 size);
// The board is dark while something gathers its strength above it.
void AddDusk(SceneObject& effect, float to = 1);

struct Spray {
  engine::Emitter emitter;
  int count;
  float life;  // seconds
  float spread = 1;
  engine::Color color{};
  bool loops = false;
  float size = 1;  // of each
};
engine::Particles& AddSpray(SceneObject& parent, const Spray& spray);

// It plays each time it is shown, and hides itself.
void LastFor(SceneObject& effect, double seconds, std::vector<engine::Motion> motion = {},
             engine::AtEnd end = engine::AtEnd::Hide);

}  // namespace effects
