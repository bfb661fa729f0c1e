#include "engine/motion/Tween.h"

#include "engine/World.h"
#include "engine/motion/Tweens.h"
#include "engine/scene/Clock.h"

namespace engine {
namespace {

using Kind = Tweens::Kind;

Tween Start(Kind kind, const Subject& subject, Tweens::Values to, double seconds) {
  return tweens().Start(kind, subject, to, seconds);
}

std::function<void()> WhileStands(Component* owner, std::function<void()> action) {
  return [owner = Ref<Component>(owner), action = std::move(action)] {
    if (owner) action();
  };
}

}  // namespace

Tween Tween::Move(const Subject& subject, Vec3 to, double seconds) {
  return Start(Kind::Move, subject, {to.x, to.y, to.z}, seconds);
}
Tween Tween::MoveX(const Subject& subject, float to, double seconds) {
  return Start(Kind::MoveX, subject, {to}, seconds);
}
Tween Tween::MoveY(const Subject& subject, float to, double seconds) {
  return Start(Kind::MoveY, subject, {to}, seconds);
}
Tween Tween::MoveLocal(const Subject& subject, Vec3 to, double seconds) {
  return Start(Kind::MoveLocal, subject, {to.x, to.y, to.z}, seconds);
}
Tween Tween::MoveLocalX(const Subject& subject, float to, double seconds) {
  return Start(Kind::MoveLocalX, subject, {to}, seconds);
}
Tween Tween::MoveLocalY(const Subject& subject, float to, double seconds) {
  return Start(Kind::MoveLocalY, subject, {to}, seconds);
}
Tween Tween::MoveAnchored(const Subject& element, Vec2 to, double seconds) {
  return Start(Kind::MoveAnchored, element, {to.x, to.y}, seconds);
}

Tween Tween::JumpLocal(const Subject& subject, Vec3 to, float height, double seconds, int jumps) {
  const Tween jump = Start(Kind::JumpLocal, subject, {to.x, to.y, to.z, height}, seconds);
  tweens().Find(jump)->shaking.count = jumps;
  return jump;
}

Tween Tween::Path(const Subject& subject, std::vector<Vec3> points, double seconds) {
  const Tween way = Start(Kind::Path, subject, {}, seconds);
  tweens().Find(way)->points = std::move(points);
  return way;
}

Tween Tween::Scale(const Subject& subject, Vec3 to, double seconds) {
  return Start(Kind::Scale, subject, {to.x, to.y, to.z}, seconds);
}
Tween Tween::Scale(const Subject& subject, float to, double seconds) {
  return Scale(subject, Vec3(to, to, to), seconds);
}
Tween Tween::Rotate(const Subject& subject, float degrees, double seconds) {
  return Start(Kind::Rotate, subject, {degrees}, seconds);
}
Tween Tween::Fade(const Subject& subject, float alpha, double seconds) {
  return Start(Kind::Fade, subject, {alpha}, seconds);
}
Tween Tween::Tint(const Subject& subject, Color to, double seconds) {
  return Start(Kind::Tint, subject, {to.r, to.g, to.b, to.a}, seconds);
}
Tween Tween::Fill(const Subject& subject, float share, double seconds) {
  return Start(Kind::Fill, subject, {share}, seconds);
}

Tween Tween::Value(const Subject& owner, float from, float to, double seconds,
                   std::function<void(float)> set) {
  const Tween value = Start(Kind::Value, owner, {to}, seconds);
  Tweens::Leg& leg = *tweens().Find(value);
  leg.from = {from};
  leg.set = std::move(set);
  return value;
}

Tween Tween::Pause(const Subject& subject, double seconds) {
  return Start(Kind::Pause, subject, {}, seconds);
}

Tween Tween::Shake(const Subject& subject, Vec2 strength, double seconds, Shaking how) {
  const Tween shake = Start(Kind::Shake, subject, {strength.x, strength.y}, seconds);
  tweens().Find(shake)->shaking = how;
  return shake.IsRunning() ? Tween(shake).Ease(engine::Ease::Linear) : shake;
}

Tween& Tween::Ease(engine::Ease ease) {
  if (Tweens::Leg* leg = tweens().Find(*this)) leg->ease = ease;
  return *this;
}
Tween& Tween::Ease(Curve curve) {
  if (Tweens::Leg* leg = tweens().Find(*this)) leg->curve = std::move(curve);
  return *this;
}
Tween& Tween::Delay(double seconds) {
  if (Tweens::Leg* leg = tweens().Find(*this)) leg->delay = seconds;
  return *this;
}
Tween& Tween::Unscaled() {
  if (Tweens::Leg* leg = tweens().Find(*this); leg && !leg->unscaled) {
    leg->unscaled = true;
    leg->begin = clock().Unscaled();
  }
  return *this;
}

Tween& Tween::OnDone(std::function<void()> action) {
  if (Tweens::Leg* leg = tweens().Find(*this)) leg->onDone = std::move(action);
  return *this;
}
Tween& Tween::OnDone(Component* owner, std::function<void()> action) {
  return OnDone(WhileStands(owner, std::move(action)));
}
Tween& Tween::OnEnded(std::function<void()> action) {
  if (Tweens::Leg* leg = tweens().Find(*this)) leg->onEnded = std::move(action);
  return *this;
}
Tween& Tween::OnEnded(Component* owner, std::function<void()> action) {
  return OnEnded(WhileStands(owner, std::move(action)));
}

Tween Tween::Then(Tween next) {
  Tweens::Leg* leg = tweens().Find(*this);
  Tweens::Leg* following = tweens().Find(next);
  if (!leg || !following) return next;  // nothing to wait for
  leg->next = next;
  following->previous = *this;
  following->follows = true;
  return next;
}

void Tween::Kill() { tweens().Kill(*this); }
void Tween::KillAll(const Subject& subject) {
  if (subject.object) tweens().KillAll(*subject.object, false);
}
void Tween::KillBelow(const Subject& subject) {
  if (subject.object) tweens().KillAll(*subject.object, true);
}
bool Tween::IsRunning() const { return tweens().Find(*this) != nullptr; }

Tween::operator Wait() const {
  return Until([tween = *this] { return !tween.IsRunning(); });
}

}  // namespace engine
