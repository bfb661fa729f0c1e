#include "workshop/check/Oddities.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <set>

#include "workshop/check/Buttons.h"
#include "workshop/check/Faults.h"
#include "workshop/check/FirstBlow.h"
#include "workshop/check/Purpose.h"
#include "workshop/check/Stuff.h"
#include "workshop/check/Supply.h"
#include "workshop/check/Survey.h"

namespace workshop {
namespace {

// Nobody can match it, or swap it out of there.
void CheckNooks(const LevelData& level, const Site& site, const Survey& survey, Faults& faults) {
  const Cells pieces = CellsWhere(level, [](int code) { return StuffOf(kMap, code).TakesPieces(); });
  const Cells near = Survey::InLines(survey.open).WithNeighbors();
  Complain(faults, (pieces | survey.Fed(survey.open)) - near, "the piece lies in a nook where no line fits");
}

// Where pieces come in the end, and what they ever lie beside.
Cells EverMet(const LevelData& level, const Survey& survey) {
  const Cells parts = CellsWhere(level, [](int code) {
    return StuffOf(kMap, code).role >= Role::Filler && StuffOf(kMap, code).role <= Role::Walker;
  });
  Cells met = survey.Fed(survey.flowing) | survey.matching;
  for (Cells before; before != met;) {
    before = met;
    met |= Survey::InLines(met).WithNeighbors() & survey.open;
    met |= met.WithNeighbors() & parts;  // of a large thing that begins there
    met |= survey.Fed(met);
  }
  return met;
}

// Behind a flower bed or a pond only a stray blast hits them. What is asked for may lie there.
void CheckHeaps(const LevelData& level, const Site& site, const Survey& survey, Faults& faults) {
  const Cells blocks = CellsWhere(level, [](int code) { return StuffOf(kMap, code).role == Role::Block; });
  Cells idle = blocks - EverMet(level, survey) - site.buried - site.perches;
  for (const Goal& goal : GoalsOf(level)) {
    for (const Spot at : idle) {
      if (SupplyOfCode(level, level.Map.Get(at.column, at.row), goal.name) > 0) idle -= Cells::At(at);
    }
  }
  Complain(faults, idle, "no piece ever comes beside this, and nobody needs it");
}

// The first levels may begin with a great blast: it teaches.
void CheckFirstBlow(const LevelData& level, const Site& site, const Survey& survey, Faults& faults) {
  constexpr int kLastLesson = 20;
  if (level.LevelNumber <= kLastLesson) return;
  for (const auto& [name, count] : DoneByFirstBlow(level, site, survey))
    faults.push_back(fmt::format("the first move may do half of the {} \"{}\"", count, name));
}

// What lies right above an exit, and the fruit on top of that.
void CheckFruit(const LevelData& level, const Survey& survey, Faults& faults) {
  if (level.BananaCount < 1 || survey.fruit.Count() < level.BananaCount) return;
  Cells near = (survey.exits & Survey::InLines(survey.movable)).Moved(0, 1);
  for (int row = 0; row < level.Rows; ++row) near |= (near & survey.fruit).Moved(0, 1);
  if (near.Holds(survey.fruit)) faults.emplace_back("a match below it lets all fruit out at once");
}

void CheckButtons(const LevelData& level, Faults& faults) {
  constexpr int kMany = 8;
  const bool isAsked = std::ranges::count(level.ObstacleName, "ButtonBlack") > 0;
  const int buttons =
      CellsWhere(level, [](int code) { return StuffOf(kMap, code).family == "ButtonBlack"; }).Count();
  const int hits = HitsForButtons(level);
  if (isAsked && buttons >= kMany && hits < kLeastHitsForButtons)
    faults.push_back(fmt::format("{} hits do all {} buttons", hits, buttons));
}

// Those of a colour leave only together. If all are alike, the one in the worst corner decides everything.
void CheckTortoises(const LevelData& level, Faults& faults) {
  constexpr int kFew = 8;
  std::set<int> colors;
  const Cells tortoises = CellsWhere(level, [&](int code) {
    const bool isTortoise = StuffOf(kMap, code).family == "Tortoise";
    if (isTortoise) colors.insert(code % 10);
    return isTortoise;
  });
  if (colors.size() == 1 && tortoises.Count() > kFew)
    faults.push_back(fmt::format("all {} tortoises leave together or not at all", tortoises.Count()));
}

// A countdown bomb that bursts sets off the free ones beside it: one match would clear them all.
void CheckBombs(const LevelData& level, Faults& faults) {
  Cells bombs = CellsWhere(level, [](int code) {
    return StuffOf(kMap, code).family == "bomb" && StuffOf(kMap, code).role == Role::Jewel;
  });
  for (const Spot at : bombs) {
    if (level.MapTop.Get(at.column, at.row) != kVoid) bombs -= Cells::At(at);
  }
  for (const Spot at : bombs) {
    if ((Cells::At(at).WithNeighbors() & bombs).Count() > 2)
      return Complain(faults, Cells::At(at), "countdown bombs lie side by side, so that one sets off all");
  }
}

// A goal is ticked when so many are gone. With far more of them on the board it seems to end half-way.
// A board whose cells are counted out may be meant to.
void CheckSurplus(const LevelData& level, const Binds& binds, Faults& faults) {
  if (const auto map = binds.layers.find("Map"); map != binds.layers.end() && !map->second.census.empty())
    return;
  const Cells things = CellsWhere(level, [](int code) { return StuffOf(kMap, code).role >= Role::Block; });
  for (const auto& [name, count] : GoalsOf(level)) {
    if (std::ranges::count(level.ObstacleName, name) == 0) continue;
    int there = 0;
    for (const Spot at : things) there += StuffOf(kMap, level.Map.Get(at.column, at.row)).Gives(name);
    if (there < kEndless && 2 * there >= 3 * count && there > count + 2)
      faults.push_back(fmt::format("it asks for {} \"{}\", and {} are there", count, name, there));
  }
}

// Trophies go on when their goal is ticked. Jewels that change their colour would soon fill the board.
void CheckShifting(const LevelData& level, Faults& faults) {
  constexpr int kMost = 6;
  const Cells trophies = CellsWhere(level, [](int code) {
    return StuffOf(kMap, code).family == "trophy" && StuffOf(kMap, code).Gives("random") > 0;
  });
  if (trophies.Count() > kMost)
    faults.push_back(fmt::format("{} trophies throw shifting jewels", trophies.Count()));
}

// It waits for a match of each colour beside it.
void CheckFlowers(const LevelData& level, const Survey& survey, Faults& faults) {
  constexpr int kFewest = 2;
  const Cells lines = Survey::InLines(survey.Fed(survey.open));
  for (const Spot at : survey.cells) {
    const Stuff& stuff = StuffOf(kMap, level.Map.Get(at.column, at.row));
    if (stuff.Gives("Flower") == 0) continue;
    const Cells own = Cells::Box(at.column, at.row, stuff.width, stuff.height);
    if (((own.WithNeighbors() - own) & lines).Count() < kFewest)
      Complain(faults, own, "hardly any match touches the flower");
  }
}

// Behind a gap there may be nothing but obstacles: without a piece among them, only a blast makes a start.
void CheckSealed(const LevelData& level, const Binds& binds, const Survey& survey, Faults& faults) {
  const Cells pieces = survey.matching | survey.Fed(survey.flowing);
  const Cells ground = survey.cells - survey.fixtures;
  for (Cells rest = ground; rest;) {
    Cells part = Cells::At(*rest.begin());
    for (Cells before; before != part;) {
      before = part;
      part = part.WithNeighbors() & ground;
    }
    rest -= part;
    bool isBound = false;
    for (const Spot at : part) isBound |= binds.AsksFor("Map", level.Map.Get(at.column, at.row));
    if (!(part & pieces) && part.Count() > 2 && !isBound)
      Complain(faults, part, "only a blast makes a start in this part of the board");
  }
}

// Leaves that lie bare spread with the first line on them: a game has to find one soon.
void CheckFirstLeaves(const Site& site, const Survey& survey, Faults& faults) {
  constexpr int kFewestLines = 2;
  const Cells pieces = survey.matching - survey.clouded, leaves = site.spread & pieces;
  int lines = 0;
  for (const auto [right, up] : {Spot{1, 0}, Spot{0, 1}}) {
    Cells line = pieces, near = leaves;
    for (int i = 1; i < 3; ++i) {
      line &= pieces.Moved(-i * right, -i * up);
      near |= leaves.Moved(-i * right, -i * up);
    }
    lines += (line & near).Count();
  }
  if (lines < kFewestLines) Complain(faults, leaves, "hardly any line passes the first leaves");
}

// The camera stands aside by half a cell for each column that stays empty.
void CheckPicture(const LevelData& level, Faults& faults) {
  const Cells board = CellsWhere(level, [](int code) { return code != kVoid; });
  int first = 0, last = level.Columns - 1;
  const int sum = last + static_cast<int>(std::lround(2 * level.FixColumns));
  while (first < last && !(board & Cells::Column(first))) ++first;
  while (first < last && !(board & Cells::Column(last))) --last;
  if (first + last != sum) faults.push_back("the board stands beside the middle of the picture");
}

}  // namespace

Faults Oddities(const LevelData& level, const Binds& binds) {
  const Site site(level);
  const Survey survey(level, site);
  Faults faults;
  CheckNooks(level, site, survey, faults);
  CheckHeaps(level, site, survey, faults);
  CheckFirstBlow(level, site, survey, faults);
  CheckFruit(level, survey, faults);
  CheckButtons(level, faults);
  CheckTortoises(level, faults);
  CheckBombs(level, faults);
  CheckSurplus(level, binds, faults);
  CheckSealed(level, binds, survey, faults);
  CheckShifting(level, faults);
  CheckFlowers(level, survey, faults);
  CheckFirstLeaves(site, survey, faults);
  CheckPicture(level, faults);
  std::ranges::copy(IdleGuns(level, site), std::back_inserter(faults));
  return faults;
}

}  // namespace workshop
