#include "workshop/check/Purpose.h"

#include <algorithm>
#include <cctype>

#include "play/GameManager.h"
#include "workshop/check/Faults.h"
#include "workshop/check/Site.h"
#include "workshop/check/Stuff.h"
#include "workshop/check/Survey.h"

namespace workshop {
namespace {

template <class Thing>
void Complain(Faults& faults, const Thing& thing, std::string_view what) {
  faults.push_back(fmt::format("({},{}): {}", thing.column, thing.row, what));
}

bool IsCell(int code) { return StuffOf(kMap, code).role > Role::Hole; }

bool AsksFor(const LevelData& level, std::string_view objective) {
  return std::ranges::count(level.ObstacleName, objective) > 0;
}

Cells LineOfFire(const SC& gun) {
  constexpr int kAll = Cells::kSide;
  switch (gun.direction) {
    case 2:
      return Cells::Box(gun.column, 0, 1, gun.row);
    case 3:
      return Cells::Box(0, gun.row, gun.column, 1);
    case 4:
      return Cells::Box(gun.column + 1, gun.row, kAll, 1);
    default:
      return Cells::Box(gun.column, gun.row + 1, 1, kAll);
  }
}

// "RG_B" looks blue.
bool ShowsItsColor(const SC& gun) {
  return std::ranges::none_of(kColorNames, [&](std::string_view color) {
    return std::toupper(color[0]) == gun.templateName.back() && color != gun.targetName;
  });
}

// What a penguin has to be freed from. Pieces don't hold it, shells included.
Cells CoversOf(const LevelData& level, const Site& site) {
  Cells covers = site.perches | site.curtained | CellsWhere(level, [](int code) {
                   const Stuff& stuff = StuffOf(kMap, code);
                   return !stuff.TakesPieces() || stuff.role == Role::Chained || stuff.Gives("Leaves") > 0;
                 });
  for (const DropLocation& item : level.AllDrop) {
    if (item.dropName.ends_with("Leaves")) covers |= Cells::At(item.column, item.row);
  }
  for (const Spot at : Cells::Box(0, 0, level.Columns, level.Rows)) {
    const int top = level.MapTop.Get(at.column, at.row), down = level.MapDown.Get(at.column, at.row);
    if (down != kVoid || (top != kVoid && StuffOf(kTop, top).family != "HairBall")) covers |= Cells::At(at);
  }
  return covers;
}

void CheckGuns(const LevelData& level, const Site& site, Faults& faults) {
  const Cells targets = CellsWhere(level, IsCell) - site.perches;
  for (const SC& gun : level.SuperCell) {
    if (gun.show != 1 || !gun.templateName.starts_with("RG")) continue;
    if (!(LineOfFire(gun) & targets)) Complain(faults, gun, "the gun's rocket meets nothing");
    if (!ShowsItsColor(gun))
      Complain(faults, gun, fmt::format("{} collects {}", gun.templateName, gun.targetName));
  }
}

// What it shows and gives, if nothing else takes that place among the fruit of the level.
int FruitOf(const DropperLocation& dropper) {
  if (std::ranges::count(dropper.dropList, kFruit) == 0) return 0;
  int most = 1;
  for (std::size_t i = 0; i + 1 < dropper.dropMax.size(); i += 2) {
    if (dropper.dropMax[i] == kFruit) most = dropper.dropMax[i + 1];
  }
  return most;
}

// It names each kind by the first code of that: 115 stands for lily pads of any strength.
bool GivesWhatItShows(const DropperLocation& dropper) {
  for (std::size_t i = 0; i + 1 < dropper.dropMax.size(); i += 2) {
    const auto isOfKind = [&](int code) { return GameManager::CheckIsInDropMax(dropper.dropMax[i], code); };
    if (std::ranges::none_of(dropper.dropList, isOfKind)) return false;
  }
  return true;
}

void CheckDroppers(const LevelData& level, Faults& faults) {
  const Cells cells = CellsWhere(level, IsCell);
  int fruit = CellsWhere(level, [](int code) { return StuffOf(kMap, code).role == Role::Fruit; }).Count();
  for (const DropperLocation& dropper : level.DropperLocations) {
    if (dropper.isShow == 1 && cells.Has({dropper.column, dropper.row + 1}))
      Complain(faults, dropper, "the dropper hides the cell above");
    if (dropper.isShow == 1 && !GivesWhatItShows(dropper))
      Complain(faults, dropper, "the dropper shows what it never gives");
    if (StuffOf(kMap, level.Map.Get(dropper.column, dropper.row)).role == Role::Fixture)
      Complain(faults, dropper, "the dropper stands over what stays for good");
    const int shown = FruitOf(dropper);
    fruit += shown;
    if (shown > 0 && (fruit > level.BananaCount || level.BananaDrop))
      Complain(faults, dropper, "the dropper shows a fruit that never comes: others take its place");
  }
}

void CheckExits(const LevelData& level, const Site& site, Faults& faults) {
  if (level.FruitDrop.empty()) return;
  if (level.BananaCount < 1 && !AsksFor(level, "Parrot"))
    Complain(faults, level.FruitDrop.front(), "there is an exit, and no fruit is asked for");
  const Survey survey(level, site);
  for (const DropLocation& exit : level.FruitDrop) {
    if (!survey.cells.Has({exit.column, exit.row})) {
      Complain(faults, exit, "the exit lies outside the board");
    } else if (survey.open.Has({exit.column, exit.row - 1})) {
      Complain(faults, exit, "the exit lies amid the board");
    }
  }
}

// What can be seen shall lead past something, to the side or up.
void CheckTeleporters(const LevelData& level, const Site& site, Faults& faults) {
  if (level.HideSend) return;
  const Survey survey(level, site);
  for (const auto& [from, to] : survey.pipes) {
    const Cells skipped = Cells::Box(from.column, to.row + 1, 1, from.row - to.row - 1);
    if (from.column == to.column && from.row > to.row && survey.flowing.Holds(skipped))
      Complain(faults, from, "the teleporter only skips cells through which pieces fall anyhow");
  }
}

void CheckPonds(const LevelData& level, Faults& faults) {
  constexpr int kForAWhile = 9;
  if (level.DuckTotalNum >= kForAWhile || AsksFor(level, "RubberDuck")) return;
  if (CellsWhere(level, [](int code) { return code == kDuck; }))
    faults.emplace_back("the pond is soon empty for good: DuckTotalNum is too low");
}

void CheckBuried(const LevelData& level, const Site& site, Faults& faults) {
  const Cells covers = CoversOf(level, site);
  const Cells forGood = CellsWhere(level, [](int code) {  // a puzzle may hide a flower bed
    return StuffOf(kMap, code).role == Role::Fixture || StuffOf(kMap, code).Gives("Sunflower") > 0;
  });
  for (const DropLocation& item : level.AllDrop) {
    if (!IsBuried(item)) continue;
    if (!(CellsOf(item) & covers))
      Complain(faults, item, fmt::format("{} lies bare, and leaves with the first move", item.dropName));
    if (CellsOf(item) & forGood)
      Complain(faults, item, fmt::format("{} lies below what stays for good", item.dropName));
  }
}

}  // namespace

std::vector<std::string> IdleGuns(const LevelData& level, const Site& site) {
  Faults faults;
  const Cells things = CellsWhere(level, [](int code) { return IsCell(code) && code != kJewel; });
  const Cells targets = (things | (CoversOf(level, site) & CellsWhere(level, IsCell))) - site.perches;
  for (const SC& gun : level.SuperCell) {
    if (gun.show == 1 && gun.templateName.starts_with("RG") && !AsksFor(level, "RG") &&
        !(LineOfFire(gun) & targets))
      Complain(faults, gun, "the gun's rocket meets only plain pieces");
  }
  return faults;
}

Faults PurposeFaults(const LevelData& level) {
  const Site site(level);
  Faults faults;
  CheckGuns(level, site, faults);
  CheckDroppers(level, faults);
  CheckExits(level, site, faults);
  CheckTeleporters(level, site, faults);
  CheckPonds(level, faults);
  CheckBuried(level, site, faults);
  return faults;
}

}  // namespace workshop
