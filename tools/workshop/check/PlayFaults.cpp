#include "workshop/check/PlayFaults.h"

#include <algorithm>
#include <string_view>

#include "workshop/check/Corners.h"
#include "workshop/check/Faults.h"
#include "workshop/check/Reach.h"
#include "workshop/check/Stuff.h"
#include "workshop/check/Supply.h"

namespace workshop {
namespace {

constexpr Spot kWays[] = {{1, 0}, {0, 1}, {-1, 0}, {0, -1}};

Cells CellsOfRole(const LevelData& level, Role role) {
  return CellsWhere(level, [role](int code) { return StuffOf(kMap, code).role == role; });
}

// A large item stands on its lower left cell, and fillers on the others.
void CheckLargeItems(const LevelData& level, Faults& faults) {
  Cells fillers = CellsOfRole(level, Role::Filler);
  for (const Spot at : CellsOfRole(level, Role::Block)) {
    const Stuff& stuff = StuffOf(kMap, level.Map.Get(at.column, at.row));
    const Cells others = Cells::Box(at.column, at.row, stuff.width, stuff.height) - Cells::At(at);
    if (!fillers.Holds(others))
      Complain(faults, Cells::At(at), "the large item has no room: its other cells are 53");
    fillers -= others;
  }
  Complain(faults, fillers, "the filler belongs to no item");
}

void CheckTails(const LevelData& level, Faults& faults) {
  Cells bodies = CellsOfRole(level, Role::Body);
  for (const Spot head : CellsOfRole(level, Role::Head)) {
    const int body = level.Map.Get(head.column, head.row) + 1;
    int sides = 0;
    for (const auto [right, up] : kWays) {
      Spot at{head.column + right, head.row + up};
      sides += level.Map.Get(at.column, at.row) == body;
      for (; level.Map.Get(at.column, at.row) == body; at = {at.column + right, at.row + up}) {
        Complain(faults, Cells::At(at) - bodies, "the body has two heads");
        bodies -= Cells::At(at);
      }
    }
    if (sides != 1) Complain(faults, Cells::At(head), "the head shall have its body on one side");
  }
  Complain(faults, bodies, "the body has no head");
}

// The fourth puzzle has the picture of the third.
void CheckPuzzles(const LevelData& level, Faults& faults) {
  const int pictures[] = {level.PuzzleType, level.PuzzleType2, level.PuzzleType3, level.PuzzleType3};
  const auto lacksPicture = [&](int code) {
    return StuffOf(kMap, code).family == "puzzle" && pictures[code / 100] < 0;
  };
  Complain(faults, CellsWhere(level, lacksPicture), "the puzzle has no picture");
}

// Line pieces reach what no piece falls into.
void CheckReach(const Survey& survey, Faults& faults) {
  const Cells fed = survey.Fed(survey.open);
  Cells reached;
  for (const Spot at : fed) reached |= Cells::Row(at.row) | Cells::Column(at.column);
  reached |= reached.WithNeighbors() & survey.fixtures;  // the corner of a flower bed
  Complain(faults, survey.cells - reached, "the cell can never be filled or reached");
}

void CheckFruit(const LevelData& level, const Survey& survey, Faults& faults) {
  const Cells out = survey.WayOut(true);
  Complain(faults, survey.fruit - out, "the fruit has no way down");
  Complain(faults, survey.fruit & survey.exits, "the fruit starts on its exit");
  if (level.BananaCount > 0 && !survey.fruit && !(survey.Fed(survey.open) & out))
    faults.emplace_back("no fruit has a way down");
}

// Pieces fall across holes to the cell right below them. Where there is none, only a board that is bound to
// have holes may have one: the game shows no chute there.
void CheckHoles(const Survey& survey, const Binds& binds, Faults& faults) {
  if (binds.AsksFor("Map", kHole)) return;
  Cells below = survey.cells;
  for (int rows = 1; rows < Cells::kSide; ++rows) below |= survey.holes & below.Moved(0, 1);
  Complain(faults, survey.holes - below, "the hole leads to no cell");
}

void CheckCovers(const LevelData& level, const Site& site, const Survey& survey, Faults& faults) {
  const Cells pieces = CellsOfRole(level, Role::Jewel) | CellsOfRole(level, Role::Loose);
  Complain(faults, HairBallsOf(level) - pieces, "the hair ball sits on an obstacle");
  Complain(faults, site.curtained - survey.cells, "the curtain hangs over no cell");
}

// Swapped with each other, two orbs hit every cell: the first move would do what the level asks for.
void CheckOrbs(const LevelData& level, Faults& faults) {
  const Cells orbs = CellsWhere(level, [](int code) { return code == kOrb; });
  Complain(faults, orbs & (orbs.Moved(1, 0) | orbs.Moved(0, 1)), "two orbs lie side by side");
}

void CheckFirstSight(const Survey& survey, Faults& faults) {
  for (std::size_t color = 1; color < survey.byColor.size(); ++color)
    Complain(faults, Survey::InLines(survey.byColor[color]), "there is a ready line");
  if (!HasFirstMove(survey)) faults.emplace_back("there is no first move");
}

// A deal can colour the pieces that move, so that they fit one that is held. Two held ones are alike by luck.
bool CanLineUp(Spot to, Cells others, Cells held) {
  const auto makesLine = [&](Cells one) { return Survey::InLines(others | one | Cells::At(to)).Has(to); };
  if (makesLine({})) return true;
  for (const Spot at : held& Cells::Box(to.column - 2, to.row - 2, 5, 5)) {
    if (makesLine(Cells::At(at))) return true;
  }
  return false;
}

// A piece that a chain or a lid holds at the top of a narrow place keeps all others out.
void CheckHeld(const LevelData& level, const Site& site, const Survey& survey, Faults& faults) {
  for (const Spot at : survey.cells - site.perches) {
    const Stuff& stuff = StuffOf(kMap, level.Map.Get(at.column, at.row));
    const Role top = StuffOf(kTop, level.MapTop.Get(at.column, at.row)).role;
    if (!stuff.Matches() || stuff.special) continue;
    if (stuff.role != Role::Chained && top != Role::Chained && top != Role::Lid) continue;
    const Cells own = Cells::At(at);
    if (!Survey::InLines(survey.Fed(survey.open - own) | own).Has(at))
      return Complain(faults, own, "it lets no piece pass, so that no line can free it");
  }
}

// Crates, moles and carpets of a colour.
void CheckAwaited(const LevelData& level, Faults& faults) {
  for (const Sheet sheet : {kMap, kDown}) {
    for (const Spot at : Cells::Box(0, 0, level.Columns, level.Rows)) {
      const Stuff& stuff = StuffOf(sheet, SheetOf(level, sheet).Get(at.column, at.row));
      if (stuff.color == 0 || stuff.TakesPieces()) continue;
      const std::string_view color = kColorNames[stuff.color - 1];
      if (Supply(level, color) < 1)
        return Complain(faults, Cells::At(at), fmt::format("it waits for {}, which never falls", color));
    }
  }
}

// Below each cover, a large thing lies as a whole or not at all.
void CheckHalfHidden(const LevelData& level, Faults& faults) {
  std::vector<Cells> covers(1);
  for (const Spot at : Cells::Box(0, 0, level.Columns, level.Rows)) {
    if (level.MapTop.Get(at.column, at.row)) covers.front() |= Cells::At(at);
  }
  for (const DropLocation& item : level.AllDrop) {
    if (const Cells own = CellsOf(item); own.Count() > 1 && !IsBuried(item)) covers.push_back(own);
  }
  for (const Spot at : CellsOfRole(level, Role::Block)) {
    const Stuff& stuff = StuffOf(kMap, level.Map.Get(at.column, at.row));
    const Cells own = Cells::Box(at.column, at.row, stuff.width, stuff.height);
    if (std::ranges::any_of(covers, [&](Cells cover) { return own & cover && own - cover; }))
      Complain(faults, Cells::At(at), "a cover hides one half of the large thing");
  }
}

}  // namespace

bool HasFirstMove(const Survey& survey) {
  const Cells specials = (survey.specials & survey.movable) - survey.clouded;
  if (specials & (specials.Moved(1, 0) | specials.Moved(0, 1))) return true;
  const Cells gaps = survey.empty - survey.Fed(survey.flowing);  // perhaps a piece slides there, perhaps none
  const Cells clear = survey.flowing - survey.clouded - gaps;
  for (std::size_t color = 1; color < survey.byColor.size(); ++color) {
    const Cells same = (survey.byColor[color] | survey.byColor[0]) - survey.clouded - gaps;
    const Cells byLuck = survey.byColor[0] - survey.movable;
    for (const Spot from : same& survey.movable) {
      const Cells others = same - byLuck - Cells::At(from);
      for (const Spot to : (Cells::At(from).WithNeighbors() & clear) - Cells::At(from)) {
        if (CanLineUp(to, others, same & byLuck)) return true;
      }
    }
  }
  return false;
}

Faults PlayFaults(const LevelData& level, const Binds& binds) {
  const Site site(level);
  const Survey survey(level, site);
  Faults faults;
  Complain(faults, CellsOfRole(level, Role::Unknown), "nothing comes of its code");
  CheckLargeItems(level, faults);
  CheckTails(level, faults);
  CheckPuzzles(level, faults);
  CheckReach(survey, faults);
  Complain(faults, survey.Circling(), "the teleporter sends pieces round in a circle");
  CheckFruit(level, survey, faults);
  CheckHoles(survey, binds, faults);
  CheckCovers(level, site, survey, faults);
  CheckOrbs(level, faults);
  CheckFirstSight(survey, faults);
  return faults;
}

Faults SupplyFaults(const LevelData& level) {
  Faults faults;
  for (const auto& [name, count] : GoalsOf(level)) {
    if (const int supply = Supply(level, name); supply < count)
      faults.push_back(fmt::format("it asks for {} \"{}\" and has {}", count, name, supply));
  }
  return faults;
}

Faults PlaceFaults(const LevelData& level) {
  Faults faults;
  const Cells cells = CellsWhere(level, [](int code) { return code != kVoid; });
  const auto check = [&](Cells own, std::string_view what, Cells others = {}) {
    Complain(faults, own - cells, fmt::format("{} reaches out of the board", what));
    Complain(faults, own & others, fmt::format("{} lies over another", what));
  };
  Cells buried, curtained;
  for (const DropLocation& item : level.AllDrop) {
    const Cells own = CellsOf(item);
    Cells none, &others = own.Count() < 2 ? none : IsBuried(item) ? buried : curtained;
    check(own, item.dropName, others);
    others |= own;
  }
  for (const Sheet sheet : {kTop, kDown}) {
    for (const Spot at : Cells::Box(0, 0, level.Columns, level.Rows)) {
      const int code = SheetOf(level, sheet).Get(at.column, at.row);
      if (code != kVoid) check(Cells::At(at), StuffOf(sheet, code).family);
    }
  }
  CheckHalfHidden(level, faults);
  return faults;
}

Faults CornerFaults(const LevelData& level) {
  Faults faults;
  Complain(faults, CornersOf(level), "a fruit that comes here can never leave");
  return faults;
}

Faults ReachFaults(const LevelData& level) {
  Faults faults;
  Complain(faults, OutOfReach(level), "no match can hit this, only a blast");
  Complain(faults, FruitTraps(level), "a fruit stays above this, as no line takes it away");
  return faults;
}

// They come in at the top of a column. An entry below cells that open has to hand over to one above them.
// No cell stays empty for good, and under the open sky none waits until something breaks.
Faults EntryFaults(const LevelData& level) {
  Faults faults;
  const Site site(level);
  const Survey survey(level, site);
  const Cells entries = CellsOfList(level.DropLocations);
  Cells under = survey.Below(entries);
  for (int row = 0; row < level.Rows; ++row) under |= survey.Below(under);
  Cells yielding;
  for (const DropLocation& entry : level.DropLocations) {
    if (entry.num == 1) yielding |= Cells::At(entry.column, entry.row) & under;
  }
  const Cells leaving = CellsWhere(level, [](int code) { return code == kGlowworm; });  // once all have shone
  const Cells droppers = CellsOfList(level.DropperLocations) - site.perches;
  Complain(faults,
           ((entries - yielding) & survey.Below(survey.open | leaving)) |
               (droppers & survey.Below(survey.matching)),
           "new pieces come in below others, which never fall");
  const Cells roofs = survey.open - (survey.cells | survey.holes).Moved(0, -1);
  Complain(faults,
           (survey.open - survey.Fed(survey.open)) | ((roofs & survey.flowing) - survey.Fed(survey.flowing)),
           "no new piece comes to this cell");
  Complain(faults, survey.empty - site.perches - survey.Fed(survey.flowing),
           "it is empty at the start, and stays so");
  for (const auto& [from, to] : survey.pipes) {
    if (level.HideSend && from.column != to.column)
      Complain(faults, Cells::At(to), "pieces come here by an unseen way from aside");
  }
  CheckHeld(level, site, survey, faults);
  CheckAwaited(level, faults);
  return faults;
}

// The holes, and the gaps across which unseen teleporters let pieces fall.
Cells Passages(const LevelData& level, const Survey& survey) {
  Cells passages = survey.holes;
  if (!level.HideSend) return passages;
  for (const auto& [from, to] : survey.pipes) {
    if (from.column == to.column && from.row > to.row)
      passages |= Cells::Box(to.column, to.row + 1, 1, from.row - to.row - 1) - survey.cells;
  }
  return passages;
}

constexpr int kFew = 4;  // more of them are no slip, but meant to differ

// The middle of an even board.
struct Axis {
  int left, right;  // its outermost columns

  Cells Mirrored(Cells cells) const { return cells.Mirrored(left + right + 1); }
  bool HasAside(Cells cells) const {  // far more on one half than on the other
    int balance = 0;
    for (const Spot at : cells) balance += 2 * at.column < left + right ? -1 : 2 * at.column > left + right;
    return balance != 0 && 20 * std::abs(balance) >= 9 * cells.Count();
  }
};

// What lists put on an even board. Many birds in a corner are meant.
void CheckListedSides(const LevelData& level, const Site& site, const Axis& axis, Faults& faults) {
  const auto isGate = [](const DropLocation& item) { return item.dropName.starts_with("Cur"); };
  if (std::ranges::count_if(level.AllDrop, isGate) == 1 && site.curtained - axis.Mirrored(site.curtained))
    Complain(faults, site.curtained, "the gate stands beside the middle");
  if (axis.HasAside(site.buried)) Complain(faults, site.buried, "what is hidden lies on one side");
  Cells droppers;
  for (const DropperLocation& dropper : level.DropperLocations) {
    if (dropper.isShow == 1) droppers |= Cells::At(dropper.column, dropper.row);
  }
  if (const Cells perches = site.perches | site.spread;
      perches.Count() >= 2 && perches.Count() <= kFew && axis.HasAside(perches))
    Complain(faults, site.perches, "all guns and birds stand on one side");
  if (axis.HasAside(droppers)) Complain(faults, droppers, "all droppers stand on one side");
  Complain(faults, site.spread - axis.Mirrored(site.spread), "grass begins only on this side");
  Complain(faults, site.exits - axis.Mirrored(site.exits), "fruit leaves only on this side");
}

// Many cells that differ are meant, and so is an uneven board with uneven things.
Faults SideFaults(const LevelData& level) {
  const Site site(level);
  const Survey survey(level, site);
  const Cells cells = survey.cells | site.perches, droppers = CellsOfList(level.DropperLocations).Moved(0, 1);
  Axis axis{.left = Cells::kSide, .right = 0};
  for (const Spot at : cells) axis = {std::min(axis.left, at.column), std::max(axis.right, at.column)};
  const auto mirrored = [&axis](Cells side) { return axis.Mirrored(side); };
  const Cells odd = cells - mirrored(cells | droppers);
  const Cells things = CellsWhere(level, [](int code) {
    const Role role = StuffOf(kMap, code).role;
    return role > Role::Hole && role < Role::Jewel;
  });
  const Cells perches = site.perches | mirrored(site.perches);  // a gun takes the place of a thing
  const bool hasEvenThings = !((things - odd - perches) - mirrored(things));
  Faults faults;
  if (odd.Count() <= kFew && hasEvenThings) Complain(faults, odd, "the other side lacks this cell");
  if (odd) return faults;
  const Cells passages = Passages(level, survey);
  Complain(faults, passages - droppers - mirrored(passages), "pieces pass here only on this side");
  Cells large;
  for (const Spot at : CellsOfRole(level, Role::Block) - site.curtained) {
    const Stuff& stuff = StuffOf(kMap, level.Map.Get(at.column, at.row));
    if (stuff.width > 1) large |= Cells::Box(at.column, at.row, stuff.width, stuff.height);
  }
  const bool hasEvenGuns = !(site.perches - mirrored(site.perches));
  if (const Cells aside = large - mirrored(large); hasEvenGuns && aside.Count() <= kFew)
    Complain(faults, aside, "a large thing stands beside the middle");
  if (hasEvenThings) CheckListedSides(level, site, axis, faults);
  return faults;
}

}  // namespace workshop
