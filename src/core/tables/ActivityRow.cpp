#include "core/tables/ActivityRow.h"

#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>

#include "engine/base/DateTime.h"
#include "engine/base/Text.h"
#include "state/config/ActivityManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::ToInt;

namespace {

constexpr std::size_t kFirstLevel = 9, kLastLevel = 10;

std::string Cell(const Row& cells, std::size_t place) {
  return place < cells.size() ? cells[place].Text() : std::string();
}

bool IsMoment(std::string_view text) { return text.empty() || text == "0" || engine::DateTime::Parse(text); }
bool IsCount(std::string_view text) { return ToInt(text, -1) >= 0; }

bool AreWeekdays(std::string_view text) {
  const std::vector<std::string> days = engine::Split(text, '|');
  return days.size() > 1 &&
         std::ranges::all_of(days, [](const std::string& day) { return ToInt(day) >= 1 && ToInt(day) <= 7; });
}

}  // namespace

ActivityRow::ActivityRow(const Row& cells)
    : id(ToInt(Cell(cells, 0))),
      ends(static_cast<Ends>(ToInt(Cell(cells, 1)))),
      name(Cell(cells, 2)),
      start(Cell(cells, 4)),
      end(Cell(cells, 5)),
      award(Cell(cells, 6)),
      kind(Cell(cells, 7)),
      firstLevel(ToInt(Cell(cells, kFirstLevel))),
      lastLevel(ToInt(Cell(cells, kLastLevel))),
      other1(Cell(cells, 11)),
      other2(Cell(cells, 12)) {}

void ActivityRow::MarkClaimed() const {
  GameData& player = *GameData::instance();
  if (!player.ActivityCanGet(id)) return;
  player.SaveActivityIds(player.activityIds + (player.activityIds.empty() ? "" : ":") + std::to_string(id));
}

int ActivityRow::SecondsLeft() const {
  const Configure& settings = *Configure::instance();
  if (ends == Ends::AfterRegistration)
    return GameData::ActHaveTimeIntByRegister(settings.registerDateTime, end);
  if (ends == Ends::AfterSeasonOpened)
    return GameData::ActHaveTimeIntByRegister(settings.seasonOpenDateTime, end);
  if (ends == Ends::WithWeekdays) return ActivityManager::GetActivityTimeByWeek(id, other1);
  return GameData::ActHaveTimeInt(end);
}

void ActivityRow::Check(const Row& cells) {
  const auto need = [](bool holds, std::string_view text, std::string_view what) {
    if (!holds) throw std::runtime_error(fmt::format("\"{}\" is no {}", text, what));
  };
  const ActivityRow row(cells);
  need(IsMoment(row.start), row.start, "moment");
  if (row.ends == Ends::AfterRegistration || row.ends == Ends::AfterSeasonOpened || row.Is("season")) {
    need(IsCount(row.end), row.end, "length in seconds");
  } else {
    need(IsMoment(row.end), row.end, "moment");
    const auto begins = engine::DateTime::Parse(row.start), ends = engine::DateTime::Parse(row.end);
    need(!begins || !ends || *begins < *ends, row.end, "moment after its start");
  }
  for (const std::string& level : {Cell(cells, kFirstLevel), Cell(cells, kLastLevel)})
    need(level.empty() || IsCount(level), level, "level");
  if (row.ends == Ends::WithWeekdays || row.Is("geocaching"))
    need(AreWeekdays(row.other1), row.other1, "list of weekdays");
  if (row.Is("pirateboss")) {
    const double toll = engine::ToDouble(row.other2, -1);
    need(IsCount(row.other1), row.other1, "number of wins");
    need(toll >= 0 && toll < 1, row.other2, "share of the moves");
  }
}
