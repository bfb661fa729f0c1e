#include "engine/outside/Answer.h"

#include <algorithm>

namespace engine {

void AnswerQueue::Add(std::function<void()> call, float delay) {
  const double due = _now + delay;
  const auto place =
      std::upper_bound(_waiting.begin(), _waiting.end(), due,
                       [](double moment, const Waiting& waiting) { return moment < waiting.due; });
  _waiting.insert(place, {due, std::move(call)});
}

// What a call adds waits for the next frame, even without a delay.
void AnswerQueue::Deliver(double passed) {
  constexpr double kTolerance = 1e-4;
  _now += passed;
  const auto firstLater = std::find_if(_waiting.begin(), _waiting.end(), [&](const Waiting& waiting) {
    return waiting.due > _now + kTolerance;
  });
  std::vector<Waiting> due(std::make_move_iterator(_waiting.begin()), std::make_move_iterator(firstLater));
  _waiting.erase(_waiting.begin(), firstLater);
  for (const Waiting& waiting : due) Guarded("answer from outside", "delivery", waiting.call);
}

}  // namespace engine
