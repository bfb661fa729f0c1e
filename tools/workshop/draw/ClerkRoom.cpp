#include "workshop/draw/Clerk.h"

namespace workshop {

int Clerk::Asked(std::string_view name) const {
  const auto goal = std::ranges::find(_brief.goals, name, &Goal::name);
  return goal == _brief.goals.end() ? 0 : goal->count;
}

int Clerk::Spreadable() const {
  return CellsOf(kMap, [&](int code, const Stuff&) { return Gives({kMap, code}, "LeavesSpread") > 0; });
}

void Clerk::MakeRoomForSpread() {
  for (const Item item : _loose) {
    if (item.sheet != kMap || Gives(item, "LeavesSpread") > 0) continue;
    const int lacking = Asked("LeavesSpread") - (_brief.area.Count() - CellsOf(kMap) + Spreadable());
    if (lacking > 0) _tally[kMap][item.code] = std::max(1, Has(item) - lacking);
  }
}

// Where few cells may hold plain jewels, the others hold jewels on leaves, or something that gets out of
// the way.
void Clerk::Pad() {
  if (!_brief.binds.openCells || !_brief.BindsOf(kMap).census.empty()) return;
  const int open = *_brief.binds.openCells;
  const int others = CellsOf(kMap, [](int code, const Stuff&) { return !IsOpen(code); });
  const int cells = Asked("LeavesSpread") > 0
                        ? Asked("LeavesSpread") + CellsOf(kMap) - Spreadable()
                        : std::max(Room() - 2 * _random.Range(2, 9), CellsOf(kDown) + 4);
  const int lacking = std::min(cells, _brief.area.Count()) - open - others;
  if (lacking < 1) return;
  const auto pad =
      Choose(Where([&](Item item) {
               return item.sheet == kMap && IsFree(item) && !IsOpen(item.code) && !IsFigure(item.Kind());
             }),
             [&](Item item) {
               const bool isJewel = item.Kind().role == Role::Jewel &&
                                    (item.Kind().family == "Leaves" || item.Kind().family == "random");
               return open < 14 && isJewel                         ? 1000
                      : IsHindrance(item) && !CountsForAGoal(item) ? (Has(item) ? 5.0f : 1.0f)
                                                                   : 0.0f;
             });
  if (pad) AddAbout(*pad, lacking);
}

std::vector<Item> Clerk::Tints() const {
  std::vector<Item> tints = Where([&](Item item) { return item.Kind().family == "tinted" && IsOwed(item); });
  const bool isGround = !_brief.Allows(kMap, kJewel) && _brief.binds.openCells != 0;
  for (const Item item :
       Where([&](Item one) { return one.Kind().family == "tinted" && Suits(one) && !IsOwed(one); })) {
    if (tints.size() == 1 || (isGround && tints.empty())) tints.push_back(item);
  }
  return tints;
}

// How many cells are void, and how many are left to plain jewels.
bool Clerk::ShareRoom() {
  const int rest = _brief.area.Count() - CellsOf(kMap);
  const std::vector<Item> tints = Tints();
  const bool hasPlain = IsFree({kMap, kJewel}), hasGround = hasPlain || !tints.empty();
  const int covered =
      CellsOf(kTop) - CellsOf(kMap, [](int, const Stuff& stuff) { return stuff.TakesPieces(); });
  const int floored = CellsOf(kDown) - CellsOf(kMap, [](int, const Stuff& stuff) {
                        return stuff.role > Role::Hole && stuff.role != Role::Fixture;
                      });
  const int matching = CellsOf(kMap, [](int, const Stuff& stuff) { return stuff.Matches(); });
  const int outline = (_brief.sky | _brief.gaps).Count();

  int ground = rest - outline -
               (_random.Chance(0.08f) ? 0 : 2 * _random.Range(outline > 8 ? 0 : 2, outline > 8 ? 8 : 13));
  ground = std::max({ground, covered, floored, std::min(WantedJewels() - matching, rest - outline - 4),
                     14 - matching, std::ssize(tints) > 0 ? 6 : 0});
  ground = std::clamp(ground, 0, std::max(rest, 0));
  _bill.fixedVoids = true;
  if (_brief.binds.openCells) {
    ground = *_brief.binds.openCells - CellsOf(kMap, [](int code, const Stuff&) { return IsOpen(code); });
  } else if (!hasGround) {
    ground = 0;
  } else if (!_brief.Allows(kMap, kVoid)) {
    ground = rest;
  } else if (_cells) {
    ground = *_cells - CellsOf(kMap);
  } else if (Asked("LeavesSpread") > 0) {
    const int spares = _ease > 1 ? 2 * _random.Range(0, 4) : 0;
    ground = std::min(
        rest, std::max({Asked("LeavesSpread") + spares - Spreadable(), covered, floored, 14 - matching}));
  } else {
    _bill.fixedVoids = false;
  }
  _bill.voids = rest - ground;
  _isExact = _bill.fixedVoids && (hasGround || _brief.binds.openCells);
  if (_isExact && _brief.BindsOf(kMap).census.empty()) _bill.groundCells = ground;
  if (ground < 0 || _bill.voids < 0 || (ground > 0 && !hasGround)) return false;
  if (!hasGround && !_isExact && _brief.BindsOf(kMap).census.empty()) return WidenGround(outline);
  Tint(tints, ground, hasPlain);
  return true;
}

// Where no plain jewel may stand, the most common of the other pieces takes their place.
bool Clerk::WidenGround(int outline) {
  const auto most = std::ranges::max_element(_tally[kMap], {}, [&](const auto& share) {
    return StuffOf(kMap, share.first).Matches() * 1000 + IsFree({kMap, share.first}) * 2000 + share.second;
  });
  if (most == _tally[kMap].end()) return false;
  _bill.ground = most->first;
  if (IsFree({kMap, most->first})) _bill.voids = std::min(_bill.voids, outline + 2 * _random.Range(2, 10));
  if (!_brief.Allows(kMap, kVoid)) _bill.voids = 0;
  return true;
}

void Clerk::Tint(const std::vector<Item>& tints, int ground, bool hasPlain) {
  if (tints.empty()) return;
  const bool isAll = !hasPlain || (!IsRequired({kMap, kJewel}) && tints.size() > 1 && _random.Chance(0.3f));
  const int cells = isAll ? ground : Even(ground * _random.Range(0.25f, 0.5f));
  for (const Item item : tints) AddAbout(item, std::max<int>(1, cells / tints.size()));
  if (isAll) _bill.ground = tints.front().code;
}

void Clerk::Pack() {
  std::map<std::tuple<Sheet, Role, std::string>, Lot> lots;
  for (const Sheet sheet : {kMap, kTop, kDown}) {
    for (const auto [code, count] : _tally[sheet]) {
      const Item item{sheet, code};
      const Stuff& stuff = item.Kind();
      if (IsFigure(stuff)) {
        _bill.figures[code] = count;
      } else if (sheet != kMap || code != kJewel) {
        const Lot fresh{
            .sheet = sheet,
            .fixedSum = _isExact && sheet == kMap && !(stuff.family == "tinted" && _loose.contains(item))};
        Lot& lot = lots.try_emplace({sheet, stuff.role, stuff.family}, fresh).first->second;
        lot.fixedShares |= _counted.contains(item) ||
                           (!lot.shares.empty() && lot.Kind().gives != stuff.gives) ||
                           stuff.family == "puzzle";
        lot.fixedSum |= !_loose.contains(item);
        lot.shares[code] = count;
      }
    }
  }
  for (auto& [key, lot] : lots) {
    const Stuff& stuff = lot.Kind();
    const bool wouldMatch = stuff.Matches() && stuff.color > 0 && lot.shares.size() == 1;
    lot.checkered =
        wouldMatch || lot.shares.contains(kOrb) || stuff.family == "bomb" ||
        (stuff.role >= Role::Block && stuff.family != "tinted" && lot.Sum() < 24 && _random.Chance(0.08f));
    _bill.lots.push_back(lot);
  }
}

}  // namespace workshop
