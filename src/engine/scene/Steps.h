#pragma once

#include <concepts>
#include <coroutine>
#include <exception>
#include <functional>
#include <type_traits>
#include <utility>

#include "engine/scene/Ref.h"

namespace engine {

class Component;
class Sequence;
template <class T>
class Answer;
template <class T>
class AnswerAwaiter;

// One running sequence. It reads as none once the sequence has ended.
using Running = Ref<Sequence>;

// What a step can wait for: use the functions below.
struct Wait {
  enum class For { Frame, Seconds, UnscaledSeconds, PhysicsStep, EndOfFrame, Condition, Sequence };
  For what = For::Frame;
  double seconds = 0;
  std::function<bool()> condition;
  Running sequence;
};

Wait NextFrame();
Wait Seconds(double seconds);          // game time; 0 is one frame
Wait UnscaledSeconds(double seconds);  // goes on while the game is stopped
Wait NextPhysicsStep();
Wait EndOfFrame();
Wait Until(std::function<bool()> condition);  // tested at once, then every frame
Wait While(std::function<bool()> condition);

// Keeps the memory of a component whose member function is still under way.
class Keep {
 public:
  Keep() = default;
  explicit Keep(Component& component);
  Keep(const Keep&) = delete;
  Keep& operator=(const Keep&) = delete;
  ~Keep();

 private:
  Component* _component = nullptr;
};

// Something that takes time, written as a coroutine. `owner->Start(Eat(jewel))` starts it,
// `co_await Eat(jewel)` waits for it inside another one. Parameters are values, never references,
// and a lambda that captures must not be a coroutine: its captures die before the steps do.
class [[nodiscard]] Steps {
 public:
  struct promise_type;
  using Handle = std::coroutine_handle<promise_type>;

  Steps(Steps&& other) noexcept : _handle(std::exchange(other._handle, nullptr)) {}
  Steps& operator=(Steps&& other) noexcept {
    std::swap(_handle, other._handle);
    return *this;
  }
  ~Steps() {
    if (_handle) _handle.destroy();
  }

 private:
  friend class Sequence;
  explicit Steps(Handle handle) : _handle(handle) {}

  Handle _handle;
};

class WaitAwaiter {
 public:
  explicit WaitAwaiter(Wait wait) : _wait(std::move(wait)) {}
  bool await_ready() const noexcept { return false; }
  bool await_suspend(Steps::Handle step);  // false: go on at once
  void await_resume() const noexcept {}

 private:
  Wait _wait;
};

class StepsAwaiter {
 public:
  explicit StepsAwaiter(Steps::Handle child) : _child(child) {}
  bool await_ready() const noexcept { return !_child; }
  std::coroutine_handle<> await_suspend(Steps::Handle parent) noexcept;
  void await_resume() const noexcept {}

 private:
  Steps::Handle _child;
};

struct Steps::promise_type {
  promise_type() = default;
  // A member function of a component keeps that component's memory until it ends.
  template <class Self, class... Args>
    requires std::derived_from<std::remove_cvref_t<Self>, Component>
  explicit promise_type(Self& self, Args&...) : keep(const_cast<std::remove_cvref_t<Self>&>(self)) {}

  struct FinalAwaiter {
    bool await_ready() const noexcept { return false; }
    std::coroutine_handle<> await_suspend(Handle ended) noexcept;
    void await_resume() const noexcept {}
  };

  Steps get_return_object() { return Steps(Handle::from_promise(*this)); }
  std::suspend_always initial_suspend() const noexcept { return {}; }
  FinalAwaiter final_suspend() const noexcept { return {}; }
  void return_void() const noexcept {}
  void unhandled_exception();  // logs it; whoever waits for these steps goes on

  WaitAwaiter await_transform(Wait wait) { return WaitAwaiter(std::move(wait)); }
  WaitAwaiter await_transform(Running other) {
    return WaitAwaiter({.what = Wait::For::Sequence, .condition = {}, .sequence = std::move(other)});
  }
  template <class T>
  AnswerAwaiter<T> await_transform(Answer<T> answer) {  // defined in Answer.h
    return AnswerAwaiter<T>(std::move(answer));
  }
  StepsAwaiter await_transform(Steps&& child) { return StepsAwaiter(child._handle); }

  Keep keep;
  Sequence* sequence = nullptr;
  Handle parent;
};

}  // namespace engine
