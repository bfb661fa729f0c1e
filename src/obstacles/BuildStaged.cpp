#include "obstacles/BuildStaged.h"

#include <utility>

#include "pieces/EffectBuild.h"

using engine::Clip;
using engine::Motion;

namespace clips {

Clip Hit(std::string name, double length) {
  return {.name = std::move(name), .length = length, .motion = {Motion::Squash(0.13f), Motion::Glow(0.22f)}};
}

Clip Touch(std::string name) { return {.name = std::move(name), .length = 0.3, .motion = {Motion::Rock(4)}}; }

Clip Break(std::string name, double length) {
  return {.name = std::move(name),
          .length = length,
          .motion = {effects::Swell(1, 1.15f), Motion::Glow(), effects::Vanish()},
          .end = engine::AtEnd::Hide};
}

Clip Windup(std::string name, double length) {
  return {.name = std::move(name),
          .length = length,
          .motion = {Motion::Shake(0.07f), Motion::Pop(1.12f), Motion::Glow(0.7f)}};
}

Clip Off(std::string name) {
  return {
      .name = std::move(name),
      .length = 0.4,
      .motion = {effects::Fly({0.3f, 1}), Motion::Spin(0.07f), effects::Swell(1, 1.15f), effects::Vanish()},
      .end = engine::AtEnd::Hide};
}

}  // namespace clips

SceneObject& BuildStaged(Staged& kind, const StagedLooks& looks) {
  SceneObject& moving = kind.Object().AddChild("Moving");
  SceneObject& body = moving.AddChild("Body");
  kind.spriteRenderer = kind.HighLightObj = AddPicture(body, looks.pictures.back(), kBlockOrder);
  kind.HitSprites = looks.pictures;
  kind.anim = moving.Add<Animator>().Use(looks.clips);
  kind.TouchName = looks.touch;
  kind.BreakName = looks.end;
  kind.debris = looks.debris;
  kind.HitSound = looks.hitSound;
  kind.CrackSound = looks.breakSound;
  kind.ClickSound = "TockSound";
  return body;
}

// Parts share the obstacle's place in the order of a cell, so that chains and covers lie over all of it.
engine::Sprite& AddPart(SceneObject& parent, const Part& part) {
  constexpr float kStep = 0.01f;
  SceneObject& object = parent.AddChild(part.picture.substr(part.picture.find('/') + 1));
  object.SetLocalPosition({part.at.x, part.at.y, -kStep * static_cast<float>(part.order)});
  object.SetLocalScale({part.scale, part.scale, 1});
  return AddPicture(object, part.picture, kBlockOrder);
}

Animator& AddLid(SceneObject& parent, const Part& part, std::string clip) {
  return AddPart(parent, part).Object().Add<Animator>().Use({clips::Off(std::move(clip))});
}
