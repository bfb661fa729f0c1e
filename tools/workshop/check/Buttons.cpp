#include "workshop/check/Buttons.h"

#include <algorithm>

#include "workshop/check/Stuff.h"

namespace workshop {
namespace {

// The tens of a code are its kind, and the last digit its hits.
bool IsButton(int code) { return code > 500 && code < 595; }

}  // namespace

std::vector<Buttons> ButtonsOf(const LevelData& level) {
  const auto codeAt = [&](Spot at) { return level.Map.Get(at.column, at.row); };
  std::vector<Buttons> groups;
  Cells known;
  for (const Spot first : Cells::Box(0, 0, level.Columns, level.Rows)) {
    if (!IsButton(codeAt(first)) || known.Has(first)) continue;
    Buttons group{.all = Cells::At(first), .hits = kEndless};
    for (Cells before; before != group.all;) {
      before = group.all;
      for (const Spot at : before.Wider().Taller()) {
        if (codeAt(at) / 10 == codeAt(first) / 10) group.all |= Cells::At(at);
      }
    }
    for (const Spot at : group.all) {
      const int hits = StuffOf(kMap, codeAt(at)).hits;
      group.hits = std::min(group.hits, hits);
      if (hits < 2) group.weak |= Cells::At(at);
    }
    known |= group.all;
    groups.push_back(group);
  }
  return groups;
}

int HitsForButtons(const LevelData& level) {
  int hits = 0;
  for (const Buttons& group : ButtonsOf(level)) hits += group.hits;
  return hits;
}

}  // namespace workshop
