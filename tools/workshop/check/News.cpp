#include "workshop/check/News.h"

#include <algorithm>
#include <map>

#include "board/LevelFactory.h"
#include "levels/Catalogue.h"
#include "workshop/check/Supply.h"

namespace workshop {
namespace {

using Families = std::map<std::pair<Sheet, std::string>, int>;

Families ReadRoad(Catalogue& catalogue) {
  Families first;
  for (int number = 1; number <= LevelFactory::TotalLevels; ++number) {
    const LevelData level = catalogue.Record(number);
    for (const Sheet sheet : {kMap, kTop, kDown}) {
      const Grid<int>& grid = SheetOf(level, sheet);
      for (int column = 0; column < grid.Columns(); ++column) {
        for (int row = 0; row < grid.Rows(); ++row)
          first.try_emplace({sheet, StuffOf(sheet, grid.Get(column, row)).family}, number);
      }
    }
  }
  return first;
}

}  // namespace

bool IsNews(Catalogue& catalogue, const LevelData& level, Sheet sheet, int code) {
  static const Families first = ReadRoad(catalogue);
  const Stuff& stuff = StuffOf(sheet, code);
  const auto shown = first.find({sheet, stuff.family});
  if (shown != first.end() && shown->second <= level.LevelNumber) return false;
  return std::ranges::none_of(GoalsOf(level), [&](const Goal& goal) { return stuff.Gives(goal.name) > 0; });
}

}  // namespace workshop
