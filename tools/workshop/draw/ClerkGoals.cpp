#include "workshop/draw/Clerk.h"

namespace workshop {

void Clerk::TakeBinds(Sheet sheet) {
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

void Clerk::TakeCount(Sheet sheet, const Binds::Count& count) {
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
void Clerk::TakeSettings() {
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

bool Clerk::IsOwed(Item item) const {
  return (IsRequired(item) || _wanted.contains(item)) && !Has(item) && IsFree(item) && IsPlaced(item);
}

// Leaves come last: they may lie under the others.
std::vector<Goal> Clerk::GoalsInOrder() const {
  std::vector<Goal> goals = _brief.goals;
  std::erase_if(goals, [](const Goal& goal) { return goal.name == "LeavesSpread"; });
  std::ranges::stable_partition(goals, [](const Goal& goal) {
    return goal.name == "GoldenDoll" || goal.name == "GiftBox" || goal.name == "fruit";
  });
  std::ranges::stable_partition(goals, [](const Goal& goal) { return goal.name != "Leaves"; });
  return goals;
}

bool Clerk::IsCrowded() const {
  int cells = 0;
  for (const Goal& goal : _brief.goals) cells += goal.count;
  return _brief.Asks("Leaves") && !_brief.Allows(kDown, 6) && !_brief.Allows(kDown, 7) &&
         cells > Room() * _random.Range(0.7f, 1.2f);
}

// One that is likely to do, and now and then some of its family.
void Clerk::AddSources(std::vector<Item>& sources, const Goal& goal, int missing) {
  const std::vector<Item> all = Where([&](Item item) {
    return Gives(item, goal.name) > 0 && Suits(item) && IsPlaced(item) && item.Kind().family != "puzzle" &&
           (item.code != kDuck || goal.name == "RubberDuck");
  });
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
  if (std::ranges::all_of(sources, [&](Item item) {
        return (Favor(item) < 1 || (item.Kind().hits > 1 && _ease > 0.7f)) &&
               Gives(item, goal.name) < kEndless;
      })) {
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
    if (!more || (more->Kind().hits > lead.Kind().hits && _random.Chance(2 * _ease - 1))) break;
    sources.push_back(*more);
  }
}

void Clerk::Meet(const Goal& goal) {
  std::vector<Item> sources = Where([&](Item item) { return Gives(item, goal.name) > 0 && IsOwed(item); });
  int missing = goal.count - Stock(goal.name);
  if (goal.name == "fruit" && _brief.level.BananaDrop && IsFree({kMap, kFruit}) &&
      (!sources.empty() || _random.Chance(0.4f + _ease)))
    missing = goal.count - Has({kMap, kFruit}) - Has({kMap, kFruit + 1});
  if (const Item duck{kMap, kDuck};
      goal.name != "RubberDuck" && Gives(duck, goal.name) > 0 && (Has(duck) || IsOwed(duck))) {
    // What ducks throw comes slowly.
    std::erase(sources, duck);
    missing = std::lround(goal.count * std::clamp(_ease + _random.Range(-0.4f, 0.4f), 0.0f, 1.0f)) -
              SupplyBesideBoard(_brief.level, goal.name);
  }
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
    const bool hasSpares = _ease > 1 && goal.name != "fruit" && _random.Chance(2 * (_ease - 1));
    Share(missing + (hasSpares ? Even(missing * 0.15f) : 0), sources,
          [&](Item item) { return Gives(item, goal.name); });
  }
}

void Clerk::AddWalkers(const Goal& goal, int missing) {
  for (int path = 0; path < 4 && missing > 0; ++path) {
    const Item walker{kMap, (goal.name == "Golf" ? 2158 : 2172) + path};
    if (!IsFree(walker) || Has(walker)) continue;
    Add(walker, 1);
    missing -= goal.name == "Golf" ? 1 : 2;
  }
}

}  // namespace workshop
