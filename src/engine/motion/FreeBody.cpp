#include "engine/motion/FreeBody.h"

#include <numbers>

#include "engine/World.h"
#include "engine/motion/Physics.h"
#include "engine/scene/Clock.h"

namespace engine {
namespace {

constexpr float kStep = static_cast<float>(Clock::kPhysicsStep);
constexpr float kInertia = 1.f / 6;  // of a square plate, one cell wide

}  // namespace

void FreeBody::Push(Vec2 force, Vec2 at) {
  const Vec2 arm = at - Object().Position().xy();
  velocity = velocity + force * (kStep / mass);
  Turn(arm.x * force.y - arm.y * force.x);
}

void FreeBody::Turn(float torque) {
  spin += torque / (mass * kInertia) * kStep * 180 / std::numbers::pi_v<float>;
}

void FreeBody::Activated() { physics().Join(*this); }

void FreeBody::Step() {
  velocity.y -= gravity * kStep;
  SceneObject& object = Object();
  object.SetPosition(object.Position() + Vec3(velocity * kStep));
  object.SetLocalRotation(object.LocalRotation() + spin * kStep);
}

}  // namespace engine
