#pragma once

#include <algorithm>
#include <cmath>
#include <set>

#include "workshop/draw/Bill.h"
#include "workshop/draw/Staples.h"

namespace workshop {

// Writes one bill: first what is bound, then what the objectives need, then what there is room for.
class Clerk {
 public:
  Clerk(const Brief& brief, float ease, engine::Random& random)
      : _brief(brief), _ease(ease), _random(random) {}
  std::optional<Bill> Work();

 private:
  static bool IsFigure(const Stuff& stuff);
  static bool IsOpen(int code);
  static int Even(float number);

  // --- The books ---
  int Gives(Item item, std::string_view goal) const;
  int Has(Item item) const;
  bool IsFree(Item item) const { return _brief.Allows(item.sheet, item.code) && !_counted.contains(item); }
  bool Suits(Item item) const;
  bool IsRequired(Item item) const { return _brief.Required(item.sheet).contains(item.code); }
  bool CountsForAGoal(Item item) const;
  void Add(Item item, int count);
  void AddAbout(Item item, int count);
  int Stock(std::string_view goal) const;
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
  int CellsOf(Sheet sheet) const;
  int Room() const { return (_brief.area - _brief.sky).Count() - _brief.gaps.Count() / 2; }
  int Spare() const;
  int WantedJewels() const;

  // --- Choosing ---
  // The easier, the fewer of the tough ones.
  float Liking(Item item) const { return std::exp((0.4f - _ease) * item.Kind().hits); }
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
  std::optional<Item> Choose(const std::vector<Item>& items);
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
      float likings = 0;
      for (const Item item : items) likings += Liking(item);
      const int first = _random.Range(0, std::ssize(items));
      for (int i = std::ssize(items); i > 0; --i) {
        const int index = (first + i) % std::ssize(items), each = worth(items[index]);
        const float fair = left * Liking(items[index]) / likings / each * _random.Range(0.6f, 1.4f);
        likings -= Liking(items[index]);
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
  void TakeBinds(Sheet sheet);
  void TakeCount(Sheet sheet, const Binds::Count& count);
  void TakeSettings();
  bool IsOwed(Item item) const;

  // --- What the objectives need ---
  std::vector<Goal> GoalsInOrder() const;
  bool IsCrowded() const;
  void AddSources(std::vector<Item>& sources, const Goal& goal, int missing);
  void Meet(const Goal& goal);
  void AddWalkers(const Goal& goal, int missing);

  // --- What else stands there ---
  void ChooseLengths();
  void TakeRequired(Sheet sheet);
  void Bury();
  void UseSheet(Sheet sheet);
  void Garnish();

  // --- The room that is left ---
  int Asked(std::string_view name) const;
  int Spreadable() const;
  void MakeRoomForSpread();
  void Pad();
  std::vector<Item> Tints() const;
  bool ShareRoom();
  bool WidenGround(int outline);
  void Tint(const std::vector<Item>& tints, int ground, bool hasPlain);
  void Pack();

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

}  // namespace workshop
