#include "workshop/check/FirstBlow.h"

#include <algorithm>

#include "factory/MapCodes.h"
#include "workshop/check/Buttons.h"
#include "workshop/check/Stuff.h"

namespace workshop {
namespace {

constexpr int kMany = 8;  // fewer may well go at once

using Power = PieceOfCode::Power;

Power PowerAt(const LevelData& level, Spot at) {
  const PieceOfCode* piece = FindPieceOfCode(level.Map.Get(at.column, at.row));
  return piece ? piece->power : PieceOfCode::None;
}

Cells Around(Spot at, int far) { return Cells::Box(at.column - far, at.row - far, 2 * far + 1, 2 * far + 1); }

// Nobody knows which way a line of code 2 will lie.
Cells ReachOf(Power power, Spot at) {
  if (power == PieceOfCode::Bomb) return Around(at, 2);
  if (power == PieceOfCode::LyingLine) return Cells::Row(at.row);
  return power == PieceOfCode::StandingLine ? Cells::Column(at.column) : Cells();
}

// Of two that change places. The second is where they go off.
Cells ReachOf(Power one, Power other, Spot at) {
  if (one == PieceOfCode::Bomb && other == PieceOfCode::Bomb) return Around(at, 3);
  const Cells cross = Cells::Row(at.row) | Cells::Column(at.column);
  return one == PieceOfCode::Bomb || other == PieceOfCode::Bomb ? cross.WithNeighbors() : cross;
}

// The cells of each blast: the first one sets off the specials that it reaches, and so on. A cover takes the
// first hit for what lies below it.
std::vector<Cells> BlastsOf(const LevelData& level, Cells specials, Cells covered, Cells reach) {
  std::vector<Cells> blasts{reach};
  for (std::size_t next = 0; next < blasts.size(); ++next) {
    const Cells blast = blasts[next], goOff = (blast & specials) - covered;
    specials -= goOff;
    covered -= blast;
    for (const Spot at : goOff) blasts.push_back(ReachOf(PowerAt(level, at), at));
  }
  return blasts;
}

int HitsOf(Sheet sheet, int code) {
  constexpr int kFlower = 407, kPetals = 5;  // each wants a colour of its own
  return sheet == kMap && code == kFlower ? kPetals : StuffOf(sheet, code).hits;
}

// What lies on top takes the first hits. What stays for good counts through what it throws, and that is
// slower.
int Yield(const LevelData& level, const Survey& survey, const std::vector<Cells>& blasts,
          std::string_view goal) {
  int yield = 0;
  for (const Spot at : Cells::Box(0, 0, level.Columns, level.Rows)) {
    int hits = static_cast<int>(std::ranges::count_if(blasts, [at](Cells blast) { return blast.Has(at); }));
    for (const Sheet sheet : {kTop, kMap, kDown}) {
      const int code = SheetOf(level, sheet).Get(at.column, at.row);
      const Stuff& stuff = StuffOf(sheet, code);
      const int gives = stuff.Gives(goal), needed = HitsOf(sheet, code);
      if (hits >= needed && gives < kEndless) yield += std::min(gives, hits);
      if (stuff.role == Role::Fixture) break;
      const bool isCloud = sheet == kTop && survey.clouded.Has(at);
      if (isCloud || stuff.role == Role::Lid || stuff.role == Role::Block) hits = std::max(0, hits - needed);
    }
  }
  return yield;
}

// A match hits what stands beside it.
int MostButtonsAtOnce(const LevelData& level, Cells pieces, Cells curtained) {
  const std::vector<Buttons> groups = ButtonsOf(level);
  int most = 0;
  for (const Spot at : pieces) {
    for (const Cells line : {Cells::Box(at.column, at.row, 3, 1), Cells::Box(at.column, at.row, 1, 3)}) {
      if (line.Count() < 3 || !pieces.Holds(line)) continue;
      int buttons = 0;
      for (const Buttons& group : groups) {
        if (line.WithNeighbors() & (group.weak - curtained)) buttons += group.all.Count();
      }
      most = std::max(most, buttons);
    }
  }
  return most;
}

}  // namespace

std::vector<Goal> DoneByFirstBlow(const LevelData& level, const Site& site, const Survey& survey) {
  const Cells pieces = survey.movable - survey.clouded, specials = survey.specials & pieces;
  std::vector<std::vector<Cells>> blows;
  const auto add = [&](Cells first, Cells reach) {
    blows.push_back(BlastsOf(level, (survey.specials & survey.movable) - first, survey.clouded, reach));
    for (Cells& blast : blows.back()) blast -= site.curtained;
  };
  for (const Spot at : specials) {
    const Power power = PowerAt(level, at);
    add(Cells::At(at), ReachOf(power, at));
    for (const Spot other : (Cells::At(at).WithNeighbors() & specials) - Cells::At(at))
      add(Cells::At(at) | Cells::At(other), ReachOf(power, PowerAt(level, other), other));
  }

  const int buttons = MostButtonsAtOnce(level, pieces, site.curtained);
  std::vector<Goal> goals = GoalsOf(level);
  std::erase_if(goals, [&](const Goal& goal) {
    const bool isAsked = std::ranges::count(level.ObstacleName, goal.name) > 0;
    if (goal.count < kMany || !isAsked) return true;
    const int most = (goal.count + 1) / 2;
    if (goal.name == "ButtonBlack" && buttons >= most) return false;
    return std::ranges::none_of(
        blows, [&](const auto& blasts) { return Yield(level, survey, blasts, goal.name) >= most; });
  });
  return goals;
}

}  // namespace workshop
