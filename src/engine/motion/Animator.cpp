#include "engine/motion/Animator.h"

#include <algorithm>
#include <cmath>

#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/motion/Animations.h"
#include "engine/motion/Tintable.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Objects.h"
#include "engine/scene/Scenes.h"

namespace engine {
namespace {

constexpr double kEarly = 0.05;  // effects are replaced and hidden a little before their end

void Run(const Ref<SceneObject>& object, const ClipAction& action) {
  if (action && object) Guarded(object->Name(), "clip", [&] { action(*object); });
}

bool IsNothing(const Animator& animator) { return &animator.Object() == &detail::Limbo(); }

}  // namespace

// --- clips ---

Animator& Animator::Use(ClipTable clips, std::string automatic) {
  Stop();
  _clip = nullptr;
  _clips = std::move(clips);
  _automatic = std::move(automatic);
  if (IsActive() && !_automatic.empty()) Play(_automatic);
  return *this;
}

Playing Animator::Play(std::string_view name, std::function<void()> onEnd) {
  if (name.empty()) name = _automatic;
  const Clip* clip = name.empty() ? _clips.First() : _clips.Find(name);
  if (onEnd && (!clip || !Object().ActiveInScene())) animations().CallSoon(std::exchange(onEnd, nullptr));
  if (!clip) {
    if (!IsNothing(*this)) animations().Miss(Object(), name);
    return {};
  }
  _followers.clear();
  Begin(*clip, clip->loop, 0, std::move(onEnd));
  return {this, _run};
}

Playing Animator::Loop(std::string_view clip) {
  const Playing playing = Play(clip);
  if (playing._animator) _looped = true;
  return playing;
}

void Animator::Then(std::string_view clip, bool loop) {
  if (IsPlaying()) {
    _followers.push_back({std::string(clip), loop});
  } else {
    loop ? Loop(clip) : Play(clip);
  }
}

void Animator::Stop() {
  Break();
  _waits = false;
  _paused = false;
  _followers.clear();
  if (Object().posing == this) Object().posing = nullptr;
}

bool Animator::IsPlaying(std::string_view clip) const {
  if (!clip.empty() && clip != _state) return false;
  return _playing && (_looped || Time() < _clip->length - Clock::kTolerance);
}

double Animator::Length(std::string_view name) const {
  const Clip* clip = name.empty() ? _clip : _clips.Find(name);
  if (name.empty() && !clip) clip = _automatic.empty() ? _clips.First() : _clips.Find(_automatic);
  return clip ? clip->length : 0;
}

float Animator::Progress() const {
  if (!_clip || _clip->length <= 0) return _clip ? 1 : 0;
  const double missed = _playing ? objects().standstill.MissedBy(Object()) * _speed : 0;
  return static_cast<float>(std::min((Time() - missed) / _clip->length, 1.0));
}

void Animator::SetSpeed(float speed) {
  _time = Time();
  _since = Now();
  _speed = std::max(speed, 0.0f);
}

void Animator::SetUnscaled(bool on) {
  _time = Time();
  _unscaled = on;
  _since = Now();
}

double Animator::Now() const { return _unscaled ? clock().Unscaled() : clock().Now(); }

double Animator::Time() const { return _playing ? _time + (Now() - _since) * _speed : _time; }

// --- the life of a clip ---

void Animator::Begin(const Clip& clip, bool loop, double late, std::function<void()> onEnd) {
  Break();
  _onEnd = std::move(onEnd);
  const std::string left = std::exchange(_state, clip.name);
  _clip = &clip;
  _looped = loop;
  _turned = false;
  _time = late;
  _waits = true;
  if (IsActive()) Go();
  if (onLeave && !left.empty()) Guarded(Object().Name(), "onLeave", [&] { onLeave(left); });
  if (onEnter) Guarded(Object().Name(), "onEnter", [&] { onEnter(clip.name); });
}

void Animator::Go() {
  _waits = false;
  _paused = false;
  _playing = true;
  _since = Now();
  _nextEvent = 0;
  _due = 0;
  Object().posing = this;
  FindTargets();
  animations().Join(*this);
}

void Animator::Activated() {
  const bool wasOff = std::exchange(_off, false);
  if (_waits) {
    Go();
  } else if (std::exchange(_paused, false)) {
    _playing = true;
    _since = Now();
    animations().Join(*this);
  } else if (!wasOff && !_automatic.empty()) {
    Play(_automatic);
  }
}

void Animator::Deactivated() {
  if (!Object().ActiveInScene() || IsLeaving()) return Stop();
  _off = true;  // only switched off: the picture stands still
  _time = Time();
  _paused = std::exchange(_playing, false);
}

void Animator::Destroyed() {
  if (Object().posing == this) Object().posing = nullptr;
}

void Animator::Break() {
  ++_run;
  if (!_playing) return;
  const bool nearlyOver = !_looped && Time() >= _clip->length - kEarly - Clock::kTolerance;
  std::function<void()> onEnd = std::exchange(_onEnd, nullptr);
  _playing = false;
  if (!nearlyOver || scenes().Unloading() || world().Quitting()) return;
  MoveTargets(_clip->length);
  animations().CallSoon([object = Ref(Object()), clips = _clips, clip = _clip, next = _nextEvent,
                         name = Object().Name(), onEnd = std::move(onEnd)] {
    for (std::size_t i = next; i < clip->events.size(); ++i) Run(object, clip->events[i].action);
    Run(object, clip->call);
    if (onEnd) Guarded(name, "end of a clip", onEnd);
  });
}

void Animator::Step() {
  if (IsLeaving()) return Break();
  const double time = Time();
  if (time < _due - Clock::kTolerance) return;
  const ClipTable clips = _clips;  // an action may give the animator another table
  const Clip& clip = *_clip;
  const unsigned run = _run;
  MoveTargets(std::min(time, clip.length));
  while (_nextEvent < clip.events.size() && clip.events[_nextEvent].at <= time + Clock::kTolerance) {
    Run(Object(), clip.events[_nextEvent++].action);
    if (_run != run || !_playing) return;
  }
  if (time >= clip.length - Clock::kTolerance) return Finish(std::max(time - clip.length, 0.0));
  _due = _nextEvent < clip.events.size() ? std::min(clip.events[_nextEvent].at, clip.length) : clip.length;
  if (!clip.tracks.empty()) _due = 0;
}

void Animator::Finish(double late) {
  const Clip& clip = *_clip;
  const unsigned run = _run;
  const bool goesRound = _looped && _followers.empty();
  _turned = true;
  _playing = goesRound;
  _time = clip.length;
  if (goesRound) {
    _time = clip.length > 0 ? std::fmod(late, clip.length) : 0;
    _since = Now();
    _nextEvent = 0;
    _due = 0;
  }
  Run(Object(), clip.call);
  if (_onEnd)
    Guarded(IsLeaving() ? _state : Object().Name(), "end of a clip", std::exchange(_onEnd, nullptr));
  if (goesRound || _run != run || IsLeaving()) return;  // it plays something else by now
  if (clip.end == AtEnd::Hide) return Object().SetActive(false);
  if (clip.end == AtEnd::Destroy) return Object().Destroy();
  GoOn(clip, late);
}

void Animator::GoOn(const Clip& ended, double late) {
  if (!_followers.empty()) {
    const Follower next = _followers.front();
    _followers.erase(_followers.begin());
    const Clip* clip = _clips.Find(next.clip);
    if (!clip) return animations().Miss(Object(), next.clip);
    Begin(*clip, next.loop || clip->loop, late);
  } else if (!Decide(true) && !ended.next.empty()) {
    if (const Clip* clip = _clips.Find(ended.next)) Begin(*clip, clip->loop, late);
  }
}

// --- states ---

void Animator::SetTrigger(std::string_view name) {
  if (std::ranges::find(_clips.Transitions(), name, &Transition::on) == _clips.Transitions().end()) {
    Play(name);
    return;
  }
  Value& trigger = Find(name);
  trigger.value = 1;
  trigger.trigger = true;
  Decide(false);
}

void Animator::ResetTrigger(std::string_view name) { Find(name).value = 0; }

void Animator::SetFloat(std::string_view name, float value) {
  Find(name).value = value;
  Decide(false);
}

float Animator::GetFloat(std::string_view name) const {
  const auto found = std::ranges::find(_values, name, &Value::name);
  return found == _values.end() ? 0 : found->value;
}

Animator::Value& Animator::Find(std::string_view name) {
  const auto found = std::ranges::find(_values, name, &Value::name);
  return found == _values.end() ? _values.emplace_back(Value{std::string(name)}) : *found;
}

bool Animator::Decide(bool ended) {
  for (const Transition& transition : _clips.Transitions()) {
    if (!Holds(transition, ended)) continue;
    Value& value = Find(transition.on);
    if (value.trigger) value.value = 0;
    Play(transition.to);
    return true;
  }
  return false;
}

bool Animator::Holds(const Transition& way, bool ended) {
  if (!way.from.empty() && way.from != _state) return false;
  if (way.afterEnd && !ended && IsPlaying()) return false;
  const Value& value = Find(way.on);
  if (!value.trigger && way.to == _state) return false;
  if (way.equals) return value.value == *way.equals;
  if (way.above) return value.value > *way.above;
  if (way.below) return value.value < *way.below;
  return value.value != 0;
}

// --- pictures ---

void Animator::FindTargets() {
  _targets.clear();
  for (const Track& track : _clip->tracks) {
    Target target{.object = track.child.empty() ? Ref<SceneObject>(Object()) : Object().Child(track.child)};
    if (target.object && track.of == Track::Of::Place) target.element = target.object->Get<Anchored>();
    if (target.object && (track.of == Track::Of::Alpha || track.of == Track::Of::Tint)) {
      target.tinted = target.object->Get<Tintable>();
    }
    _targets.push_back(std::move(target));
  }
}

void Animator::MoveTargets(double time) {
  for (std::size_t i = 0; i < _targets.size(); ++i) {
    const Track& track = _clip->tracks[i];
    const Target& target = _targets[i];
    if (!target.object) continue;
    const Track::Values now = track.At(time);
    switch (track.of) {
      case Track::Of::Place:
        if (target.element) {
          target.element->SetAnchoredPosition({now[0], now[1]});
        } else {
          target.object->SetLocalPosition({now[0], now[1], now[2]});
        }
        break;
      case Track::Of::Scale:
        target.object->SetLocalScale(now[0]);
        break;
      case Track::Of::Turn:
        target.object->SetLocalRotation(now[0]);
        break;
      case Track::Of::Alpha:
        if (target.tinted) target.tinted->SetColor(target.tinted->GetColor().WithAlpha(now[0]));
        break;
      case Track::Of::Tint:
        if (target.tinted) target.tinted->SetColor({now[0], now[1], now[2], now[3]});
        break;
    }
  }
}

void Animator::PoseFor(Pose& pose) const {
  if (!_clip) return;
  for (const Motion& motion : _clip->motion) motion.shape(pose, Progress(), motion.amount);
}

// --- waiting ---

Playing::operator bool() const {
  const Animator* animator = _animator.get();
  if (!animator || animator->_run != _run || animator->IsLeaving()) return false;
  if (animator->_waits) return animator->Enabled() && animator->Object().ActiveInScene();
  return !animator->_turned && animator->_playing &&
         animator->Time() < animator->_clip->length - Clock::kTolerance;
}

Playing::operator Wait() const {
  return While([playing = *this] { return static_cast<bool>(playing); });
}

Wait ClipEnd(const Look<Animator>& animator) {
  return While([animator = Ref<Animator>(animator)] { return animator && animator->IsPlaying(); });
}

Wait ClipLength(const Look<Animator>& animator, std::string_view clip) {
  const double length = animator->Length(clip);
  return length > 0 ? Seconds(length) : Until([] { return true; });
}

}  // namespace engine
