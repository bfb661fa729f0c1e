#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "engine/base/Errors.h"
#include "engine/scene/Steps.h"

namespace engine {

// What the web or another outside service will say. It comes between two frames, never inside the call that
// asked. Copies share one answer. In steps: `const WebPage page = co_await web().Get(address);`
template <class T>
class Answer {
 public:
  bool Came() const { return _shared->value.has_value(); }
  const T& operator*() const { return _shared->value.value(); }  // throws while there is none
  const T* operator->() const { return &**this; }

  // Called when the answer comes, or now if it is there already.
  void Then(std::function<void(const T&)> next) const {
    if (Came()) return next(**this);
    _shared->next.push_back(std::move(next));
  }

  // For the service that was asked. Only the first answer counts.
  void Give(T value) const {
    if (Came()) return;
    _shared->value = std::move(value);
    for (const auto& next : std::exchange(_shared->next, {}))
      Guarded("answer from outside", "listener", [&] { next(**this); });
  }

 private:
  struct Shared {
    std::optional<T> value;
    std::vector<std::function<void(const T&)>> next;
  };
  std::shared_ptr<Shared> _shared = std::make_shared<Shared>();
};

// Lets steps wait for an answer, and gives it to them.
template <class T>
class AnswerAwaiter : public WaitAwaiter {
 public:
  explicit AnswerAwaiter(Answer<T> answer)
      : WaitAwaiter(Until([answer] { return answer.Came(); })), _answer(std::move(answer)) {}
  T await_resume() const { return *_answer; }

 private:
  Answer<T> _answer;
};

// What most services answer: a text, or why there is none.
struct Reply {
  std::string text;
  std::string error;

  explicit operator bool() const { return error.empty(); }
};

// Calls that are due later, in the order of their moments. The world makes them at their place in a frame.
// Only the game's thread may add one, or give an answer. So what a service hears on another thread waits in a
// list of its own, for a call that looks there and adds itself again.
class AnswerQueue {
 public:
  void Add(std::function<void()> call, float delay = 0);  // in seconds of unscaled time; 0 is the next frame
  void Deliver(double passed);                            // seconds since the last time

  template <class T>
  Answer<T> Later(T value, float delay = 0) {
    Answer<T> answer;
    Add([answer, value = std::move(value)] { answer.Give(value); }, delay);
    return answer;
  }

 private:
  struct Waiting {
    double due;
    std::function<void()> call;
  };
  std::vector<Waiting> _waiting;
  double _now = 0;
};

}  // namespace engine
