#include "workshop/run/Contest.h"

#include <algorithm>
#include <cmath>

namespace workshop {
namespace {

constexpr int kFewestTries = 2, kFewestToStay = 12;
constexpr float kStrict = 0.08f, kLenient = 0.16f;  // of merit, below the most
constexpr float kHopeless = 0.3f;                   // chance

}  // namespace

bool Contest::Enter(float patience) {
  const float enough = MostMerit(_band) - std::lerp(kLenient, kStrict, patience);
  const int board = std::ssize(_trials);
  Trial& trial = _trials.emplace_back();
  while (trial.tries < _mostTries) {
    _play(board, trial);
    if (trial.tries >= kFewestToStay && trial.Merit(_band) >= enough) return true;
    // The first has been chosen before, and gets the benefit of the doubt.
    const float hopeless = board == 0 ? kHopeless / 2 : kHopeless;
    if (trial.tries >= kFewestTries &&
        trial.ChanceOfMerit(enough, _band) < hopeless * std::min(1.0f, trial.tries / 8.0f))
      break;
  }
  return false;
}

int Contest::Decide() {
  for (;;) {
    const int leader = Leader();
    if (_trials[leader].tries >= _mostTries) return leader;
    _play(leader, _trials[leader]);
  }
}

int Contest::Leader() const {
  std::vector<float> merits;
  for (const Trial& trial : _trials) merits.push_back(trial.Merit(_band));
  return std::ranges::max_element(merits) - merits.begin();
}

}  // namespace workshop
