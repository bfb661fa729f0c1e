#include "engine/motion/Tweens.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/motion/Tintable.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Objects.h"

namespace engine {
namespace {

using Kind = Tweens::Kind;
using Leg = Tweens::Leg;
using Values = Tweens::Values;

// Ends are met exactly, without what rounding loses.
float Mix(float from, float to, float share) { return share == 1 ? to : Lerp(from, to, share); }
Vec3 MixPlace(const Leg& leg, float share) {
  return {Mix(leg.from[0], leg.to[0], share), Mix(leg.from[1], leg.to[1], share),
          Mix(leg.from[2], leg.to[2], share)};
}

Values Of(Vec3 v) { return {v.x, v.y, v.z}; }
Values Of(Color c) { return {c.r, c.g, c.b, c.a}; }

// The component that answers the interface: the one that was given, or the first of the object.
template <class T>
void FindPart(Leg& leg, const Subject& subject) {
  if (auto* itself = dynamic_cast<T*>(subject.component.get())) {
    leg.part = Ref<T>(itself, subject.component.token());
  } else if (subject.object) {
    leg.part = subject.object->Get<T>();
  }
}

template <class T>
T* Part(const Leg& leg) {
  const auto* part = std::get_if<Ref<T>>(&leg.part);
  return part ? part->get() : nullptr;
}

void FindPart(Leg& leg, const Subject& subject) {
  switch (leg.kind) {
    case Kind::Fade:
    case Kind::Tint:
      return FindPart<Tintable>(leg, subject);
    case Kind::Fill:
      return FindPart<Fillable>(leg, subject);
    case Kind::MoveAnchored:
      return FindPart<Anchored>(leg, subject);
    default:
      return;
  }
}

void Capture(Leg& leg) {
  const SceneObject& object = *leg.object;
  leg.captured = true;
  switch (leg.kind) {
    case Kind::Move:
      leg.from = Of(object.Position());
      break;
    case Kind::MoveX:
      leg.from = {object.Position().x};
      break;
    case Kind::MoveY:
      leg.from = {object.Position().y};
      break;
    case Kind::MoveLocal:
    case Kind::JumpLocal:
      leg.from = Of(object.LocalPosition());
      break;
    case Kind::MoveLocalX:
      leg.from = {object.LocalPosition().x};
      break;
    case Kind::MoveLocalY:
      leg.from = {object.LocalPosition().y};
      break;
    case Kind::Path:
      leg.points.insert(leg.points.begin(), object.Position());
      break;
    case Kind::Scale:
      leg.from = Of(object.LocalScale());
      break;
    case Kind::Rotate:
      leg.from = {object.LocalRotation()};
      break;
    case Kind::Fade:
      if (const auto* tinted = Part<Tintable>(leg)) leg.from = {tinted->GetColor().a};
      break;
    case Kind::Tint:
      if (const auto* tinted = Part<Tintable>(leg)) leg.from = Of(tinted->GetColor());
      break;
    case Kind::Fill:
      if (const auto* filled = Part<Fillable>(leg)) leg.from = {filled->GetFill()};
      break;
    case Kind::MoveAnchored:
      if (const auto* element = Part<Anchored>(leg)) leg.from = Of(Vec3(element->GetAnchoredPosition()));
      break;
    case Kind::Value:
    case Kind::Pause:
    case Kind::Shake:
      break;
  }
}

Vec3 Arc(const Leg& leg, float share) {
  Vec3 place = MixPlace(leg, share);
  const float jumps = static_cast<float>(std::max(leg.shaking.count, 1));
  const float within = share >= 1 ? 0 : share * jumps - std::floor(share * jumps);
  place.y += leg.to[3] * 4 * within * (1 - within);
  return place;
}

Vec3 Way(const std::vector<Vec3>& points, float share) {
  if (share >= 1) return points.back();
  float length = 0;
  for (std::size_t i = 1; i < points.size(); ++i) length += Distance(points[i - 1], points[i]);
  float rest = std::max(share, 0.0f) * length;
  std::size_t i = 1;
  while (i + 1 < points.size() && rest > Distance(points[i - 1], points[i])) {
    rest -= Distance(points[i - 1], points[i]);
    ++i;
  }
  const Vec3 a = points[i - 1], b = points[i];
  const float leg = Distance(a, b);
  if (leg == 0) return b;
  const Vec3 before = i >= 2 ? points[i - 2] : a;
  const Vec3 after = i + 1 < points.size() ? points[i + 1] : b;
  const float t = rest / leg, t2 = t * t, t3 = t2 * t;
  return a * (2 * t3 - 3 * t2 + 1) + (b - before) * ((t3 - 2 * t2 + t) / 2) + b * (3 * t2 - 2 * t3) +
         (after - a) * ((t3 - t2) / 2);
}

// Swings to and fro along a direction that turns a little with each swing.
Vec2 Swing(const Leg& leg, float share) {
  if (share >= 1) return {};
  const float swings = share * static_cast<float>(leg.shaking.count);
  const float stray = std::sin(std::floor(swings) * 2.4f) * leg.shaking.randomness;
  const float angle = (45 + stray) * std::numbers::pi_v<float> / 180;
  const float way = std::sin(swings * 2 * std::numbers::pi_v<float>) * (leg.shaking.fades ? 1 - share : 1);
  const float both = std::numbers::sqrt2_v<float>;
  return {leg.to[0] * way * both * std::cos(angle), leg.to[1] * way * both * std::sin(angle)};
}

void Apply(Leg& leg, float share) {
  SceneObject& object = *leg.object;
  const float value = Mix(leg.from[0], leg.to[0], share);
  switch (leg.kind) {
    case Kind::Move:
      return object.SetPosition(MixPlace(leg, share));
    case Kind::MoveX: {
      const Vec3 place = object.Position();
      return object.SetPosition({value, place.y, place.z});
    }
    case Kind::MoveY: {
      const Vec3 place = object.Position();
      return object.SetPosition({place.x, value, place.z});
    }
    case Kind::MoveLocal:
      return object.SetLocalPosition(MixPlace(leg, share));
    case Kind::MoveLocalX:
      return object.SetLocalPosition({value, object.LocalPosition().y, object.LocalPosition().z});
    case Kind::MoveLocalY:
      return object.SetLocalPosition({object.LocalPosition().x, value, object.LocalPosition().z});
    case Kind::MoveAnchored:
      if (auto* element = Part<Anchored>(leg)) element->SetAnchoredPosition(MixPlace(leg, share).xy());
      return;
    case Kind::JumpLocal:
      return object.SetLocalPosition(Arc(leg, share));
    case Kind::Path:
      return object.SetPosition(Way(leg.points, share));
    case Kind::Scale:
      return object.SetLocalScale(MixPlace(leg, share));
    case Kind::Rotate:
      return object.SetLocalRotation(value);
    case Kind::Fade:
      if (auto* tinted = Part<Tintable>(leg)) tinted->SetColor(tinted->GetColor().WithAlpha(value));
      return;
    case Kind::Tint:
      if (auto* tinted = Part<Tintable>(leg)) {
        const Vec3 light = MixPlace(leg, share);
        tinted->SetColor({light.x, light.y, light.z, Mix(leg.from[3], leg.to[3], share)});
      }
      return;
    case Kind::Fill:
      if (auto* filled = Part<Fillable>(leg)) filled->SetFill(value);
      return;
    case Kind::Value:
      return leg.set(value);
    case Kind::Pause:
      return;
    case Kind::Shake:
      object.shake = Swing(leg, share);
      return;
  }
}

double TimeFor(const Leg& leg) { return leg.unscaled ? clock().Unscaled() : clock().Now(); }

}  // namespace

Tween Tweens::Start(Kind kind, const Subject& subject, Values to, double seconds) {
  if (_free.empty()) {
    _free.push_back(static_cast<std::uint32_t>(_legs.size()));
    _legs.push_back(std::make_unique<Leg>());
  }
  const std::uint32_t place = _free.back();
  _free.pop_back();
  _running.push_back(place);
  Leg& leg = *_legs[place];
  leg.serial = ++_lastSerial;
  leg.kind = kind;
  leg.ease = Ease::OutQuad;
  leg.stands = true;
  leg.startedIn = clock().Frame();
  leg.begin = clock().Now();
  leg.seconds = std::max(seconds, 0.0);
  leg.object = subject.object;
  leg.to = to;
  FindPart(leg, subject);
  return {place, leg.serial};
}

Leg* Tweens::Find(Tween tween) {
  if (tween._serial == 0 || tween._place >= _legs.size()) return nullptr;
  Leg& leg = *_legs[tween._place];
  return leg.stands && leg.serial == tween._serial ? &leg : nullptr;
}

void Tweens::Kill(Tween tween) {
  Leg* first = Find(tween);
  while (first && first->follows) first = Find(first->previous);
  if (first) End(*first, false);
}

void Tweens::KillAll(const SceneObject& object, bool below) {
  for (std::size_t i = 0, count = _running.size(); i < count; ++i) {
    Leg& leg = *_legs[_running[i]];
    const SceneObject* moved = leg.stands ? leg.object.get() : nullptr;
    while (below && moved && moved != &object) moved = moved->Parent();
    if (moved == &object) Kill({_running[i], leg.serial});
  }
}

void Tweens::Run() {
  const long frame = clock().Frame();
  const Standstill& still = objects().standstill;
  for (std::size_t i = 0, count = _running.size(); i < count; ++i) {
    Leg& leg = *_legs[_running[i]];
    if (leg.stands && !leg.follows && leg.startedIn < frame && !still.Holds(leg.object.get())) Advance(leg);
  }
  std::erase_if(_running, [this](std::uint32_t place) {
    if (_legs[place]->stands) return false;
    *_legs[place] = {};
    _free.push_back(place);
    return true;
  });
}

void Tweens::Advance(Leg& leg) {
  if (!leg.object || leg.object->IsLeaving()) return End(leg, false);
  const double passed = TimeFor(leg) - leg.begin - leg.delay;
  if (passed < -Clock::kTolerance) return;
  const bool arrived = passed >= leg.seconds - Clock::kTolerance;
  const float share = arrived ? 1 : static_cast<float>(std::max(passed, 0.0) / leg.seconds);
  try {
    if (!leg.captured) Capture(leg);
    Apply(leg, leg.curve.Empty() ? Eased(leg.ease, share) : leg.curve.At(share));
  } catch (...) {
    Log::Error("{}: tween: {}", leg.object ? leg.object->Name() : "(removed)", ErrorText());
    return End(leg, false);
  }
  if (arrived && leg.stands) End(leg, true);
}

void Tweens::End(Leg& leg, bool arrived) {
  if (!leg.stands) return;
  leg.stands = false;
  if (leg.kind == Kind::Shake && leg.object) leg.object->shake = {};
  if (arrived) Call(leg, leg.onDone, "tween's OnDone");
  Call(leg, leg.onEnded, "tween's OnEnded");
  Leg* next = Find(leg.next);
  if (!next) return;
  if (!arrived) return End(*next, false);
  const double late = TimeFor(leg) - (leg.begin + leg.delay + leg.seconds);
  next->unscaled = next->unscaled || leg.unscaled;
  next->begin = TimeFor(*next) - late;  // what is left over of this frame belongs to the next leg
  next->follows = false;
  Advance(*next);
}

void Tweens::Call(const Leg& leg, std::function<void()>& action, const char* name) {
  if (!action) return;
  const std::string who = leg.object ? leg.object->Name() : "(removed)";
  Guarded(who, name, std::exchange(action, nullptr));
}

}  // namespace engine
