#pragma once

#include <memory>
#include <source_location>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Steps.h"

namespace engine {

class Component;

// One running step sequence: its steps, what they wait for, and to whom they belong.
class Sequence : public Referable {
 public:
  Sequence(Steps steps, Component& owner, std::string_view name, std::source_location where);
  ~Sequence() override;

  const std::string& Name() const { return _name; }
  std::string Describe() const;

 private:
  friend class Sequences;
  friend class WaitAwaiter;
  friend class StepsAwaiter;
  friend struct Steps::promise_type;

  // Where a wait began, as the kind of wait counts: frames, physics steps or ends of frames.
  struct Since {
    long serial = 0;
    double due = 0;
  };

  void Resume();
  void End();
  void Await(std::coroutine_handle<> step, Wait wait);
  bool MayGoOn();  // false once it has passed too many waits in one frame

  Steps _steps;
  std::coroutine_handle<> _current;  // the innermost steps; none once all have ended
  Component* _owner;
  Keep _keepOwner;
  std::string _name;
  std::source_location _where;

  Wait _wait;
  Since _since;
  long _countedFrame = -1;
  int _waitsInFrame = 0;
  bool _running = false;
  bool _stopped = false;
};

// All running sequences, in the order in which they were started.
class Sequences {
 public:
  Sequences();
  ~Sequences();

  Running Start(Steps steps, Component& owner, std::string_view name, std::source_location where);
  void Stop(Sequence& sequence);
  void StopAll(const Component& owner);
  void Stop(const Component& owner, std::string_view name);

  void Run();  // those whose wait is over
  void RunPhysicsStep();
  void RunEndOfFrame();

  int Count() const;
  std::string Describe() const;

 private:
  friend class Sequence;

  using Since = Sequence::Since;
  enum class Moment { Frame, PhysicsStep, EndOfFrame };
  void Run(Moment moment);
  Since Mark(const Wait& wait);
  void NoteAwaited(const Wait& wait);
  bool IsOver(const Sequence& sequence, Moment moment) const;

  std::vector<std::unique_ptr<Sequence>> _all;
  int _depth = 0;  // of runs inside runs: the list is cleaned by the outermost one
  long _endOfFrames = 0;
  bool _physicsStepAwaited = false, _endOfFrameAwaited = false;  // most frames need no walk for them
};

}  // namespace engine
