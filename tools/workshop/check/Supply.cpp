#include "workshop/check/Supply.h"

#include <algorithm>
#include <ranges>

#include "engine/base/Text.h"
#include "workshop/check/Site.h"
#include "workshop/check/Stuff.h"

namespace workshop {
namespace {

constexpr int kPufferfish = 408, kSunflower = 651, kLawn = 652;
constexpr int kFruitLottery = 868;
constexpr int kCratePuzzle = 5;

int OfDroppedCode(int code, std::string_view goal) {
  const bool isBird = code >= 673 && code <= 677, isGun = code >= 633 && code <= 637;
  if (isBird || isGun) return goal == (isBird ? "Birds" : "RG");
  return StuffOf(kMap, code).Gives(goal);
}

// "2041:8,116:8": slots, each with the codes that it may hold.
int OfSlots(std::string_view slots, std::string_view goal) {
  int supply = 0;
  for (const std::string& slot : engine::Split(slots, ':')) {
    supply += std::ranges::any_of(engine::Split(slot, ','), [&](const std::string& code) {
      return OfDroppedCode(engine::ToInt(code), goal) > 0;
    });
  }
  return supply;
}

// "2141:116,2141": a dart and something that is drawn. Few ducks may never draw the lily pad.
bool DucksBring(const LevelData& level, std::string_view goal) {
  constexpr int kPlenty = 100;
  const auto gives = [&](const std::string& code) { return OfDroppedCode(engine::ToInt(code), goal) > 0; };
  const std::vector<std::string> slots = engine::Split(level.DuckType, ':');
  return std::ranges::any_of(slots, [&](const std::string& slot) {
    const std::vector<std::string> codes = engine::Split(slot, ',');
    return level.DuckTotalNum >= kPlenty ? std::ranges::any_of(codes, gives)
                                         : std::ranges::all_of(codes, gives);
  });
}

int OfDropper(const DropperLocation& dropper, std::string_view goal) {
  const auto gives = [&](int code) { return OfDroppedCode(code, goal) > 0; };
  if (std::ranges::none_of(dropper.dropList, gives)) return 0;
  for (std::size_t i = 0; i + 1 < dropper.dropMax.size(); i += 2) {
    if (gives(dropper.dropMax[i])) return dropper.dropMax[i + 1];
  }
  return kEndless;
}

int OfListedItem(const DropLocation& item, std::string_view goal) {
  if (item.dropName.starts_with("QV_")) return goal == "Butterfly" ? CellsOf(item).Count() : 0;
  return goal != "Leaves" && item.dropName.starts_with(goal);
}

int OfRefill(const LevelData& level, std::string_view goal) {
  const auto every = [](int interval, int most) { return interval < 1 ? 0 : most < 0 ? kEndless : most; };
  if (goal == "fruit") return level.BananaDrop ? kEndless : 0;
  if (goal == "lilipad") return every(level.LilipadDropInterval, level.LilipadDropMax);
  if (goal == "Butterfly") return every(level.ButterflyDropInterval, level.ButterflyDropMax);
  if (goal == "Darts") return every(level.DartsDropInterval, level.DartsDropMax);
  if (goal == "GiftBox") return every(level.GiftboxDropInterval, -1);
  const auto falling = level.Colors | std::views::take(level.JewelTypes);
  return std::ranges::count(falling, goal) > 0 ? kEndless : 0;
}

// Nothing clears the floor under what stays for good, and leaves on leaves count once.
int OfCell(const LevelData& level, Spot at, std::string_view goal) {
  const int code = level.Map.Get(at.column, at.row);
  const bool staysShut = StuffOf(kMap, code).role == Role::Fixture && code != kGlowworm;
  const bool isPerch = std::ranges::any_of(
      level.SuperCell, [&](const SC& gun) { return gun.show == 1 && Spot{gun.column, gun.row} == at; });
  const int own = SupplyOfCode(level, isPerch ? kEmpty : code, goal);
  const int top = StuffOf(kTop, level.MapTop.Get(at.column, at.row)).Gives(goal);
  const int floor = staysShut ? 0 : StuffOf(kDown, level.MapDown.Get(at.column, at.row)).Gives(goal);
  if (goal != "Leaves") return own + top + floor;
  const int listed = std::ranges::any_of(level.AllDrop, [&](const DropLocation& item) {
    return Spot{item.column, item.row} == at && item.dropName.ends_with(goal);
  });
  return std::max({own, top, floor, listed});
}

// What curtains, guns and birds wait for and the refill doesn't bring: "CurFe_3x3:l:9" waits for nine lily
// pads. Each piece counts for a curtain and for a gun.
std::map<std::string, int> Awaited(const LevelData& level) {
  std::map<std::string, int> awaited, byGuns;
  for (const DropLocation& item : level.AllDrop) {
    const std::vector<std::string> parts = engine::Split(item.dropName, ':');
    if (parts.size() != 3 || !parts[0].starts_with("Cur")) continue;
    const auto* color =
        std::ranges::find(kColorNames, parts[1][0], [](std::string_view name) { return name[0]; });
    awaited[std::string(color == std::end(kColorNames) ? "lilipad" : *color)] += engine::ToInt(parts[2]);
  }
  for (const SC& gun : level.SuperCell) {
    if (gun.show == 1) byGuns[gun.targetName] += gun.targetNum;
  }
  for (const auto& [name, count] : byGuns) awaited[name] = std::max(awaited[name], count);
  std::erase_if(awaited, [&](const auto& wish) { return OfRefill(level, wish.first) > 0; });
  return awaited;
}

}  // namespace

std::vector<Goal> GoalsOf(const LevelData& level) {
  std::vector<Goal> goals;
  const std::vector<std::string>& texts = level.ObstacleName;
  const bool hasLawns = std::ranges::count(texts, "Lawn") > 0;
  for (std::size_t i = 0; i + 1 < texts.size(); i += 2) {
    const int count = engine::ToInt(texts[i + 1]);
    const bool isRecounted =
        texts[i] == "Snow" || texts[i] == "BlueBerryJam" || (hasLawns && texts[i] == "Leaves");
    if (count > 0 && !texts[i].empty() && !isRecounted) goals.push_back({texts[i], count});
  }
  for (const auto& [name, count] : Awaited(level)) {
    const auto goal = std::ranges::find(goals, name, &Goal::name);
    if (goal == goals.end()) {
      goals.push_back({name, count});
    } else {
      goal->count = std::max(goal->count, count);
    }
  }
  if (level.BananaCount > 0) goals.push_back({"fruit", level.BananaCount});
  return goals;
}

int SupplyBesideBoard(const LevelData& level, std::string_view goal) {
  int supply = OfRefill(level, goal);
  for (const DropperLocation& dropper : level.DropperLocations) supply += OfDropper(dropper, goal);
  for (const DropLocation& item : level.AllDrop) supply += OfListedItem(item, goal);
  for (const SC& cell : level.SuperCell)
    supply += cell.show == 1 && goal == (cell.templateName.starts_with("RG") ? "RG" : "Birds");
  return supply;
}

int SupplyOfCode(const LevelData& level, int code, std::string_view goal) {
  if (goal == "LeavesSpread")
    return code != kVoid && code != kHole && (StuffOf(kMap, code).role != Role::Fixture || code == kGlowworm);
  if (level.PuzzleType == kCratePuzzle && StuffOf(kMap, code).family == "puzzle") return goal == "Crate";
  if (code == kLottery) return OfSlots(level.Lottery, goal);
  if (code == kFruitLottery) return goal == "fruit" ? 3 : 0;
  if (code == kLawn && goal == "Leaves") return kEndless;
  if (code == kDuck && goal != "RubberDuck") return DucksBring(level, goal) ? kEndless : 0;
  return StuffOf(kMap, code).Gives(goal);
}

bool CountsOnceSpread(int code) {
  return StuffOf(kMap, code).role == Role::Fixture && code != kDuck && code != kSunflower &&
         code != kPufferfish && code != kGlowworm;
}

int Supply(const LevelData& level, std::string_view goal) {
  int supply = SupplyBesideBoard(level, goal);
  if (goal == "LeavesSpread") {
    if (level.LeavesSpreadDrop.empty()) return 0;  // they never begin
    for (const DropLocation& at : level.LeavesSpreadDrop)
      supply += CountsOnceSpread(level.Map.Get(at.column, at.row));
  }
  for (const Spot at : Cells::Box(0, 0, level.Columns, level.Rows)) supply += OfCell(level, at, goal);
  return supply;
}

}  // namespace workshop
