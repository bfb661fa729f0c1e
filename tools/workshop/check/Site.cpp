#include "workshop/check/Site.h"

#include <algorithm>
#include <string_view>

#include "engine/base/Text.h"
#include "workshop/check/Stuff.h"

namespace workshop {

Cells CellsOf(const DropLocation& item) {
  const std::string name = item.dropName.substr(0, item.dropName.find(':'));
  const std::size_t digits = name.find_first_of("0123456789");
  if (digits == name.npos || digits + 2 > name.size()) return Cells::At(item.column, item.row);
  const std::string size = name.substr(digits);
  const std::size_t cross = size.find('x');
  const int width = engine::ToInt(size.substr(0, cross == size.npos ? 1 : cross));
  return Cells::Box(item.column, item.row, width,
                    engine::ToInt(size.substr(cross == size.npos ? 1 : cross + 1)));
}

bool IsBuried(const DropLocation& item) {
  return item.dropName.starts_with("Penguin") || item.dropName.starts_with("QV_");
}

Cells HairBallsOf(const LevelData& level) {
  Cells cells;
  for (const DropLocation& item : level.AllDrop) {
    if (item.dropName.starts_with("HairBall")) cells |= Cells::At(item.column, item.row);
  }
  for (const Spot at : Cells::Box(0, 0, level.Columns, level.Rows)) {
    if (StuffOf(kTop, level.MapTop.Get(at.column, at.row)).family == "HairBall") cells |= Cells::At(at);
  }
  return cells;
}

std::vector<std::pair<Spot, Spot>> PairTeleporters(std::vector<std::pair<int, Spot>> ends) {
  std::vector<std::pair<Spot, Spot>> pipes;
  for (const auto& [code, from] : ends) {
    const auto to = std::ranges::find(ends, code + 1, &std::pair<int, Spot>::first);
    if (code % 2 == 0 || to == ends.end()) continue;
    pipes.emplace_back(from, to->second);
    to->first = 0;
  }
  return pipes;
}

Site::Site(const LevelData& level)
    : entries(CellsOfList(level.DropLocations) | CellsOfList(level.DropperLocations)),
      exits(CellsOfList(level.FruitDrop)),
      perches(CellsOfList(level.SuperCell)),
      spread(CellsOfList(level.LeavesSpreadDrop)),
      marked(spread | CellsOfList(level.Chrocodiles)) {
  constexpr std::string_view kSend = "Send:";
  std::vector<std::pair<int, Spot>> ends;
  for (const DropLocation& item : level.AllDrop) {
    const std::string& name = item.dropName;
    if (name.starts_with(kSend)) {
      ends.emplace_back(engine::ToInt(name.substr(kSend.size())), Spot{item.column, item.row});
    } else if (IsBuried(item)) {
      buried |= CellsOf(item);
    } else if (name.starts_with("Cur") || name.starts_with("WindowBlind")) {
      curtained |= CellsOf(item);
      awaitsLilyPads |= name.find(":l") != name.npos;
    } else {
      marked |= Cells::At(item.column, item.row);
    }
  }
  pipes = PairTeleporters(ends);
}

Cells Site::Passages() const {
  Cells cells = entries | exits;
  for (const auto& [from, to] : pipes) cells |= Cells::At(from) | Cells::At(to);
  return cells;
}

}  // namespace workshop
