#include "workshop/check/Survey.h"

#include "board/Covers.h"
#include "workshop/check/Stuff.h"

namespace workshop {
namespace {

template <class Step>
Cells Flood(Cells cells, Step step) {
  for (Cells before; before != cells;) {
    before = cells;
    cells |= step(cells);
  }
  return cells;
}

// One row up or down, and on across holes.
Cells Next(Cells cells, int up, Cells holes) {
  return Flood(cells.Moved(0, up), [&](Cells reached) { return (reached & holes).Moved(0, up); });
}

void Enter(Survey& survey, Cells cell, const Stuff& stuff, const Stuff& top, const Stuff& down) {
  if (stuff.role == Role::Hole) survey.holes |= cell;
  if (stuff.role == Role::Hole || stuff.role == Role::Void) return;
  survey.cells |= cell;
  (stuff.role == Role::Fixture ? survey.fixtures : survey.open) |= cell;
  if (stuff.role == Role::Fruit) survey.fruit |= cell;
  if (!stuff.TakesPieces() || down.role == Role::Veil || top.role == Role::Lid || stuff.Gives("Leaves"))
    survey.hidden |= cell;
  if (!stuff.TakesPieces() || top.role == Role::Lid) return;

  const bool isHaunted = stuff.family == "HairBall" || stuff.family == "Spider" || top.family == "HairBall";
  const bool held = stuff.role == Role::Chained || top.role == Role::Chained || isHaunted;
  if (!held) survey.flowing |= cell;
  if (!stuff.Matches() && stuff.role != Role::Teleporter) return;
  survey.matching |= cell;
  survey.byColor[stuff.color] |= cell;
  if (!held) survey.movable |= cell;
  if (stuff.special) survey.specials |= cell;
  if (stuff.family == "empty") survey.empty |= cell;
}

}  // namespace

Survey::Survey(const LevelData& level, const Site& site)
    : entries(site.entries | CellsOfList(level.DropLocations) | Cells::Row(level.Rows - 1)),
      exits(CellsOfList(level.FruitDrop) | Cells::Row(0)),
      pipes(site.pipes) {
  std::vector<std::pair<int, Spot>> ends;
  for (const Spot at : Cells::Box(0, 0, level.Columns, level.Rows)) {
    const int code = level.Map.Get(at.column, at.row);
    const Stuff& stuff = StuffOf(kMap, code);
    Enter(*this, Cells::At(at), stuff, StuffOf(kTop, level.MapTop.Get(at.column, at.row)),
          StuffOf(kDown, level.MapDown.Get(at.column, at.row)));
    if (cover::LetsPiecesPass(level.MapTop.Get(at.column, at.row))) clouded |= Cells::At(at);
    if (stuff.role == Role::Teleporter) ends.emplace_back(code, at);
  }
  for (const auto& pipe : PairTeleporters(ends)) pipes.push_back(pipe);
  for (const auto& [from, to] : pipes) exits -= Cells::At(from) - CellsOfList(level.FruitDrop);
  for (Cells* atStart : {&flowing, &movable, &matching}) *atStart -= site.curtained | site.perches;
  for (Cells& color : byColor) color &= matching;
}

Cells Survey::Below(Cells from) const { return Next(from, -1, holes) & cells; }

Cells Survey::Fed(Cells through) const {
  return Flood(entries & through, [&](Cells fed) {
    Cells next = Next(fed, -1, holes) | fed.Moved(0, -1).Wider();
    for (const auto& [from, to] : pipes) {
      if (fed.Has(from)) next |= Cells::At(to);
    }
    return next & through;
  });
}

Cells Survey::WayOut(bool withSwaps) const {
  return Flood(exits & open, [&](Cells out) {
    Cells next = Next(out, 1, holes);
    if (withSwaps) next |= out.Wider() | out.Moved(0, 1).Wider();
    for (const auto& [from, to] : pipes) {
      if (out.Has(to)) next |= Cells::At(from);
    }
    return next & open;
  });
}

Cells Survey::Circling() const {
  Cells senders, circling;
  for (const auto& [from, to] : pipes) senders |= Cells::At(from);
  for (const auto& [sender, receiver] : pipes) {
    const Cells way = Flood(Cells::At(receiver) & open, [&](Cells reached) {
      Cells next = Next(reached - senders, -1, holes);
      for (const auto& [from, to] : pipes) {
        if (reached.Has(from)) next |= Cells::At(to);
      }
      return next & open;
    });
    circling |= way & Cells::At(sender);
  }
  return circling;
}

Cells Survey::InLines(Cells cells) {
  return (cells & cells.Moved(1, 0) & cells.Moved(-1, 0)).Wider() |
         (cells & cells.Moved(0, 1) & cells.Moved(0, -1)).Taller();
}

int Survey::MoveSites(Cells movable, Cells matching) {
  constexpr Spot kWays[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};
  const auto toward = [](Cells some, Spot way, int steps) {
    return some.Moved(-way.column * steps, -way.row * steps);
  };
  int sites = 0;
  for (int from = 0; from < 4; ++from) {
    const Cells swapped = movable & toward(movable, kWays[from], 1);
    for (int turn = 1; turn < 4; ++turn) {
      const Spot way = kWays[(from + turn) % 4];
      const Cells beside = swapped & toward(matching, way, 1);
      sites += (beside & toward(matching, way, 2)).Count();
      if (turn == 1) sites += (beside & toward(matching, way, -1)).Count();
    }
  }
  return sites;
}

}  // namespace workshop
