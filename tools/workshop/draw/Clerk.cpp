#include "workshop/draw/Clerk.h"

#include <numeric>

#include "levels/LevelFields.h"

namespace workshop {

int Lot::Sum() const {
  return std::accumulate(shares.begin(), shares.end(), 0,
                         [](int sum, const auto& share) { return sum + share.second; });
}

std::optional<Bill> MakeBill(const Brief& brief, float ease, engine::Random& random) {
  return Clerk(brief, ease, random).Work();
}

std::optional<Bill> Clerk::Work() {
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

bool Clerk::IsFigure(const Stuff& stuff) {
  return stuff.Area() > 1 || (stuff.role >= Role::Filler && stuff.role <= Role::Teleporter);
}

bool Clerk::IsOpen(int code) { return CountOpenCells(Grid<int>(1, 1, code)) > 0; }

int Clerk::Even(float number) { return std::max(2, 2 * static_cast<int>(std::lround(number / 2))); }

int Clerk::Gives(Item item, std::string_view goal) const {
  return item.sheet == kMap ? SupplyOfCode(_brief.level, item.code, goal) : item.Kind().Gives(goal);
}

int Clerk::Has(Item item) const {
  return _tally[item.sheet].contains(item.code) ? _tally[item.sheet].at(item.code) : 0;
}

bool Clerk::Suits(Item item) const {
  const int color = item.Kind().color;
  return IsFree(item) && (color <= _brief.level.JewelTypes ||
                          (item.Kind().role == Role::Block && _brief.Asks(kColorNames[color - 1])));
}

bool Clerk::CountsForAGoal(Item item) const {
  return std::ranges::any_of(_brief.goals, [&](const Goal& goal) {
    return goal.name != "LeavesSpread" && Gives(item, goal.name) > 0;
  });
}

void Clerk::Add(Item item, int count) {
  if (count > 0) _tally[item.sheet][item.code] += count;
}

void Clerk::AddAbout(Item item, int count) {
  if (!Has(item)) _loose.insert(item);
  Add(item, count);
}

int Clerk::Stock(std::string_view goal) const {
  int stock = Supply(_brief.level, goal);
  for (const Sheet sheet : {kMap, kTop, kDown}) {
    for (const auto [code, count] : _tally[sheet]) stock += count * Gives({sheet, code}, goal);
  }
  return stock;
}

int Clerk::CellsOf(Sheet sheet) const {
  return CellsOf(sheet, [](int, const Stuff&) { return true; });
}

int Clerk::Spare() const {
  return Room() - WantedJewels() -
         CellsOf(kMap, [](int, const Stuff& stuff) { return stuff.role != Role::Jewel; }) -
         CellsOf(kTop, [](int, const Stuff& stuff) { return stuff.role == Role::Lid; }) / 2 -
         _brief.site.curtained.Count() / 2;
}

int Clerk::WantedJewels() const {
  return std::max(_brief.binds.openCells.value_or(0), static_cast<int>(std::lerp(20.0f, 44.0f, _ease)));
}

std::optional<Item> Clerk::Choose(const std::vector<Item>& items) {
  return Choose(items, [](Item) { return 1.0f; });
}

}  // namespace workshop
