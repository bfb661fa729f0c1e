// Tells what is wrong with the levels in assets/levels: what the game would refuse, and what would spoil the
// play of a drawn board. Run it after every change to a level: `levelcheck`, or `levelcheck 1234` for the
// file of that level.

#include <fmt/format.h>

#include <algorithm>
#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "board/LevelData.h"
#include "board/LevelFactory.h"
#include "engine/base/Text.h"
#include "engine/files/Files.h"
#include "levels/Binds.h"
#include "levels/Catalogue.h"
#include "levels/LevelFields.h"
#include "levels/LevelValues.h"
#include "workshop/check/News.h"
#include "workshop/check/Oddities.h"
#include "workshop/check/PlayFaults.h"
#include "workshop/check/Purpose.h"
#include "workshop/check/Stuff.h"
#include "workshop/check/Supply.h"

using engine::Json;

namespace {

int faults = 0;

template <class... Values>
void Fault(const LevelData& level, fmt::format_string<Values...> text, Values&&... values) {
  ++faults;
  fmt::print("level {}: {}\n", level.LevelNumber, fmt::format(text, std::forward<Values>(values)...));
}

// A colour that never falls in leaves single pieces behind. Four early boards open with a few all the same,
// and later ones may be bound to.
void CheckColors(const LevelData& level) {
  if (level.LevelNumber > 100 || std::set{5, 6, 8, 9}.contains(level.LevelNumber)) return;
  const workshop::Survey survey(level, workshop::Site(level));
  for (int color = level.JewelTypes + 1; color < std::ssize(survey.byColor); ++color) {
    if (survey.byColor[color]) Fault(level, "{} never falls in", workshop::kColorNames[color - 1]);
  }
}

void CheckIsNew(const LevelData& level) {
  static std::vector<LevelData> seen;
  const auto same = std::ranges::find_if(seen, [&](const LevelData& other) {
    return other.Map == level.Map && other.MapTop == level.MapTop && other.MapDown == level.MapDown &&
           other.MapPath == level.MapPath && other.AllDrop == level.AllDrop &&
           other.LevelNumber != level.LevelNumber;
  });
  if (same != seen.end()) Fault(level, "it has the board of level {}", same->LevelNumber);
  if (level.LevelNumber > 100 && level.LevelNumber <= LevelFactory::TotalLevels) seen.push_back(level);
}

// The outline of a board, and what kinds of things stand, hang and lie there.
struct Sight {
  workshop::Cells outline;
  std::set<std::string> kinds;

  bool operator==(const Sight&) const = default;
};

Sight SightOf(const LevelData& level) {
  using namespace workshop;
  Sight sight;
  for (const Spot at : Cells::Box(0, 0, level.Columns, level.Rows)) {
    for (const Sheet sheet : {kMap, kTop, kDown}) {
      const Stuff& stuff = StuffOf(sheet, SheetOf(level, sheet).Get(at.column, at.row));
      if (stuff.role <= Role::Hole) continue;
      sight.outline |= Cells::At(at);
      if (stuff.role != Role::Filler && stuff.family != "jewel" && stuff.family != "tinted")
        sight.kinds.insert(fmt::format("{} {}", static_cast<int>(sheet), stuff.family));
    }
  }
  return sight;
}

// A player who comes from a level shall not meet it again right away, unless its cells are counted out.
void CheckLooksNew(const LevelData& level, const Binds& binds) {
  constexpr int kNear = 10;
  static std::map<int, Sight> seen;
  const Sight& sight = seen[level.LevelNumber] = SightOf(level);
  if (!binds.layers.find("Map")->second.census.empty()) return;
  for (auto other = seen.lower_bound(level.LevelNumber - kNear);
       other != seen.end() && other->first <= level.LevelNumber + kNear; ++other) {
    if (other->first != level.LevelNumber && other->second == sight)
      Fault(level, "it looks like level {}", other->first);
  }
}

// A mend's board is bound by nothing, but shows nothing that players don't know yet.
void CheckIsKnown(Catalogue& catalogue, const LevelData& level) {
  using namespace workshop;
  if (level.LevelNumber > LevelFactory::TotalLevels) return;
  std::set<std::pair<Sheet, int>> codes;
  for (const Sheet sheet : {kMap, kTop, kDown}) {
    for (const Spot at : Cells::Box(0, 0, level.Columns, level.Rows)) {
      const int code = SheetOf(level, sheet).Get(at.column, at.row);
      if (StuffOf(sheet, code).role > Role::Filler) codes.emplace(sheet, code);
    }
  }
  for (const auto& [sheet, code] : codes) {
    if (IsNews(catalogue, level, sheet, code))
      Fault(level, "{} of {} is new to the players", code, kLayers[sheet].name);
  }
}

// What we ask of our own boards. Given ones are played as they are.
void CheckBuild(const LevelData& level, const Binds& binds) {
  for (const std::string& fault : workshop::PlayFaults(level, binds)) Fault(level, "{}", fault);
}

void CheckPlay(const LevelData& level, const Binds& binds) {
  CheckBuild(level, binds);
  CheckColors(level);
  CheckIsNew(level);
}

// Of every level as it is played, whoever made its board.
void CheckPlaces(const LevelData& level) {
  for (const std::string& fault : workshop::PlaceFaults(level)) Fault(level, "{}", fault);
  for (const std::string& fault : workshop::CornerFaults(level)) Fault(level, "{}", fault);
}

// The same, on the road and of a board by hand.
void CheckSupply(const LevelData& level) {
  for (const std::string& fault : workshop::SupplyFaults(level)) Fault(level, "{}", fault);
  for (const std::string& fault : workshop::PurposeFaults(level)) Fault(level, "{}", fault);
  if (workshop::GoalsOf(level).empty()) Fault(level, "it asks for nothing");
}

void CheckOddities(const LevelData& level, const Binds& binds) {
  for (const std::string& fault : workshop::Oddities(level, binds)) Fault(level, "{}", fault);
}

void CheckEntries(const LevelData& level) {
  for (const std::string& fault : workshop::EntryFaults(level)) Fault(level, "{}", fault);
  if (level.LevelNumber < workshop::kFirstByTool) return;
  for (const std::string& fault : workshop::SideFaults(level)) Fault(level, "{}", fault);
}

void CheckReach(const LevelData& level) {
  for (const std::string& fault : workshop::ReachFaults(level)) Fault(level, "{}", fault);
}

// A lawn brings leaves and a snowman snow, and only then are these counted on the board. Until then the
// number shall be true as well.
void CheckCovers(LevelData level) {
  constexpr int kLawn = 652, kNoPiece = 53;
  for (const workshop::Spot at : workshop::Cells::Box(0, 0, level.Columns, level.Rows)) {
    if (level.Map.Get(at.column, at.row) == kLawn) level.Map.Set(at.column, at.row, kNoPiece);
  }
  const std::vector<std::string>& texts = level.ObstacleName;
  for (const auto& [cover, source] : {std::pair("Leaves", "Lawn"), {"Snow", "Snowman"}}) {
    const auto asked = std::ranges::find(texts, cover);
    if (std::ranges::find(texts, source) == texts.end() || asked == texts.end()) continue;
    if (const int lying = workshop::Supply(level, cover); engine::ToInt(asked[1]) != lying)
      Fault(level, "it says {} \"{}\", and {} lie there", asked[1], cover, lying);
  }
}

// --- The form of a record, and what binds its board ---

void CheckRecord(const LevelData& level) {
  const bool hasCells = level.Map != Grid<int>(level.Columns, level.Rows);
  if (hasCells && level.MaxMoves < 1 && level.TimeLimit < 1) Fault(level, "it has neither moves nor time");
  if (hasCells && !(0 < level.Score2Star && level.Score2Star < level.Score3Star))
    Fault(level, "Score2Star and Score3Star don't rise: {}, {}", level.Score2Star, level.Score3Star);
  constexpr int kMostThings = 4;
  if (level.ObstacleName.size() > 2 * kMostThings)
    Fault(level, "it asks for more than {} things: the others never count", kMostThings);
  for (std::size_t i = 1; i < level.ObstacleName.size(); i += 2) {
    if (engine::ToInt(level.ObstacleName[i], -1) < 0)
      Fault(level, "\"{}\" is no count", level.ObstacleName[i]);
  }
}

void CheckBoard(const LevelData& level, const Json& entry, const Binds& binds,
                const std::vector<Vocabulary>& vocabularies) {
  for (const std::string& fault : binds.Faults(level)) Fault(level, "{}", fault);
  for (const Vocabulary& vocabulary : vocabularies) {
    for (const std::string& fault : vocabulary.Faults(level)) Fault(level, "{}", fault);
  }
  const std::string maker = entry["Board"].Text();
  if (maker == "hand" || maker == "tool") {
    CheckPlay(level, binds);
  } else if (maker != "given") {
    Fault(level, "Board shall say who made it: given, hand or tool");
  }
}

// What is thrown is a fault, and the check goes on.
template <class Check>
void Try(Check check) {
  try {
    check();
  } catch (const std::exception& error) {
    ++faults;
    fmt::print("{}\n", error.what());
  }
}

// The record that holds the board: a level may borrow that of another.
const Json& BoardRecord(Catalogue& catalogue, int number) {
  const Json& entry = *catalogue.File(Catalogue::FileOf(number)).Find(number);
  return entry.Has("BoardOf") ? BoardRecord(catalogue, entry["BoardOf"].Int()) : entry;
}

// A mend takes the place of the whole mend of the level that this one repeats.
void CheckRepeat(Catalogue& catalogue, const LevelData& level, const Json& mend) {
  const auto repeated = [&](int number) {
    const Json* entry = catalogue.File(Catalogue::FileOf(number)).Find(number);
    return entry ? (*entry)["SameAs"].Int() : 0;
  };
  const Json* hidden = nullptr;
  for (int number = repeated(level.LevelNumber); number > 0 && !hidden; number = repeated(number))
    hidden = catalogue.File(Catalogue::kMends).Find(number);
  if (!hidden) return;
  for (const engine::JsonMember& member : hidden->Members()) {
    if (!mend.Has(member.key))
      Fault(level, "its mend hides the {} of level {}", member.key, (*hidden)["LevelNumber"].Int());
  }
}

void CheckLevel(Catalogue& catalogue, const std::string& file, int number,
                const std::vector<Vocabulary>& vocabularies) {
  const bool isMend = file == Catalogue::kMends;
  const LevelData level = isMend ? catalogue.Mended(number) : catalogue.Record(file, number);
  const Json& entry = *catalogue.File(file).Find(number);
  const Binds binds =
      level_values::At(fmt::format("level {}: Binds", number), [&] { return Binds(entry["Binds"]); });
  CheckRecord(level);
  if (level.IsAB != (file == Catalogue::kVariants))
    Fault(level, "IsAB is for the variants, and for all of them");
  if (isMend && !entry.Has("Map")) CheckRepeat(catalogue, level, entry);
  if (isMend && !entry.Has("Why")) Fault(level, "its mend doesn't say why");
  if (entry.Has("Draw") && (!isMend || entry.Has("Map"))) Fault(level, "Draw is for a mend without a board");
  if (!isMend && !level.IsAB && Catalogue::FileOf(number) != file)
    Fault(level, "it doesn't belong in {}", file);
  if (entry["Map"].IsArray()) CheckBoard(level, entry, binds, vocabularies);
  if (isMend && entry["Map"].IsArray()) CheckIsKnown(catalogue, level);
  if (level.IsAB) return CheckPlaces(level);
  if (isMend || !catalogue.HasLayout(number)) return;
  const LevelData played = catalogue.Mended(number);
  CheckPlaces(played);
  const Json* mend = catalogue.File(Catalogue::kMends).Find(number);
  const bool isMended = mend && mend->Has("Map");
  const Json& record = BoardRecord(catalogue, number);
  const std::string maker = (isMended ? *mend : record)["Board"].Text();
  const bool isOurs = maker == "hand" || maker == "tool";
  const Binds bound = isMended ? Binds({}) : Binds(record["Binds"]);
  if (isOurs) {
    CheckOddities(played, bound);
    if ((mend && !isMended) || &record != &entry)
      CheckBuild(played, bound);  // its lists have to suit the board
  }
  if (number <= LevelFactory::TotalLevels && entry["Board"].Text() == "tool") CheckLooksNew(played, bound);
  if (number <= LevelFactory::TotalLevels || entry["Board"].Text() == "hand") {
    CheckSupply(played);
    CheckCovers(played);
    if (record["Board"].Text() != "given" && !entry.Has("SameAs")) CheckEntries(played);
    if (isOurs) CheckReach(played);
  }
}

void CheckFile(Catalogue& catalogue, const std::string& name) {
  const LevelFile& file = catalogue.File(name);
  std::vector<Vocabulary> vocabularies;
  for (const Json& item : file.Head()["Vocabulary"].Items())
    vocabularies.push_back(level_values::At(name + ": Vocabulary", [&] { return Vocabulary(item); }));
  Try([&] { catalogue.Record(name, 0); });  // the fallback
  for (const int number : file.Numbers()) Try([&] { CheckLevel(catalogue, name, number, vocabularies); });
}

}  // namespace

int main(int count, char** arguments) {
  workshop::LearnStuff();
  const std::filesystem::path folder = TESSMERE_ASSETS "/levels";
  Catalogue catalogue(
      [&](std::string_view file) { return engine::ReadFile(folder / fmt::format("{}.json", file)); });

  std::set<std::string> files;
  for (int i = 1; i < count; ++i) {
    const std::vector<std::string> ends = engine::Split(arguments[i], '-');
    const int first = engine::ToInt(ends.front());
    if (first < 1) files.insert(std::filesystem::path(arguments[i]).stem().string());
    for (int level = first; level > 0 && level <= engine::ToInt(ends.back()); ++level)
      files.insert(Catalogue::FileOf(level));
  }
  if (files.empty()) {
    for (const auto& entry : std::filesystem::directory_iterator(folder)) files.insert(entry.path().stem());
  }

  int levels = 0, drawn = 0;
  for (const std::string& file : files) {
    Try([&] {
      const std::vector<int> numbers = catalogue.File(file).Numbers();
      if (numbers.empty() && file != Catalogue::kMends) level_values::Refuse("{}: there are no levels", file);
      CheckFile(catalogue, file);
      if (file == Catalogue::kMends || file == Catalogue::kVariants) return;
      levels += std::ssize(numbers);
      drawn += std::ranges::count_if(numbers, [&](int number) { return catalogue.HasLayout(number); });
    });
  }
  fmt::print("{} of {} levels have a board; {} faults.\n", drawn, levels, faults);
  return faults ? 1 : 0;
}
