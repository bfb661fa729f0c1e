#include "workshop/draw/Bill.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "levels/LevelFields.h"
#include "workshop/draw/Staples.h"

namespace workshop {
namespace {

constexpr int kDuck = 601, kLottery = 867, kSucculent = 9017;

bool IsFigure(const Stuff& stuff) {
  return stuff.Area() > 1 || (stuff.role >= Role::Filler && stuff.role <= Role::Teleporter);
}

bool IsOpen(int code) { return CountOpenCells(Grid<int>(1, 1, code)) > 0; }

int Even(float number) { return std::max(2, 2 * static_cast<int>(std::lround(number / 2))); }

class Clerk {
 public:
  Clerk(const Brief& brief, float ease, engine::Random& random)
      : _brief(brief), _ease(ease), _random(random) {}

  std::optional<Bill> Work() {
    for (const Sheet sheet : {kMap, kTop, kDown}) TakeBinds(sheet);
    TakeSettings();
    for (const Goal& goal : GoalsInOrder()) Meet(goal);
    ChooseLengths();
    for (const Sheet sheet : {kMap, kTop, kDown}) TakeRequired(sheet);
    Bury();
    for (const Sheet sheet : {kTop, kDown}) UseSheet(sheet);
    Garnish();
    MakeRoomForSpread();
    Pad();
    if (!ShareRoom()) return std::nullopt;
    Pack();
    return _bill;
  }

 private:
  // --- The books ---

  int Gives(Item item, std::string_view goal) const {
    return item.sheet == kMap ? SupplyOfCode(_brief.level, item.code, goal) : item.Kind().Gives(goal);
  }
  int Has(Item item) const {
    return _tally[item.sheet].contains(item.code) ? _tally[item.sheet].at(item.code) : 0;
  }
  bool IsFree(Item item) const { return _brief.Allows(item.sheet, item.code) && !_counted.contains(item); }
  bool Suits(Item item) const {
    const int color = item.Kind().color;
    return IsFree(item) && (color <= _brief.level.JewelTypes ||
                            (item.Kind().role == Role::Block && _brief.Asks(kColorNames[color - 1])));
  }
  bool IsRequired(Item item) const { return _brief.Required(item.sheet).contains(item.code); }
  bool CountsForAGoal(Item item) const {
    return std::ranges::any_of(_brief.goals, [&](const Goal& goal) {
      return goal.name != "LeavesSpread" && Gives(item, goal.name) > 0;
    });
  }
  void Add(Item item, int count) {
    if (count > 0) _tally[item.sheet][item.code] += count;
  }
  void AddAbout(Item item, int count) {
    if (!Has(item)) _loose.insert(item);
    Add(item, count);
  }

  int Stock(std::string_view goal) const {
    int stock = Supply(_brief.level, goal);
    for (const Sheet sheet : {kMap, kTop, kDown}) {
      for (const auto [code, count] : _tally[sheet]) stock += count * Gives({sheet, code}, goal);
    }
    return stock;
  }

  int CellsOf(Sheet sheet, auto fits) const {
    const bool isCounted = !_brief.BindsOf(sheet).census.empty();
    int cells = 0;
    for (const auto [code, count] : _tally[sheet]) {
      const Stuff& stuff = StuffOf(sheet, code);
      const int each = isCounted                  ? 1
                       : stuff.role == Role::Head ? 1 + _bill.tailLength
                       : stuff.family == "Weeder" ? _bill.pathLength
                                                  : stuff.Area();
      cells += fits(code, stuff) ? count * each : 0;
    }
    return cells;
  }
  int CellsOf(Sheet sheet) const {
    return CellsOf(sheet, [](int, const Stuff&) { return true; });
  }
  int Room() const { return (_brief.area - _brief.sky).Count() - _brief.gaps.Count() / 2; }
  int Spare() const {
    return Room() - WantedJewels() -
           CellsOf(kMap, [](int, const Stuff& stuff) { return stuff.role != Role::Jewel; }) -
           CellsOf(kTop, [](int, const Stuff& stuff) { return stuff.role == Role::Lid; }) / 2 -
           _brief.site.curtained.Count() / 2;
  }
  int WantedJewels() const {
    return std::max(_brief.binds.openCells.value_or(0), static_cast<int>(std::lerp(20.0f, 44.0f, _ease)));
  }

  // --- Choosing ---

  std::optional<Item> Choose(const std::vector<Item>& items, auto weight) {
    std::optional<Item> chosen;
    float sum = 0;
    for (const Item item : items) {
      const float aim = std::lerp(3.2f, 0.4f, _ease);
      const float share = weight(item) * Favor(item) * std::exp(-1.3f * std::abs(item.Kind().hits - aim));
      if (share > 0 && _random.Real() * (sum += share) <= share) chosen = item;
    }
    return chosen;
  }
  std::optional<Item> Choose(const std::vector<Item>& items) {
    return Choose(items, [](Item) { return 1.0f; });
  }

  std::vector<Item> Where(auto fits) const {
    std::vector<Item> items;
    std::ranges::copy_if(AllItems(), std::back_inserter(items), fits);
    return items;
  }

  // Each at least once, in pairs where that can be, and as little beyond the amount as can be.
  void Share(int amount, const std::vector<Item>& items, auto worth) {
    std::vector<int> best, counts(items.size());
    int bestCost = kEndless;
    for (int tries = 0; tries < 24 && !items.empty(); ++tries) {
      int left = amount, cost = 0;
      const int first = _random.Range(0, std::ssize(items));
      for (int i = std::ssize(items); i > 0; --i) {
        const int index = (first + i) % std::ssize(items), each = worth(items[index]);
        const float fair = static_cast<float>(left) / i / each * _random.Range(0.6f, 1.4f);
        counts[index] = std::max(1, i == 1      ? (left + each - 1) / each
                                    : tries % 3 ? Even(fair)
                                                : static_cast<int>(fair));
        left -= counts[index] * each;
        cost += counts[index] % 2;
      }
      if (cost -= 3 * left; cost < bestCost) bestCost = cost, best = counts;
    }
    for (std::size_t i = 0; i < best.size(); ++i) Add(items[i], best[i]);
  }

  // --- What is bound ---

  void TakeBinds(Sheet sheet) {
    const Binds::OfLayer& binds = _brief.BindsOf(sheet);
    if (binds.given) return;
    for (const auto [code, count] : binds.census) {
      if (code != kVoid) Add({sheet, code}, count);
      _counted.insert({sheet, code});
    }
    if (!binds.census.empty()) return;
    std::vector<Binds::Count> counts = binds.counts;
    std::ranges::stable_sort(counts, {}, [](const Binds::Count& count) {
      return count.codes.empty() ? kEndless : count.codes.size();
    });
    for (const Binds::Count& count : counts) TakeCount(sheet, count);
  }

  void TakeCount(Sheet sheet, const Binds::Count& count) {
    if (count.codes.empty() && sheet == kMap) return void(_cells = count.least);
    const auto isNamed = [&](int code) { return count.codes.empty() || count.codes.contains(code); };
    const auto stands = [&](Item item) {
      return item.sheet == sheet && isNamed(item.code) && IsFree(item) && IsPlaced(item);
    };
    const std::vector<Item> named = Where(stands);
    std::vector<Item> items = Where([&](Item item) { return stands(item) && IsRequired(item); });
    if (items.empty()) {
      const auto one = Choose(
          named, [&](Item item) { return (CountsForAGoal(item) ? 1 : 0.01f) * (Suits(item) ? 1 : 0.01f); });
      if (one) items.push_back(*one);
    }
    if (count.least != count.most) return _wanted.insert(items.begin(), items.end());

    const bool withFillers =
        std::ranges::any_of(count.codes, [&](int code) { return StuffOf(sheet, code).role == Role::Filler; });
    int left = count.least;
    for (const auto [code, has] : _tally[sheet]) left -= isNamed(code) ? has : 0;
    if (left > 0) Share(left, items, [&](Item item) { return withFillers ? item.Kind().Area() : 1; });
    _counted.insert(named.begin(), named.end());
  }

  // What the record's settings and lists speak of.
  void TakeSettings() {
    const LevelData& level = _brief.level;
    if (IsFree({kMap, kEmpty}) && _brief.binds.openCells != 0)
      Add({kMap, kEmpty}, (_brief.site.perches & _brief.area).Count());
    const int puzzles[] = {level.PuzzleType, level.PuzzleType2, level.PuzzleType3, level.PuzzleType4};
    const int tiles = _random.Range(2, 7 - static_cast<int>(2 * _ease));
    for (int i = 0; i < 4; ++i) {
      const auto isTile = [&](Item item) {
        return item.Kind().family == "puzzle" && item.code / 100 == i && IsFree(item);
      };
      const auto tile = Choose(Where(isTile), [&](Item item) {
        return IsRequired(item) || _wanted.contains(item) ? 1000.0f : 1.0f;
      });
      if (tile && puzzles[i] >= 0 && level.PuzzleHide) Add(*tile, tiles);
    }
    if (!level.DuckType.empty() && IsFree({kMap, kDuck})) _wanted.insert({kMap, kDuck});
    if (!level.Lottery.empty() && IsFree({kMap, kLottery})) _wanted.insert({kMap, kLottery});
    if (_brief.Asks("Succulent") && IsFree({kMap, kSucculent})) _wanted.insert({kMap, kSucculent});
    if (level.BombPhase > 0) {
      if (const auto bomb =
              Choose(Where([&](Item item) { return item.Kind().family == "bomb" && Suits(item); })))
        _wanted.insert(*bomb);
    }
  }

  bool IsOwed(Item item) const {
    return (IsRequired(item) || _wanted.contains(item)) && !Has(item) && IsFree(item) && IsPlaced(item);
  }

  // --- What the objectives need ---

  // Leaves come last: they may lie under the others.
  std::vector<Goal> GoalsInOrder() const {
    std::vector<Goal> goals = _brief.goals;
    std::erase_if(goals, [](const Goal& goal) { return goal.name == "LeavesSpread"; });
    std::ranges::stable_partition(goals, [](const Goal& goal) {
      return goal.name == "GoldenDoll" || goal.name == "GiftBox" || goal.name == "fruit";
    });
    std::ranges::stable_partition(goals, [](const Goal& goal) { return goal.name != "Leaves"; });
    return goals;
  }

  bool IsCrowded() const {
    int cells = 0;
    for (const Goal& goal : _brief.goals) cells += goal.count;
    return _brief.Asks("Leaves") && !_brief.Allows(kDown, 6) && !_brief.Allows(kDown, 7) &&
           cells > Room() * _random.Range(0.7f, 1.2f);
  }

  // One that is likely to do, and now and then some of its family.
  void AddSources(std::vector<Item>& sources, const Goal& goal, int missing) {
    const std::vector<Item> all =
        Where([&](Item item) { return Gives(item, goal.name) > 0 && Suits(item) && IsPlaced(item); });
    const bool isCrowded = IsCrowded();
    const auto weight = [&](Item item) {
      const int each = Gives(item, goal.name);
      const bool wouldBeEmpty =
          item.sheet != kMap && _brief.BindsOf(item.sheet).used == true && _tally[item.sheet].empty();
      const bool hasLeaves = goal.name != "Leaves" && Gives(item, "Leaves") > 0;
      const bool spoilsAnother = std::ranges::any_of(_brief.goals, [&](const Goal& other) {
        return other.name != goal.name && !other.name.starts_with("Leaves") && Gives(item, other.name) > 0;
      });
      const bool fits =
          each == kEndless || (missing % each == 0 && missing / each * item.Kind().Area() < Room());
      const bool isOnlyFit = each < kEndless && item.Kind().role != Role::Jewel && item.sheet == kMap &&
                             missing / each > Spare() + 12;
      return (wouldBeEmpty ? 100 : 1) * (hasLeaves && isCrowded ? 300 : 1) * (spoilsAnother ? 0.02f : 1) *
             (fits ? 1 : 0.03f) * (isOnlyFit ? 0.1f : 1) *
             (each == kEndless && goal.name == "Leaves" && missing > 24 ? 0.002f : 1);
    };
    if (std::ranges::all_of(
            sources, [&](Item item) { return Favor(item) < 1 && Gives(item, goal.name) < kEndless; })) {
      if (const auto lead = Choose(all, weight); lead && !std::ranges::count(sources, *lead))
        sources.push_back(*lead);
    }
    if (sources.empty()) return;
    const Item lead = sources.back();
    for (int kinds = KindsTogether(lead, missing, _random); std::ssize(sources) < kinds;) {
      const auto more = Choose(all, [&](Item item) {
        return item.sheet == lead.sheet && item.Kind().family == lead.Kind().family && Favor(item) >= 1 &&
                       !std::ranges::count(sources, item)
                   ? 1.0f
                   : 0.0f;
      });
      if (!more) break;
      sources.push_back(*more);
    }
  }

  void Meet(const Goal& goal) {
    std::vector<Item> sources = Where([&](Item item) { return Gives(item, goal.name) > 0 && IsOwed(item); });
    int missing = goal.count - Stock(goal.name);
    if (goal.name == "fruit" && _brief.level.BananaDrop && IsFree({kMap, kFruit}) &&
        (!sources.empty() || _random.Chance(0.4f + _ease)))
      missing = goal.count - Has({kMap, kFruit}) - Has({kMap, kFruit + 1});
    if (missing <= 0) return;
    if (_brief.level.LevelNumber > kLastOfRoad && missing > 60)
      missing = goal.name == "fruit" ? 2 : 6;  // a trial of the rules
    if (goal.name == "Golf" || goal.name == "Weeder") return AddWalkers(goal, missing);

    AddSources(sources, goal, missing);
    const auto isEndless = [&](Item item) { return Gives(item, goal.name) >= kEndless; };
    if (const int endless = std::ranges::count_if(sources, isEndless)) {
      for (const Item item : sources) {
        if (isEndless(item))
          AddAbout(item, Even(FountainCells(item, missing) * std::lerp(0.6f, 1.5f, _ease) / endless));
      }
    } else {
      Share(missing, sources, [&](Item item) { return Gives(item, goal.name); });
    }
  }

  void AddWalkers(const Goal& goal, int missing) {
    for (int path = 0; path < 4 && missing > 0; ++path) {
      const Item walker{kMap, (goal.name == "Golf" ? 2158 : 2172) + path};
      if (!IsFree(walker) || Has(walker)) continue;
      Add(walker, 1);
      missing -= goal.name == "Golf" ? 1 : 2;
    }
  }

  // --- The rest ---

  void ChooseLengths() {
    _bill.tailLength =
        std::max(1, static_cast<int>(std::lerp(6.0f, 2.5f, _ease) + _random.Range(-1.0f, 1.0f)));
    while (_bill.tailLength > 1 && Spare() < (_bill.tailLength > 2 ? 0 : -12)) --_bill.tailLength;
    const int walkers = std::ranges::count_if(
        _tally[kMap], [](const auto& share) { return StuffOf(kMap, share.first).role == Role::Walker; });
    _bill.pathLength =
        std::max(5, static_cast<int>(std::lerp(18.0f, 9.0f, _ease) / std::sqrt(std::max(walkers, 1)) +
                                     _random.Range(-1.0f, 2.0f)));
    while (_bill.pathLength > 5 && _brief.Asks("Weeder") && Spare() < 0) --_bill.pathLength;
  }

  void TakeRequired(Sheet sheet) {
    const std::vector<Item> owed = Where([&](Item item) { return item.sheet == sheet && IsOwed(item); });
    const int each = std::clamp(Spare() / std::max<int>(owed.size(), 1), 2, 12);
    for (const Item item : owed) {
      const Stuff& stuff = item.Kind();
      if (stuff.family == "tinted" || stuff.family == "jewel") continue;
      if (stuff.role == Role::Teleporter || stuff.role == Role::Walker || stuff.role == Role::Fruit) {
        Add(item, 1);
      } else if (IsFigure(stuff)) {
        Add(item, _random.Range(1, 3));
      } else if (item.code == kSucculent && _brief.Asks("Succulent")) {
        AddAbout(item,
                 Even(std::min<float>(CellsOf(kDown) * _random.Range(0.4f, 1.0f), std::max(Spare(), 6))));
      } else {
        const bool isFew =
            stuff.special || stuff.color > 0 || stuff.family == "trophy" || CountsForAGoal(item);
        AddAbout(item, isFew ? 2 * _random.Range(1, 3) : Even(each * _random.Range(0.5f, 1.1f)));
      }
    }
  }

  // Penguins lie under leaves where no block is left for them.
  void Bury() {
    const int buried = _brief.site.buried.Count();
    const auto isLeaves = [](int, const Stuff& stuff) { return stuff.Gives("Leaves") == 1; };
    if (buried == 0 || _brief.IsGiven(kDown) || CellsOf(kDown) + CellsOf(kMap, isLeaves) >= buried) return;
    const auto leaves =
        Choose(Where([&](Item item) {
                 return item.Kind().family == "Leaves" && item.sheet != kTop && IsFree(item);
               }),
               [](Item item) {
                 return item.sheet == kDown ? 1000.0f : item.Kind().role == Role::Jewel ? 1.0f : 0.01f;
               });
    if (!leaves || _brief.Asks("Leaves")) return;
    const int blocks = CellsOf(kMap, [](int, const Stuff& stuff) { return stuff.role != Role::Jewel; });
    AddAbout(*leaves, leaves->sheet == kDown
                          ? buried
                          : std::max(2, std::min(buried, Room() - blocks - 8) - CellsOf(kMap, isLeaves)));
  }

  void UseSheet(Sheet sheet) {
    if (_brief.BindsOf(sheet).used != true || _brief.IsGiven(sheet) || !_tally[sheet].empty()) return;
    const auto item =
        Choose(Where([&](Item one) { return one.sheet == sheet && Suits(one); }), [&](Item one) {
          return one.Kind().family == "Chain" || one.Kind().family == "Leaves" ? 1.0f
                 : one.Kind().family == "Reinforce"                            ? 0.3f
                                                                               : 0.002f;
        });
    if (item)
      AddAbout(*item, Even(sheet == kDown ? _random.Range(10.0f, 24.0f) : std::lerp(14.0f, 4.0f, _ease)));
  }

  // Something in the way where there is room to spare, and a gift where a level needs one.
  void Garnish() {
    const auto choose = [&](auto fits) {
      return Choose(
          Where([&](Item item) { return fits(item) && Suits(item) && !Has(item) && !CountsForAGoal(item); }));
    };
    if (IsFree({kMap, kHole}) && !Has({kMap, kHole}) && Spare() > 6 && _random.Chance(0.3f))
      AddAbout({kMap, kHole}, 2 * _random.Range(1, 4));
    for (int round = 0; round < 2; ++round) {
      const int spare = _brief.binds.openCells ? Room() - *_brief.binds.openCells - CellsOf(kMap) : Spare();
      if (spare < 12 ||
          (!_brief.binds.openCells && _random.Chance(_ease * (round + 1) - (spare - 12) / 40.0f)))
        break;
      if (const auto item = choose(IsHindrance))
        AddAbout(*item, Even(std::min(spare * _random.Range(0.4f, 0.8f), 22.0f)));
    }
    if (_random.Chance(3 * (_ease - 0.7f))) {
      if (const auto item = choose(IsGift)) AddAbout(*item, _ease > 0.95f ? 4 : 2);
    }
  }

  int Asked(std::string_view name) const {
    const auto goal = std::ranges::find(_brief.goals, name, &Goal::name);
    return goal == _brief.goals.end() ? 0 : goal->count;
  }
  int Spreadable() const {
    return CellsOf(kMap, [&](int code, const Stuff&) { return Gives({kMap, code}, "LeavesSpread") > 0; });
  }

  void MakeRoomForSpread() {
    for (const Item item : _loose) {
      if (item.sheet != kMap || Gives(item, "LeavesSpread") > 0) continue;
      const int lacking = Asked("LeavesSpread") - (_brief.area.Count() - CellsOf(kMap) + Spreadable());
      if (lacking > 0) _tally[kMap][item.code] = std::max(1, Has(item) - lacking);
    }
  }

  // Where few cells may hold plain jewels, the others hold jewels on leaves, or something that gets out of
  // the way.
  void Pad() {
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

  std::vector<Item> Tints() const {
    std::vector<Item> tints =
        Where([&](Item item) { return item.Kind().family == "tinted" && IsOwed(item); });
    const bool isGround = !_brief.Allows(kMap, kJewel) && _brief.binds.openCells != 0;
    for (const Item item :
         Where([&](Item one) { return one.Kind().family == "tinted" && Suits(one) && !IsOwed(one); })) {
      if (tints.size() == 1 || (isGround && tints.empty())) tints.push_back(item);
    }
    return tints;
  }

  // How many cells are void, and how many are left to plain jewels.
  bool ShareRoom() {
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
                 (_random.Chance(0.08f) ? 0 : 2 * _random.Range(outline > 8 ? 0 : 2, outline > 8 ? 6 : 9));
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
      ground =
          std::min(rest, std::max({Asked("LeavesSpread") - Spreadable(), covered, floored, 14 - matching}));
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
  bool WidenGround(int outline) {
    const auto most = std::ranges::max_element(_tally[kMap], {}, [&](const auto& share) {
      return StuffOf(kMap, share.first).Matches() * 1000 + IsFree({kMap, share.first}) * 2000 + share.second;
    });
    if (most == _tally[kMap].end()) return false;
    _bill.ground = most->first;
    if (IsFree({kMap, most->first})) _bill.voids = std::min(_bill.voids, outline + 2 * _random.Range(2, 10));
    if (!_brief.Allows(kMap, kVoid)) _bill.voids = 0;
    return true;
  }

  void Tint(const std::vector<Item>& tints, int ground, bool hasPlain) {
    if (tints.empty()) return;
    const bool isAll = !hasPlain || (!IsRequired({kMap, kJewel}) && tints.size() > 1 && _random.Chance(0.3f));
    const int cells = isAll ? ground : Even(ground * _random.Range(0.25f, 0.5f));
    for (const Item item : tints) AddAbout(item, std::max<int>(1, cells / tints.size()));
    if (isAll) _bill.ground = tints.front().code;
  }

  void Pack() {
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
      lot.checkered = wouldMatch || (stuff.role >= Role::Block && stuff.family != "tinted" &&
                                     lot.Sum() < 24 && _random.Chance(0.08f));
      _bill.lots.push_back(lot);
    }
  }

  const Brief& _brief;
  float _ease;
  engine::Random& _random;
  std::array<Tally, 3> _tally;
  std::set<Item> _counted;    // their number is bound
  std::set<Item> _loose;      // their number hardly matters
  std::set<Item> _wanted;     // besides the required ones
  std::optional<int> _cells;  // that aren't void, where that is bound
  bool _isExact = false;
  Bill _bill;
};

}  // namespace

int Lot::Sum() const {
  return std::accumulate(shares.begin(), shares.end(), 0,
                         [](int sum, const auto& share) { return sum + share.second; });
}

std::optional<Bill> MakeBill(const Brief& brief, float ease, engine::Random& random) {
  return Clerk(brief, ease, random).Work();
}

}  // namespace workshop
