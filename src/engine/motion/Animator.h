#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/motion/Clip.h"
#include "engine/scene/Component.h"

namespace engine {

class Anchored;
class Animator;
class Tintable;

// A clip that was started. Inside steps it can be waited for: `co_await animator->Play("Open");`
class Playing {
 public:
  Playing() = default;
  explicit operator bool() const;  // the clip still plays
  operator Wait() const;           // NOLINT: for co_await

 private:
  friend class Animator;
  Playing(Ref<Animator> animator, unsigned run) : _animator(std::move(animator)), _run(run) {}

  Ref<Animator> _animator;
  unsigned _run = 0;
};

// Plays the clips of a template's table, by name or as the states of a small machine. The last clip stays
// the current state after its end.
//
//   object.Add<Animator>().Use(clips, "Idle");
//   animator->Play("Close", [...] { ... });
//   animator->SetTrigger("Eat");
class Animator : public Component, private Posing {
 public:
  // `automatic` plays each time the object is shown.
  Animator& Use(ClipTable clips, std::string automatic = {});
  // Changes the clips of this animator alone, even if it shares their table, and begins anew.
  void Adapt(const std::function<void(Clip&)>& change) { Use(_clips.Changed(change), _automatic); }

  // Plays a clip from its beginning; without a name the automatic clip, or the first one. A clip that isn't
  // in the table has no length: `onEnd` is called in this frame, and the clip that was playing goes on.
  Playing Play(std::string_view clip = {}, std::function<void()> onEnd = {});
  Playing Loop(std::string_view clip);
  void Then(std::string_view clip, bool loop = false);  // plays when the current clip has ended
  void Stop();                                          // the picture goes back to rest
  const std::vector<Clip>& Clips() const { return _clips.Clips(); }
  bool Has(std::string_view clip) const { return _clips.Find(clip) != nullptr; }
  bool IsPlaying(std::string_view clip = {}) const;  // without a name: any
  double Length(std::string_view clip = {}) const;   // without a name: of the current or automatic one

  const std::string& State() const { return _state; }
  float Progress() const;  // of the current state, from 0 to 1
  void SetTrigger(std::string_view name);
  void ResetTrigger(std::string_view name);
  void SetBool(std::string_view name, bool value) { SetFloat(name, value ? 1 : 0); }
  void SetInt(std::string_view name, int value) { SetFloat(name, static_cast<float>(value)); }
  void SetFloat(std::string_view name, float value);
  int GetInt(std::string_view name) const { return static_cast<int>(GetFloat(name)); }
  float GetFloat(std::string_view name) const;

  float Speed() const { return _speed; }
  void SetSpeed(float speed);
  void SetUnscaled(bool on);  // goes on while the game is stopped: for the curtain of the scenes

  std::function<void(const std::string& state)> onEnter, onLeave;

 protected:
  void Activated() override;
  void Deactivated() override;
  void Destroyed() override;

 private:
  friend class Animations;
  friend class Playing;

  struct Value {
    std::string name;
    float value = 0;
    bool trigger = false;
  };
  struct Follower {
    std::string clip;
    bool loop;
  };
  struct Target {
    Ref<SceneObject> object;
    Ref<Tintable> tinted;
    Ref<Anchored> element;
  };

  void Step();  // once a frame while a clip plays
  void Begin(const Clip& clip, bool loop, double late, std::function<void()> onEnd = {});
  void Go();
  void Break();  // the clip was replaced, or the object hidden
  void Finish(double late);
  void GoOn(const Clip& ended, double late);
  bool Decide(bool ended);
  bool Holds(const Transition& transition, bool ended);
  Value& Find(std::string_view name);
  void FindTargets();
  void MoveTargets(double time);
  double Now() const;
  double Time() const;
  void PoseFor(Pose& pose) const override;

  ClipTable _clips;
  std::string _automatic;
  std::string _state;
  const Clip* _clip = nullptr;
  unsigned _run = 0;  // counts what was begun or broken off
  bool _playing = false;
  bool _looped = false;
  bool _turned = false;  // the clip has reached its end once
  bool _listed = false;  // stands in the list of those that play
  bool _off = false;     // switched off, while its object is shown
  bool _paused = false;  // under way when it was switched off
  bool _waits = false;   // begins when it is shown
  bool _unscaled = false;
  float _speed = 1;
  double _time = 0;  // in the clip, at the moment `_since`
  double _since = 0;
  double _due = 0;  // when something happens next, in the clip's time
  std::size_t _nextEvent = 0;
  std::function<void()> _onEnd;
  std::vector<Follower> _followers;
  std::vector<Value> _values;
  std::vector<Target> _targets;
};

// Waits until the clip that the animator plays has ended; no wait if it plays nothing or is missing.
Wait ClipEnd(const Look<Animator>& animator);
// Waits as long as the clip lasts, whether it plays or not; no wait if the animator has no such clip.
Wait ClipLength(const Look<Animator>& animator, std::string_view clip);

}  // namespace engine
