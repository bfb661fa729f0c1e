#include "workshop/draw/Outlook.h"

#include <cmath>

namespace workshop {
namespace {

constexpr int kWaves = 8;

// What stands on the board, by what it means for winning.
struct Work {
  Cells targets;  // count for an objective
  int targetHits = 0, otherHits = 0;
};

Work WorkOf(const LevelData& board, const Survey& survey, const Brief& brief) {
  Work work;
  for (const Spot at : survey.cells) {
    for (const Sheet sheet : {kMap, kTop, kDown}) {
      const Stuff& stuff = StuffOf(sheet, SheetOf(board, sheet).Get(at.column, at.row));
      const bool counts =
          stuff.family == "puzzle" || stuff.role == Role::Body ||
          std::ranges::any_of(stuff.gives, [&](const auto& gift) { return brief.Asks(gift.first); });
      if (counts) work.targets |= Cells::Box(at.column, at.row, stuff.width, stuff.height);
      if (stuff.role == Role::Fixture || stuff.role == Role::Filler || stuff.role == Role::Unknown) continue;
      if (counts) work.targetHits += stuff.hits * stuff.Area();
      if (!counts && stuff.role != Role::Jewel && stuff.role != Role::Veil) work.otherHits += stuff.hits;
    }
  }
  work.targets |= brief.site.buried & survey.cells;
  return work;
}

float Roominess(Cells cells) { return std::log(Survey::MoveSites(cells, cells) + 10.0f); }

int Contacts(Cells targets, Cells field) {
  return (targets & field.Moved(1, 0)).Count() + (targets & field.Moved(-1, 0)).Count() +
         (targets & field.Moved(0, 1)).Count() + (targets & field.Moved(0, -1)).Count();
}

// Wave by wave the matches eat into what lies beside them: how many waves a target waits, on average.
float Depth(Cells targets, const Survey& survey, Cells field) {
  Cells freed = survey.movable;
  int waits = 0;
  for (int wave = 0; wave < kWaves; ++wave) {
    const Cells reach = Survey::InLines(field).WithNeighbors();
    waits += (targets - reach).Count();
    freed |= reach & survey.open;
    field = freed & survey.Fed(freed | survey.flowing);
  }
  return static_cast<float>(waits) / std::max(targets.Count(), 1);
}

float Root(Cells cells) { return std::sqrt(static_cast<float>(cells.Count())); }

float OfFruit(const LevelData& board, const Survey& survey) {
  if (board.BananaCount < 1) return 0;
  int rows = 0;
  for (const Spot at : survey.fruit) rows += at.row;
  return (9.0f * survey.fruit.Count() - 1.35f * rows) / board.BananaCount -
         1.2f * Root(survey.open - survey.WayOut(false));
}

}  // namespace

// The weights were fitted to the pilot's results on some thousand candidates.
float Outlook(const LevelData& board, const Survey& survey, const Brief& brief) {
  const Work work = WorkOf(board, survey, brief);
  const Cells start = survey.movable & survey.Fed(survey.flowing), fed = survey.Fed(survey.open);
  const Cells inner = fed & fed.Moved(1, 0) & fed.Moved(-1, 0) & fed.Moved(0, 1) & fed.Moved(0, -1);
  const Cells fountains = work.targets & survey.fixtures;

  const float room = 1.5f * Roominess(start) + 7 * Roominess(fed) - Root(survey.open - fed);
  const float toil = 13 * std::log(work.targetHits + 10.0f) + 5.5f * std::log(work.otherHits + 10.0f);
  const float reach = 3.5f * std::log(Contacts(work.targets, start) + 4.0f) +
                      4 * std::log(Contacts(fountains, Survey::InLines(fed)) + 2.0f) +
                      1.5f * std::log(Contacts(fountains, start) + 2.0f) -
                      1.6f * Depth(work.targets, survey, start) -
                      2.5f * Root((work.targets & survey.open) - inner);
  return room - toil + reach + 3.5f * Root(survey.specials) + OfFruit(board, survey);
}

}  // namespace workshop
