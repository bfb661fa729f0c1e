#include "workshop/check/Corners.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "workshop/check/Stuff.h"
#include "workshop/check/Supply.h"
#include "workshop/check/Survey.h"

namespace workshop {
namespace {

bool GivesFruit(int code) { return StuffOf(kMap, code).Gives("fruit") > 0; }

// How a fruit gets from cell to cell: it falls, slides, and changes places with a piece that then matches.
class Ways {
 public:
  explicit Ways(const LevelData& level)
      : _level(level),
        _survey(level, Site(level)),
        _field(_survey.Fed(_survey.open)),
        _ropesAbove(CellsOfList(level.HorizontalRopes)),
        _ropesRight(CellsOfList(level.VerticalRopes)) {}

  Cells Field() const { return _field; }
  Cells Exits() const { return _survey.exits & _field; }

  Cells Sources() const {
    Cells sources, thrown;
    for (const Spot at : _survey.cells) {
      const int code = _level.Map.Get(at.column, at.row);
      if (SupplyOfCode(_level, code, "fruit") == 0) continue;
      (GivesFruit(code) ? sources : thrown) |= Cells::At(at);
    }
    if (thrown) return _field;
    if (sources.Count() >= _level.BananaCount) return sources;  // no more will fall
    if (_level.BananaDrop) sources |= _survey.entries;
    for (const DropperLocation& dropper : _level.DropperLocations) {
      if (std::ranges::any_of(dropper.dropList, GivesFruit))
        sources |= Cells::At(dropper.column, dropper.row);
    }
    return sources & _field;
  }

  Cells From(Spot at) const {
    Cells next;
    for (const auto& [sender, receiver] : _survey.pipes) {
      if (sender == at) next |= Cells::At(receiver);
    }
    if (!_ropesAbove.Has({at.column, at.row - 1})) next |= Below(at);
    for (const int side : {at.column - 1, at.column + 1}) {
      if (Slides(at, {side, at.row - 1})) next |= Cells::At(side, at.row - 1);
      if (Changes(at, {side, at.row})) next |= Cells::At(side, at.row);
    }
    return next & _field;
  }

 private:
  Cells Below(Spot at) const {
    int row = at.row - 1;
    while (_survey.holes.Has({at.column, row})) --row;
    return Cells::At(at.column, row);
  }

  bool IsTied(Spot at, Spot beside) const {
    return _ropesRight.Has({std::min(at.column, beside.column), beside.row});
  }

  // What falls into a cell from above comes first.
  bool Slides(Spot from, Spot to) const {
    return _field.Has(to) && !IsTied(from, to) && !_ropesAbove.Has({from.column, to.row}) &&
           !IsFedFromAbove(to);
  }
  bool IsFedFromAbove(Spot at) const {
    for (; _survey.open.Has(at); ++at.row) {
      if (_survey.entries.Has(at)) return true;
      if (_ropesAbove.Has(at)) return false;
      for (const auto& [sender, receiver] : _survey.pipes) {
        if (receiver == at) return true;
      }
    }
    return false;
  }

  bool Changes(Spot fruit, Spot with) const {
    return _field.Has(with) && !IsTied(fruit, with) && Survey::InLines(_field - Cells::At(with)).Has(fruit);
  }

  const LevelData& _level;
  Survey _survey;
  Cells _field;  // where pieces come
  Cells _ropesAbove, _ropesRight;
};

using Steps = std::vector<std::pair<Spot, Cells>>;

Steps StepsOf(const Ways& ways) {
  Steps steps;
  for (const Spot at : ways.Field() - ways.Exits()) steps.emplace_back(at, ways.From(at));
  return steps;
}

Cells ReachedBy(const Steps& steps, Cells reached) {
  for (Cells before; before != reached;) {
    before = reached;
    for (const auto& [from, to] : steps) {
      if (reached.Has(from)) reached |= to;
    }
  }
  return reached;
}

}  // namespace

Cells FruitComesTo(const LevelData& level) {
  if (level.BananaCount < 1) return {};
  const Ways ways(level);
  return ReachedBy(StepsOf(ways), ways.Sources());
}

Cells CornersOf(const LevelData& level) {
  if (level.BananaCount < 1) return {};
  const Ways ways(level);
  const Steps steps = StepsOf(ways);
  Cells freed = ways.Exits();
  for (Cells before; before != freed;) {
    before = freed;
    for (const auto& [from, to] : steps) {
      if (to & freed) freed |= Cells::At(from);
    }
  }
  return ReachedBy(steps, ways.Sources()) - freed;
}

}  // namespace workshop
