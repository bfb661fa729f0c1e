#include "workshop/check/Reach.h"

#include <algorithm>
#include <array>
#include <map>
#include <numeric>
#include <vector>

#include "workshop/check/Corners.h"
#include "workshop/check/Faults.h"
#include "workshop/check/Stuff.h"
#include "workshop/check/Supply.h"
#include "workshop/check/Survey.h"

namespace workshop {
namespace {

// Shafts one cell wide in which a fruit can get stuck: no match takes away what lies below it.
Cells Plugged(Cells fed, Cells fruit) {
  const Cells shafts = fed - fed.Moved(1, 0) - fed.Moved(-1, 0);
  Cells plugged = shafts - fed.Moved(0, 1);
  for (int row = 0; row < Cells::kSide; ++row) plugged |= plugged.Moved(0, 1) & shafts;
  return plugged & fruit;
}

// On top of what stays for good, or of a gap in the board, a fruit waits for a match that moves it aside,
// often to the end.
Cells Perched(const LevelData& level, const Survey& survey, Cells field, Cells fruit) {
  const Cells leaving = CellsWhere(level, [](int code) { return code == kGlowworm; });  // once all have shone
  const Cells gaps = Cells::Box(0, 0, level.Columns, level.Rows) - survey.cells - survey.holes;
  Cells perched = fruit & ((survey.fixtures - leaving) | gaps).Moved(0, 1);
  for (const auto& [from, to] : survey.pipes) perched -= Cells::At(from);
  const Cells roofed = field - survey.open.Moved(0, -1);  // it slides into these
  return perched - survey.exits - roofed.Moved(1, 1) - roofed.Moved(-1, 1);
}

// A fruit falls through a gap as soon as there is room in the foot below it. A foot that is less than three
// cells high is cleared by hardly any line.
Cells Stranded(const Survey& survey, Cells field, Cells fruit) {
  constexpr int kLine = 3;
  Cells stranded;
  for (const Spot at : (fruit & survey.holes.Moved(0, 1)) - survey.exits) {
    int foot = at.row - 1;
    while (survey.holes.Has({at.column, foot})) --foot;
    const bool isLow = !field.Has({at.column, foot - kLine + 1});
    const bool isAtRim = !field.Has({at.column - 1, foot}) || !field.Has({at.column + 1, foot});
    if (isLow && isAtRim) stranded |= Cells::At(at);
  }
  return stranded;
}

// Lines of three into which pieces can be swapped from at least two cells. In a short lane hardly any comes
// about.
Cells InEasyLines(Cells cells) {
  Cells lines;
  for (const auto& [across, up] : {std::pair{1, 0}, {0, 1}}) {
    const auto beside = [&](int along, int aside) {
      return cells.Moved(along * across + aside * up, along * up + aside * across);
    };
    Cells once, twice;
    for (const auto& [along, aside] :
         {std::pair{-2, 0}, {2, 0}, {-1, 1}, {0, 1}, {1, 1}, {-1, -1}, {0, -1}, {1, -1}}) {
      twice |= once & beside(along, aside);
      once |= beside(along, aside);
    }
    const Cells middles = cells & beside(1, 0) & beside(-1, 0) & twice;
    lines |= middles | middles.Moved(across, up) | middles.Moved(-across, -up);
  }
  return lines;
}

// Where a match hits something, on its own cell or from the side, once nothing but `standing` is left. Pieces
// fall through clouds, but nobody matches them there.
Cells HitByMatches(const Survey& survey, Cells standing, Cells fruit, Cells clouds = {}) {
  const Cells fed = survey.Fed(survey.open - standing);
  return InEasyLines(fed - clouds - Plugged(fed, fruit)).WithNeighbors();
}

// Those of a colour leave together, as soon as each has been hit. Then they are out of the others' way.
Cells StuckTortoises(const LevelData& level, const Survey& survey, Cells fruit) {
  constexpr int kAwake = 621;
  std::array<Cells, 10> groups;
  for (const Spot at : survey.open) {
    const int code = level.Map.Get(at.column, at.row);
    if (StuffOf(kMap, code).family == "Tortoise" && code < kAwake) groups[code % 10] |= Cells::At(at);
  }
  for (;;) {
    const Cells all = std::accumulate(groups.begin(), groups.end(), Cells(), std::bit_or());
    const Cells hit = HitByMatches(survey, all, fruit);
    const auto leaves = [hit](Cells group) { return group && hit.Holds(group); };
    if (std::ranges::none_of(groups, leaves)) return all - hit;
    std::ranges::replace_if(groups, leaves, Cells());
  }
}

// The tiles of a picture go only together, once all are right.
Cells PictureOf(const LevelData& level, Spot tile) {
  const int picture = level.Map.Get(tile.column, tile.row) / 100;
  return CellsWhere(
      level, [picture](int code) { return StuffOf(kMap, code).family == "puzzle" && code / 100 == picture; });
}

// A lawn leaves leaves behind, a snowman snow. Only a line on them takes them away.
Cells Spilled(const LevelData& level, const Survey& survey) {
  Cells spilled;
  for (const Spot at : survey.cells) {
    const Stuff& stuff = StuffOf(kMap, level.Map.Get(at.column, at.row));
    if (stuff.family == "Lawn" || stuff.family == "Snowman")
      spilled |= Cells::Box(at.column, at.row, stuff.width, stuff.height);
  }
  return spilled;
}

}  // namespace

Cells OutOfReach(const LevelData& level) {
  const Survey survey(level, Site(level));
  const Cells fruit = FruitComesTo(level);
  const std::vector<Goal> goals = GoalsOf(level);
  const auto isAskedFor = [&](const Stuff& stuff) {
    return std::ranges::any_of(goals, [&](const Goal& goal) { return stuff.Gives(goal.name) > 0; });
  };
  Cells missed = StuckTortoises(level, survey, fruit);
  std::map<std::string, Cells> beds;  // of what stays for good: it is enough to hit them anywhere
  for (const Spot at : survey.cells) {
    const Stuff& stuff = StuffOf(kMap, level.Map.Get(at.column, at.row));
    const Stuff& top = StuffOf(kTop, level.MapTop.Get(at.column, at.row));
    const bool wantsBlasts = stuff.Gives("HardRock") > 0, isTortoise = stuff.family == "Tortoise";
    const bool isPuzzle = level.PuzzleHide && stuff.family == "puzzle";
    const bool isThing =
        stuff.role == Role::Block && !wantsBlasts && !isTortoise && (isPuzzle || isAskedFor(stuff));
    const bool isCloud = top.family == "Clouds",
               isCover = (isCloud || top.role == Role::Lid) && isAskedFor(top);
    if (stuff.role == Role::Fixture && isAskedFor(stuff)) beds[stuff.family] |= Cells::At(at);
    if (!isThing && !isCover && stuff.family != "trophy") continue;
    const Cells own = Cells::Box(at.column, at.row, stuff.width, stuff.height);
    const Cells standing = isPuzzle ? PictureOf(level, at) : own;
    if (!(own & (isCloud ? HitByMatches(survey, {}, fruit, own) : HitByMatches(survey, standing, fruit))))
      missed |= own;
  }
  missed |= Spilled(level, survey) - Survey::InLines(survey.Fed(survey.open));
  for (const auto& [family, bed] : beds) {
    const Cells hit = bed & HitByMatches(survey, {}, fruit);
    const bool swims = family == "RubberDuck";  // in the middle of a pond nobody hits it
    if (!hit || (swims && 2 * hit.Count() < bed.Count())) missed |= bed - hit;
  }
  return missed;
}

Cells FruitTraps(const LevelData& level) {
  const Survey survey(level, Site(level));
  const Cells fruit = FruitComesTo(level), field = survey.Fed(survey.open);
  const Cells middles = field & field.Moved(1, 0) & field.Moved(-1, 0);
  return Plugged(field, fruit) | Perched(level, survey, field, fruit) | Stranded(survey, field, fruit) |
         ((survey.exits & field & fruit) - middles.Wider());
}

}  // namespace workshop
