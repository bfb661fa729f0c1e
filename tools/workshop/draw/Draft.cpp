#include "workshop/draw/Draft.h"

#include <algorithm>
#include <cmath>

#include "workshop/check/Survey.h"

namespace workshop {
namespace {

Cells CellsWhere(const LevelData& level, Sheet sheet, auto fits) {
  Cells cells;
  for (const Spot at : Cells::Box(0, 0, level.Columns, level.Rows)) {
    const int code = SheetOf(level, sheet).Get(at.column, at.row);
    if (fits(code, StuffOf(sheet, code))) cells |= Cells::At(at);
  }
  return cells;
}

Cells Taken(const LevelData& level, Sheet sheet) {
  return CellsWhere(level, sheet, [](int code, const Stuff&) { return code != 0; });
}

}  // namespace

Draft::Draft(const Brief& brief, Bill bill, Patterns patterns, Manner manner, const Idea* idea, float ease,
             engine::Random& random)
    : level(brief.level),
      _brief(brief),
      _bill(std::move(bill)),
      _patterns(std::move(patterns)),
      _places(PlacesFor(manner, brief.width, brief.height)),
      _idea(idea),
      _ease(ease),
      _random(random),
      _free(brief.area),
      _clear(brief.clear),
      _gaps(brief.gaps) {
  if (_idea) _fields = _idea->fields;
}

bool Draft::LayOut() {
  _random.Shuffle(_bill.lots);
  LayBoundCells();
  const bool fixturesFirst = _gaps || (Shut().Count() > _bill.voids),
             figuresFirst = _bill.groundCells || _random.Chance(0.4f);
  if (figuresFirst && !(LayPaths() && LayFigures())) return false;
  if (_bill.groundCells && !RecountVoids()) return false;
  if (fixturesFirst && !LayLots(kMap, Role::Fixture, Role::Fixture)) return false;
  if (!LayOutline() || !LayLots(kMap, Role::Hole, Role::Hole)) return false;
  if (!figuresFirst && !(LayPaths() && LayFigures())) return false;
  if (!LayLots(kMap, Role::Fruit, Role::Fruit) || !LayLots(kMap, Role::Fixture, Role::Block)) return false;
  if (!LayLots(kMap, Role::Loose, Role::Chained) || !LayLots(kMap, Role::Jewel, Role::Jewel)) return false;
  LayGround();
  _brief.Complete(level);
  return LayLots(kTop, Role::Chained, Role::Veil) && LayLots(kDown, Role::Veil, Role::Veil);
}

void Draft::Put(Sheet sheet, Cells cells, int code) {
  for (const Spot at : cells) SheetOf(level, sheet).Set(at.column, at.row, code);
  if (sheet == kMap) _free -= cells;
}

void Draft::LayBoundCells() {
  const auto lay = [&](Sheet sheet, Spot at, int code) {
    if (sheet == kMap && !_free.Has(at)) return;
    const Stuff& stuff = StuffOf(sheet, code);
    if (stuff.Area() > 1) Stamp({code, stuff.width, stuff.height}, at);
    Put(sheet, Cells::At(at), code);
    if (sheet == kMap && code == kVoid) --_bill.voids;
    if (sheet == kMap && _bill.figures.contains(code)) --_bill.figures[code];
    for (Lot& lot : _bill.lots) {
      if (lot.sheet == sheet && lot.shares.contains(code) && --lot.shares[code] == 0) lot.shares.erase(code);
    }
  };
  for (const Sheet sheet : kSheets) {
    for (const auto& [column, row, code] : _brief.BindsOf(sheet).cells) lay(sheet, {column, row}, code);
  }
  for (const Spot perch : _brief.site.perches) {
    const bool hasEmpty =
        std::ranges::any_of(_bill.lots, [](const Lot& lot) { return lot.shares.contains(kEmpty); });
    if (hasEmpty) lay(kMap, perch, kEmpty);
  }
  std::erase_if(_bill.lots, [](const Lot& lot) { return lot.shares.empty(); });
}

bool Draft::RecountVoids() {
  _bill.voids = _free.Count() - *_bill.groundCells +
                std::ranges::count_if(_brief.BindsOf(kMap).cells, [&](const Binds::Cell& cell) {
                  const std::string& family = StuffOf(kMap, cell.code).family;
                  return family == "jewel" || family == "tinted";
                });
  for (const Lot& lot : _bill.lots)
    _bill.voids -= lot.sheet == kMap && lot.fixedSum && lot.Kind().family != "tinted" ? lot.Sum() : 0;
  return _bill.voids >= 0;
}

// Columns without a drop point keep their top, and those of fruit their foot. What the lists cut out on one
// side is cut out on the other, too, where that can be.
bool Draft::LayOutline() {
  Want want{.room = _free - _brief.needed - _lanes,
            .least = _bill.voids,
            .most = _bill.voids,
            .wish = Shut(),
            .atEdge = true};
  const Cells both = _patterns.Paired(Shut()) & want.room;
  if ((!_bill.fixedVoids || both.Count() <= _bill.voids) && _random.Chance(0.6f)) want.wish = both;
  if (!_bill.fixedVoids) {
    want.most = std::max(_bill.voids + 2, both.Count());
    want.least =
        std::max(_bill.voids - 4 - (_brief.gaps - _free).Count(), std::min(Shut().Count(), _bill.voids));
    want.least = std::min(want.least, want.room.Count());
  }
  if (_idea) {
    want.wish = (Shut() | (_brief.area - _idea->cells)) & want.room;
    if (!_bill.fixedVoids) want.least = want.most = want.wish.Count();
  }
  want.shun = _brief.site.curtained | Cells::Box(1, level.Rows - 1, _brief.width - 2, 1);
  for (const Spot entry : _brief.site.entries) want.shun |= Cells::At(entry.column, entry.row - 1);
  if (level.BananaCount > 0 || _brief.Asks("Parrot")) want.shun |= Cells::Row(0);
  want.shun -= want.wish;
  const std::optional<Cells> voids = _patterns.Find(want);
  if (!voids) return false;
  Put(kMap, *voids, kVoid);

  // Where a column goes on below a void, pieces shall fall across it.
  if (_brief.Allows(kMap, kHole) && _brief.BindsOf(kMap).census.empty() &&
      _brief.BindsOf(kMap).counts.empty()) {
    for (const Spot at : *voids - want.wish) {
      const Cells column = (_brief.area - *voids) & Cells::Column(at.column);
      const Cells below = column & Cells::Box(at.column, 0, 1, at.row);
      if (below && below != column) Put(kMap, Cells::At(at), kHole);
    }
  }
  return true;
}

bool Draft::LayLots(Sheet sheet, Role from, Role to) {
  std::vector<Lot>& lots = _bill.lots;
  const auto isLast = [&](const Lot& lot) {
    return lot.shares.contains(_bill.ground) * 2 + (lot.Kind().family == "tinted");
  };
  std::ranges::stable_sort(lots, {}, isLast);
  for (auto lot = lots.begin(); lot != lots.end();) {
    if (lot->sheet != sheet || lot->Kind().role < from || lot->Kind().role > to) {
      ++lot;
    } else if (Lay(*lot)) {
      lot = lots.erase(lot);
    } else {
      return false;
    }
  }
  return true;
}

// Cells with another one above and below.
Cells Draft::PassageRoom() const {
  Cells above, below;
  for (int rows = 1; rows < level.Rows; ++rows) {
    above |= _free.Moved(0, rows);
    below |= _free.Moved(0, -rows);
  }
  return above & below;
}

Want Draft::WantFor(const Lot& lot) {
  const Stuff& stuff = lot.Kind();
  const Site& site = _brief.site;
  const Cells lidded = Taken(level, kTop);
  Want want{.room = stuff.role == Role::Jewel ? _free : _free - site.perches,
            .favor = _places,
            .height = _places ? _random.Range(-0.2f, 0.3f) : _random.Range(-1.0f, -0.1f)};
  if (stuff.role <= Role::Fixture) want.room -= _clear | _lanes;
  if (stuff.role == Role::Hole) want.room -= _brief.needed;
  if (stuff.role != Role::Jewel && stuff.role != Role::Loose) want.room -= _brief.seats;
  if (stuff.role == Role::Hole && (want.room & PassageRoom()).Count() >= lot.Sum())
    want.room &= PassageRoom();
  if (stuff.role <= Role::Block) {
    want.wish = Shut();
    want.shun = site.Passages() | lidded | _lanes | site.marked | Cells::Row(level.Rows - 1);
  }
  if (stuff.role == Role::Hole) want.height = 0;
  if (stuff.role == Role::Hole || stuff.role == Role::Jewel) want.favor = {};
  if (stuff.role == Role::Loose) want.shun = _lanes;
  if (stuff.role == Role::Fruit && stuff.family != "Parrot")
    want.room -= site.exits | Cells::Row(0);  // or it would leave before the first move
  if (stuff.role == Role::Fruit)
    want.height = stuff.family == "Parrot" ? -0.3f : (_ease < 0.85f ? 2.5f : std::lerp(6.0f, 0.0f, _ease));
  if (stuff.family == "tinted" || stuff.special) want.height = _random.Range(-0.3f, 0.8f);
  if (stuff.Gives("Leaves") == 1 ||
      (stuff.role == Role::Block && !_brief.Allows(kDown, 6) && !_brief.Allows(kDown, 7)))
    want.wish |= site.buried;
  if (stuff.family == "lilipad" && site.awaitsLilyPads) {
    want.shun |= site.curtained;
  } else if (!stuff.Matches() && stuff.role > Role::Fixture && _random.Chance(1.2f - _ease)) {
    want.wish |= site.curtained;
  }
  if (stuff.special || stuff.role == Role::Fixture) want.shun |= site.curtained;

  if (_brief.Asks("LeavesSpread") && CountsOnceSpread(lot.shares.begin()->first) && _random.Chance(0.6f)) {
    want.wish = site.spread;
    want.shun -= site.spread;
  }
  return want;
}

Want Draft::WantForCover(const Lot& lot) const {
  const Stuff& stuff = lot.Kind();
  const auto where = [&](auto fits) {
    return CellsWhere(level, kMap, [&](int, const Stuff& under) { return fits(under); });
  };
  const Cells cells =
      where([](const Stuff& under) { return under.role > Role::Hole; }) - Taken(level, lot.sheet);
  const Cells open = cells - where([](const Stuff& under) { return under.role == Role::Fixture; });
  const Cells pieces =
      (open & where([](const Stuff& under) { return under.TakesPieces() && under.role != Role::Fruit; })) -
      _brief.site.perches;
  const Cells jewels = pieces & where([](const Stuff& under) { return under.role == Role::Jewel; });
  const bool wantsJewels = stuff.role == Role::Chained || stuff.family == "HairBall";

  Want want{.favor = lot.sheet == kTop ? _places : Cells(),
            .height = lot.sheet != kTop ? -0.3f
                      : _places         ? 0.0f
                                        : -0.9f};
  const Cells leaves = where([](const Stuff& under) { return under.Gives("Leaves") == 1; });
  const Cells best = lot.sheet == kDown ? open - leaves - _brief.site.perches : wantsJewels ? jewels : pieces;
  for (const Cells room : {best, lot.sheet == kTop ? pieces : open, open, cells}) {
    if (want.room.Count() < (lot.fixedSum ? lot.Sum() : std::ssize(lot.shares))) want.room = room;
  }
  if (stuff.role == Role::Lid) want.shun = _brief.site.Passages() | _brief.site.curtained | _lanes;
  if (lot.sheet == kTop) want.wish = where([](const Stuff& under) { return under.family == "empty"; });
  if (stuff.role == Role::Lid && !_brief.Allows(kDown, 6) && !_brief.Allows(kDown, 7))
    want.wish |= _brief.site.buried - leaves;
  if (lot.sheet == kDown) want.wish = _brief.site.buried;
  if (stuff.family == "Succulent")
    want.wish = CellsWhere(level, kMap, [](int code, const Stuff&) { return code == kSucculent; });
  return want;
}

// The field that is nearest to that size; none if all are far from it.
Cells Draft::TakeField(int size) {
  constexpr float kFarthest = 2.5f;
  const auto distance = [size](Cells field) {
    return std::abs(std::log(static_cast<float>(field.Count()) / static_cast<float>(std::max(size, 1))));
  };
  const auto nearest = std::ranges::min_element(_fields, {}, distance);
  if (nearest == _fields.end() || distance(*nearest) > std::log(kFarthest)) return {};
  const Cells field = *nearest;
  _fields.erase(nearest);
  return field;
}

bool Draft::Lay(const Lot& lot) {
  Want want = lot.sheet == kMap ? WantFor(lot) : WantForCover(lot);
  if (const Role role = lot.Kind().role; role != Role::Hole && role != Role::Jewel && !want.wish) {
    want.wish = TakeField(lot.Sum()) & want.room;
    if (want.wish) want.favor = {}, want.height = 0;
  }
  want.least = want.most = lot.Sum();
  want.checkered = lot.checkered;
  if (!lot.fixedSum) {
    want.least = std::max<int>(lot.shares.size(), std::min(lot.Sum() * 3 / 4, want.room.Count()));
    want.most = lot.Sum() * 5 / 4 + 1;
  }
  if (lot.sheet == kMap && lot.shares.contains(_bill.ground))
    want = {.room = _free, .least = _free.Count(), .most = _free.Count()};
  const std::optional<Cells> shape = _patterns.Find(want);
  if (!shape) return false;
  _patterns.Note(*shape);
  return Divide(lot, *shape);
}

// The toughest codes take the lowest or innermost part of a shape.
bool Draft::Divide(const Lot& lot, Cells shape) {
  std::vector<std::pair<int, int>> shares(lot.shares.begin(), lot.shares.end());
  _random.Shuffle(shares);
  std::ranges::stable_sort(shares, std::greater(),
                           [&](const auto& share) { return StuffOf(lot.sheet, share.first).hits; });
  if (shape.Count() < std::ssize(shares)) return false;
  const bool isGroup =
      lot.Kind().family == "Tortoise" || lot.Kind().family == "puzzle" || lot.Kind().family == "ButtonBlack";
  const bool checkered = (lot.Kind().Matches() && lot.Kind().color > 0) ||
                         (!isGroup && shares.size() == 2 && _random.Chance(0.2f));
  int sum = lot.Sum();
  for (std::size_t i = 0; i + 1 < shares.size(); ++i) {
    const auto [code, count] = shares[i];
    const int most = shape.Count() - static_cast<int>(shares.size() - 1 - i);
    const int fair = std::clamp(count * shape.Count() / sum, 1, most), slack = lot.fixedShares ? 0
                                                                               : checkered     ? 1
                                                                                               : fair / 3 + 1;
    const auto part = _patterns.Find({.room = shape,
                                      .least = std::max(1, fair - slack),
                                      .most = std::min(most, fair + slack),
                                      .height = -0.4f,
                                      .checkered = checkered});
    if (!part) return false;
    Put(lot.sheet, *part, code);
    shape -= *part;
    sum -= count;
  }
  Put(lot.sheet, shape, shares.back().first);
  return true;
}

void Draft::LayGround() { Put(kMap, _free, _bill.ground); }

}  // namespace workshop
