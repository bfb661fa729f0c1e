#include "pieces/EffectBuild.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "pieces/effects/EffectPart.h"
#include "pieces/effects/EffectShapes.h"

using engine::AtEnd;
using engine::Motion;
using engine::Pose;
using engine::Vec2;

namespace effects {
namespace {

void Share(SceneObject& object, std::vector<Motion> motion, float from, float to) {
  EffectPart& part = object.Add<EffectPart>();
  part.from = from;
  part.to = to;
  part.motion = std::move(motion);
}

}  // namespace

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

Motion Narrow() {
  return {[](Pose& pose, float t, Vec2) { pose.scale.y *= 1 - t * t; }, {}};
}

Motion Shrink() {
  return {[](Pose& pose, float t, Vec2) { pose.scale = pose.scale * (1 - t * t * t * t); }, {}};
}

Motion Drift(Vec2 way) {
  return {[](Pose& pose, float t, Vec2 by) {
            pose.offset = pose.offset + by * engine::Eased(engine::Ease::OutCubic, t);
          },
          way};
}

Motion Toss(Vec2 way) {
  return {[](Pose& pose, float t, Vec2 by) {
            constexpr float kFall = 2.6f;
            pose.offset = pose.offset + by * t - Vec2{0, kFall * t * t};
            pose.turn -= by.x * 260 * t;
          },
          way};
}

engine::Sprite& AddPicture(SceneObject& parent, const char* name, Picture picture) {
  engine::Sprite& sprite = parent.AddChild(name).Add<Elastic>();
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
  Share(sprite.Object(), std::move(motion), from, to);
  return sprite;
}

engine::Sprite& AddWave(SceneObject& effect, float across, engine::Color color, float from, float to) {
  Shockwave& wave = effect.AddChild("Wave").Add<Shockwave>();
  wave.size = {across, across};
  wave.thickness = std::min(0.28f, 0.9f / across);
  wave.color = color;
  wave.layer = engine::SortingLayer::Effect;
  Share(wave.Object(), {Swell(0.3f, 1), Vanish()}, from, to);
  return wave;
}

Trail& AddTrail(SceneObject& effect, engine::Vec2 size) {
  Trail& trail = effect.AddChild("Trail").Add<Trail>();
  trail.picture = "effects/streak";
  trail.size = size;
  trail.layer = engine::SortingLayer::Effect;
  Share(trail.Object(), {Lengthen(), Narrow()}, 0, 1);
  return trail;
}

void AddDusk(SceneObject& effect, float to) {
  Veil& veil = effect.AddChild("Dusk").Add<Veil>();
  veil.color = engine::Color::Rgb(0x0a0620, 0.62f);
  veil.layer = engine::SortingLayer::Effect;
  veil.order = -10;
  const Motion fall{[](Pose& pose, float t, Vec2) { pose.tint.a *= std::min({1.f, t * 4, (1 - t) * 10}); },
                    {}};
  Share(veil.Object(), {fall}, 0, to);
}

engine::Particles& AddSpray(SceneObject& parent, const Spray& spray) {
  engine::Particles& particles = parent.AddChild("Spray").Add<engine::Particles>();
  particles.emitter = spray.emitter;
  particles.count = spray.count;
  particles.life = spray.life;
  particles.spread = spray.spread / spray.size;
  particles.Object().SetLocalScale(spray.size);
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
