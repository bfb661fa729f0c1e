#include "pieces/EffectBuild.h"

#include <cmath>
#include <numbers>
#include <utility>

#include "pieces/EffectPart.h"

using engine::AtEnd;
using engine::Motion;
using engine::Pose;
using engine::Vec2;

namespace effects {

Motion Swell(float from, float to) {
  return {[](Pose& pose, float t, Vec2 size) {
            const float now = engine::Lerp(size.x, size.y, engine::Eased(engine::Ease::OutCubic, t));
            pose.scale = {pose.scale.x * now, pose.scale.y * now};
          },
          {from, to}};
}

Motion Vanish() {
  return {[](Pose& pose, float t, Vec2) { pose.tint.a *= 1 - t * t; }, {}};
}

Motion DieDown() {
  return {[](Pose& pose, float t, Vec2) { pose.tint.a *= (1 - t) * (1 - t); }, {}};
}

Motion Flare() {
  return {[](Pose& pose, float t, Vec2) { pose.tint.a *= std::sin(t * std::numbers::pi_v<float>); }, {}};
}

Motion Fly(Vec2 way) {
  return {[](Pose& pose, float t, Vec2 by) { pose.offset = pose.offset + by * t; }, way};
}

Motion Lengthen() {
  return {[](Pose& pose, float t, Vec2) { pose.scale.x *= t; }, {}};
}

engine::Sprite& AddPicture(SceneObject& parent, const char* name, Picture picture) {
  engine::Sprite& sprite = parent.AddChild(name).Add<engine::Sprite>();
  sprite.picture = std::move(picture.sprite);
  sprite.size = picture.size;
  sprite.color = picture.color;
  sprite.additive = picture.additive;
  sprite.layer = picture.layer;
  sprite.order = picture.order;
  return sprite;
}

engine::Sprite& AddPart(SceneObject& effect, const char* name, Picture picture, std::vector<Motion> motion,
                        float from, float to) {
  engine::Sprite& sprite = AddPicture(effect, name, std::move(picture));
  EffectPart& part = sprite.Object().Add<EffectPart>();
  part.from = from;
  part.to = to;
  part.motion = std::move(motion);
  return sprite;
}

engine::Particles& AddSpray(SceneObject& parent, const Spray& spray) {
  engine::Particles& particles = parent.AddChild("Spray").Add<engine::Particles>();
  particles.emitter = spray.emitter;
  particles.count = spray.count;
  particles.life = spray.life;
  particles.spread = spray.spread;
  particles.color = spray.color;
  particles.loops = spray.loops;
  particles.layer = engine::SortingLayer::Effect;
  particles.order = 1;
  return particles;
}

void LastFor(SceneObject& effect, double seconds, std::vector<Motion> motion, AtEnd end) {
  effect.Add<Animator>().Use({{.name = "Show", .length = seconds, .motion = std::move(motion), .end = end}},
                             "Show");
}

}  // namespace effects
