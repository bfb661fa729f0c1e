/*
 * Runs coroutines as sequences that belong to components, and resumes each once its wait is over.
 * Start runs new steps at once up to their first wait; there the awaiters store the innermost step
 * and its wait in the sequence and give control back to Resume. The passes for frames, physics
 * steps and ends of frames then compare each stored wait with the clock. An ended sequence is only
 * retired, and leaves the list when the outermost pass is done, so indexes stay good while steps
 * start and stop others.
 */
#include "engine/scene/Sequences.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Component.h"
#include "engine/scene/Objects.h"

namespace engine {
namespace {

constexpr int kMostWaitsInFrame = 1000;

}  // namespace

// --- waits ---

Wait NextFrame() { return {}; }
Wait Seconds(double seconds) {
  return {.what = Wait::For::Seconds, .seconds = seconds, .condition = {}, .sequence = {}};
}
Wait UnscaledSeconds(double seconds) {
  return {.what = Wait::For::UnscaledSeconds, .seconds = seconds, .condition = {}, .sequence = {}};
}
Wait NextPhysicsStep() { return {.what = Wait::For::PhysicsStep, .condition = {}, .sequence = {}}; }
Wait EndOfFrame() { return {.what = Wait::For::EndOfFrame, .condition = {}, .sequence = {}}; }
Wait Until(std::function<bool()> condition) {
  return {.what = Wait::For::Condition, .condition = std::move(condition), .sequence = {}};
}
Wait While(std::function<bool()> condition) {
  return Until([condition = std::move(condition)] { return !condition(); });
}

// --- the coroutine's side ---

Keep::Keep(Component& component) : _component(&component) { ++component._keeps; }

// While the component still has its object, the last Keep only counts down. Once the object is
// gone, the last one hands the component over to be buried.
Keep::~Keep() {
  if (_component && --_component->_keeps == 0 && !_component->_object) objects().Bury(_component);
}

bool WaitAwaiter::await_suspend(Steps::Handle step) {
  Sequence& sequence = *step.promise().sequence;
  // A stopped sequence skips the test and suspends, so that Resume gets control back and can end
  // it. A condition that throws here throws inside the steps, at their co_await.
  const bool over = !sequence._stopped && ((_wait.what == Wait::For::Condition && _wait.condition()) ||
                                           (_wait.what == Wait::For::Sequence && !_wait.sequence));
  if (over && sequence.MayGoOn()) return false;
  // A wait that is over but came past the limit becomes a plain wait for the next frame, and its
  // condition isn't tested again.
  sequence.Await(step, over ? Wait{} : std::move(_wait));
  return true;
}

std::coroutine_handle<> StepsAwaiter::await_suspend(Steps::Handle parent) noexcept {
  Sequence& sequence = *parent.promise().sequence;
  _child.promise().sequence = &sequence;
  _child.promise().parent = parent;
  // Starting a child counts like a wait, so a loop over steps that end at once can't hold the
  // frame forever. Past the limit the child is stored unstarted and begins in the next frame.
  if (sequence.MayGoOn()) return _child;
  sequence.Await(_child, {});
  return std::noop_coroutine();
}

// Control goes straight back to the steps that waited for these. The outermost steps have no
// parent; they clear _current, by which Resume knows that all have ended.
std::coroutine_handle<> Steps::promise_type::FinalAwaiter::await_suspend(Handle ended) noexcept {
  if (ended.promise().parent) return ended.promise().parent;
  ended.promise().sequence->_current = nullptr;
  return std::noop_coroutine();
}

void Steps::promise_type::unhandled_exception() { Log::Error("{}: {}", sequence->Describe(), ErrorText()); }

// --- one sequence ---

Sequence::Sequence(Steps steps, Component& owner, std::string_view name, std::source_location where)
    : _steps(std::move(steps)),
      _current(_steps._handle),
      _owner(&owner),
      _keepOwner(owner),
      _name(name),
      _where(where) {
  // The steps find their sequence through this pointer, so a Sequence must stay at its address;
  // the list holds it by unique_ptr for that.
  _steps._handle.promise().sequence = this;
  ++owner._sequences;
}

Sequence::~Sequence() { End(); }

void Sequence::Resume() {
  _running = true;
  _current.resume();
  _running = false;
  // Only here are the steps suspended again: a coroutine must not be destroyed while it runs, so a
  // stop from inside waits for this line.
  if (_stopped || !_current) End();
}

void Sequence::End() {
  if (!Stands()) return;
  // Retired before the steps are destroyed: a guard in them that stops this sequence again finds
  // it ended, and End returns at its first line.
  Retire();
  --_owner->_sequences;
  const Steps ending = std::move(_steps);  // guards in the steps let go here
}

bool Sequence::MayGoOn() {
  const long frame = clock().Frame();
  if (frame != _countedFrame) {
    _countedFrame = frame;
    _waitsInFrame = 0;
  }
  // Counts only what would go on without suspending. The first 1000 in a frame pass; the next one
  // is logged and gives false.
  if (++_waitsInFrame <= kMostWaitsInFrame) return true;
  Log::Error("{}: {} waits in one frame; it goes on in the next", Describe(), kMostWaitsInFrame);
  _waitsInFrame = 0;
  return false;
}

void Sequence::Await(std::coroutine_handle<> step, Wait wait) {
  // Resume enters here next time, however deep the step lies; its parents get their turn as the
  // inner steps end.
  _current = step;
  _wait = std::move(wait);
  _since = sequences().Mark(_wait);
}

std::string Sequence::Describe() const {
  // Indexed by Wait::For, so the order must be that of its values.
  static constexpr const char* kWaits[] = {"the next frame",  "seconds",         "unscaled seconds",
                                           "a physics step",  "the frame's end", "a condition",
                                           "another sequence"};
  const SceneObject* object = _owner->_object;
  return fmt::format("{}: steps {}{}from {}:{}, waiting for {}", object ? object->Name() : "(removed)", _name,
                     _name.empty() ? "" : " ", _where.file_name(), _where.line(),
                     kWaits[static_cast<int>(_wait.what)]);
}

// --- all sequences ---

Sequences::Sequences() = default;
Sequences::~Sequences() = default;

Running Sequences::Start(Steps steps, Component& owner, std::string_view name, std::source_location where) {
  if (!owner._object || !owner._object->ActiveInScene()) return nullptr;
  _all.push_back(std::make_unique<Sequence>(std::move(steps), owner, name, where));
  Running running = _all.back().get();
  // Counts as a pass, so a Run from within these steps doesn't clean the list under them.
  ++_depth;
  running->Resume();
  --_depth;
  return running;
}

void Sequences::Stop(Sequence& sequence) {
  sequence._stopped = true;
  if (!sequence._running) sequence.End();  // else it runs on to its next wait
}

void Sequences::StopAll(const Component& owner) {
  // The count is taken first: guards let go by a stop may start new sequences, and those are left
  // alone. The owner's own count ends the walk early.
  for (std::size_t i = 0, count = _all.size(); i < count && owner._sequences > 0; ++i) {
    if (_all[i]->_owner == &owner && _all[i]->Stands()) Stop(*_all[i]);
  }
}

void Sequences::Stop(const Component& owner, std::string_view name) {
  for (std::size_t i = 0, count = _all.size(); i < count && owner._sequences > 0; ++i) {
    if (_all[i]->_owner == &owner && _all[i]->Stands() && _all[i]->_name == name) Stop(*_all[i]);
  }
}

void Sequences::NoteAwaited(const Wait& wait) {
  _physicsStepAwaited |= wait.what == Wait::For::PhysicsStep;
  _endOfFrameAwaited |= wait.what == Wait::For::EndOfFrame;
}

Sequences::Since Sequences::Mark(const Wait& wait) {
  NoteAwaited(wait);
  const Clock& now = clock();
  switch (wait.what) {
    case Wait::For::PhysicsStep:
      return {.serial = now.PhysicsStep()};
    case Wait::For::EndOfFrame:
      return {.serial = _endOfFrames};
    case Wait::For::Seconds:
      // With the clock at 2.0, Seconds(0.5) is due at 2.5 less the tolerance, so a clock that
      // falls short by no more than that still ends the wait.
      return {.serial = now.Frame(), .due = now.Now() + wait.seconds - Clock::kTolerance};
    case Wait::For::UnscaledSeconds:
      return {.serial = now.Frame(), .due = now.Unscaled() + wait.seconds - Clock::kTolerance};
    default:
      return {.serial = now.Frame()};
  }
}

bool Sequences::IsOver(const Sequence& sequence, Moment moment) const {
  const Wait& wait = sequence._wait;
  const Clock& now = clock();
  switch (wait.what) {
    case Wait::For::PhysicsStep:
      return moment == Moment::PhysicsStep && now.PhysicsStep() > sequence._since.serial;
    case Wait::For::EndOfFrame:
      return moment == Moment::EndOfFrame && _endOfFrames > sequence._since.serial;
    default:
      break;
  }
  // What was begun in a frame first advances in the next one.
  if (moment != Moment::Frame || now.Frame() <= sequence._since.serial) return false;
  switch (wait.what) {
    case Wait::For::Seconds:
      return now.Now() >= sequence._since.due;
    case Wait::For::UnscaledSeconds:
      return now.Unscaled() >= sequence._since.due;
    case Wait::For::Condition:
      return wait.condition();
    case Wait::For::Sequence:
      return !wait.sequence;
    default:
      return true;
  }
}

void Sequences::Run() { Run(Moment::Frame); }

void Sequences::RunPhysicsStep() {
  // The flag is cleared before the pass, so waits begun during it can set it again. Whoever is
  // still waiting must be noted anew, or the next step would pass it by.
  if (std::exchange(_physicsStepAwaited, false)) Run(Moment::PhysicsStep);
}

void Sequences::RunEndOfFrame() {
  // Raised before the pass: going from 4 to 5 ends the waits marked 4, while one begun during the
  // pass is marked 5 and lasts until the next frame's end.
  ++_endOfFrames;
  if (std::exchange(_endOfFrameAwaited, false)) Run(Moment::EndOfFrame);
}

void Sequences::Run(Moment moment) {
  ++_depth;
  const double now = clock().Now();
  const Standstill& still = objects().standstill;
  // Sequences started during the pass lie beyond the count; Start has already run them to their
  // first wait.
  for (std::size_t i = 0, count = _all.size(); i < count; ++i) {
    Sequence& sequence = *_all[i];
    if (!sequence.Stands() || sequence._running) continue;
    if (still.Holds(sequence._owner->_object)) {
      // Its wait stays as it is, but the flag for this pass was cleared and has to be set again.
      NoteAwaited(sequence._wait);
      continue;
    }
    if (sequence._wait.what == Wait::For::Seconds && now < sequence._since.due) continue;  // as most do
    try {
      if (!IsOver(sequence, moment)) {
        NoteAwaited(sequence._wait);
        continue;
      }
    } catch (...) {
      // A condition that throws here stops the whole sequence, unlike an exception inside the
      // steps, which ends only those that threw.
      Log::Error("{}: {}", sequence.Describe(), ErrorText());
      Stop(sequence);
      continue;
    }
    sequence.Resume();
  }
  // An inner pass must not erase, because the outer ones still walk the list by index.
  if (--_depth == 0) std::erase_if(_all, [](const auto& sequence) { return !sequence->Stands(); });
}

int Sequences::Count() const {
  return static_cast<int>(
      std::ranges::count_if(_all, [](const auto& sequence) { return sequence->Stands(); }));
}

std::string Sequences::Describe() const {
  std::string text;
  for (const auto& sequence : _all) {
    if (sequence->Stands()) text += sequence->Describe() + "\n";
  }
  return text;
}

}  // namespace engine
