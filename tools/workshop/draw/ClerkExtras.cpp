#include "workshop/draw/Clerk.h"

namespace workshop {

void Clerk::ChooseLengths() {
  _bill.tailLength = std::max(1, static_cast<int>(std::lerp(6.0f, 2.5f, _ease) + _random.Range(-1.0f, 1.0f)));
  while (_bill.tailLength > 1 && Spare() < (_bill.tailLength > 2 ? 0 : -12)) --_bill.tailLength;
  const int walkers = std::ranges::count_if(
      _tally[kMap], [](const auto& share) { return StuffOf(kMap, share.first).role == Role::Walker; });
  _bill.pathLength =
      std::max(5, static_cast<int>(std::lerp(18.0f, 9.0f, _ease) / std::sqrt(std::max(walkers, 1)) +
                                   _random.Range(-1.0f, 2.0f)));
  while (_bill.pathLength > 5 && _brief.Asks("Weeder") && Spare() < 0) --_bill.pathLength;
}

void Clerk::TakeRequired(Sheet sheet) {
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
      AddAbout(item, Even(std::min<float>(CellsOf(kDown) * _random.Range(0.4f, 1.0f), std::max(Spare(), 6))));
    } else {
      const bool isFew = stuff.special || stuff.color > 0 || stuff.family == "trophy" || CountsForAGoal(item);
      AddAbout(item, isFew || _random.Chance(2 * _ease - 1.5f) ? 2 * _random.Range(1, 3)
                                                               : Even(each * _random.Range(0.5f, 1.1f)));
    }
  }
}

// Penguins lie under leaves where no block is left for them.
void Clerk::Bury() {
  const int buried = _brief.site.buried.Count();
  const auto isLeaves = [](int, const Stuff& stuff) { return stuff.Gives("Leaves") == 1; };
  if (buried == 0 || _brief.IsGiven(kDown) || CellsOf(kDown) + CellsOf(kMap, isLeaves) >= buried) return;
  const auto leaves = Choose(
      Where([&](Item item) { return item.Kind().family == "Leaves" && item.sheet != kTop && IsFree(item); }),
      [](Item item) {
        return item.sheet == kDown ? 1000.0f : item.Kind().role == Role::Jewel ? 1.0f : 0.01f;
      });
  if (!leaves || _brief.Asks("Leaves")) return;
  const int blocks = CellsOf(kMap, [](int, const Stuff& stuff) { return stuff.role != Role::Jewel; });
  AddAbout(*leaves, leaves->sheet == kDown
                        ? buried
                        : std::max(2, std::min(buried, Room() - blocks - 8) - CellsOf(kMap, isLeaves)));
}

void Clerk::UseSheet(Sheet sheet) {
  if (_brief.BindsOf(sheet).used != true || _brief.IsGiven(sheet) || !_tally[sheet].empty()) return;
  const auto item = Choose(Where([&](Item one) { return one.sheet == sheet && Suits(one); }), [&](Item one) {
    return one.Kind().family == "Chain" || one.Kind().family == "Leaves" ? 1.0f
           : one.Kind().family == "Reinforce"                            ? 0.3f
                                                                         : 0.002f;
  });
  if (item)
    AddAbout(*item, Even(sheet == kDown ? _random.Range(10.0f, 24.0f) : std::lerp(14.0f, 4.0f, _ease)));
}

// Something in the way where there is room to spare, and a gift where a level needs one.
void Clerk::Garnish() {
  const auto choose = [&](auto fits) {
    return Choose(
        Where([&](Item item) { return fits(item) && Suits(item) && !Has(item) && !CountsForAGoal(item); }));
  };
  if (IsFree({kMap, kHole}) && !Has({kMap, kHole}) && Spare() > 6 && _random.Chance(0.3f))
    AddAbout({kMap, kHole}, 2 * _random.Range(1, 4));
  for (int round = 0; round < 2; ++round) {
    const int spare = _brief.binds.openCells ? Room() - *_brief.binds.openCells - CellsOf(kMap) : Spare();
    if (spare < 12 || (!_brief.binds.openCells &&
                       _random.Chance(_ease * (round + 1) - std::min((spare - 12) / 40.0f, 0.25f))))
      break;
    if (const auto item = choose(IsHindrance))
      AddAbout(*item, Even(std::min(spare * _random.Range(0.4f, 0.8f), 22.0f)));
  }
  if (_random.Chance(3 * (_ease - 0.7f))) {
    if (const auto item = choose(IsGift))
      AddAbout(*item, Even(std::lerp(-6.0f, 3.5f, _ease) * _random.Range(0.6f, 1.0f)));
  }
}

}  // namespace workshop
