#include "workshop/draw/Judge.h"

#include <cmath>
#include <map>

#include "workshop/draw/Manner.h"
#include "workshop/draw/Outlook.h"

namespace workshop {
namespace {

// --- Looks ---
// Some two thousand boards were marked from 1 to 5, by eye. The weights follow the marks: 40 demerits are
// one.

std::vector<Cells> PartsOf(Cells cells) {
  std::vector<Cells> parts;
  while (cells) {
    Cells part = Cells::At(*cells.begin());
    for (Cells before; before != part;) before = part, part = part.WithNeighbors() & cells;
    cells -= part;
    parts.push_back(part);
  }
  return parts;
}

// Cells that differ from their image, the best way that the board is turned.
int Unmatched(const std::vector<Cells>& shapes, const Brief& brief) {
  Cells mirrored, flipped, turned;
  for (const Cells shape : shapes) {
    mirrored |= shape ^ shape.Mirrored(brief.width);
    flipped |= shape ^ shape.Flipped(brief.height);
    turned |= shape ^ shape.Mirrored(brief.width).Flipped(brief.height);
  }
  return std::min({mirrored.Count(), flipped.Count() + 12, turned.Count() + 6});
}

// Even one thing out of place looks like a mistake.
float OfBalance(const std::vector<Cells>& shapes, const Brief& brief) {
  const int unmatched = Unmatched(shapes, brief);
  const bool isLopsided = shapes.front() != shapes.front().Mirrored(brief.width);
  return (unmatched ? 14 + 1.5f * unmatched : 0) + (isLopsided ? 6 : 0);
}

// Large things stand in pairs or in the middle. One that is half a cell aside looks like a slip.
float OfSingles(const LevelData& board, const Brief& brief) {
  int singles = 0;
  for (const Spot at : brief.area) {
    const Stuff& stuff = StuffOf(kMap, board.Map.Get(at.column, at.row));
    const int opposite = std::max(0, brief.width - at.column - stuff.width);
    const Stuff& twin = StuffOf(kMap, board.Map.Get(opposite, at.row));
    singles += stuff.Area() > 1 && (twin.width != stuff.width || twin.height != stuff.height);
  }
  return 16.0f * singles;
}

float OfOutline(const std::vector<Cells>& shapes, const Brief& brief, const Taste& taste) {
  const Cells all = shapes.front(), frame = Cells::Box(0, 0, brief.width, brief.height);
  constexpr int kSlim = 55;  // a full square has no shape
  int emptyLines = 0, tips = 0, holes = 0;
  for (int i = 0; i < brief.height; ++i) {
    for (const Cells line : {Cells::Row(i), Cells::Column(i)})
      emptyLines += (line & brief.area) && !(line & (all | brief.gaps));
  }
  for (const Spot at : all) tips += (Cells::At(at).WithNeighbors() & all).Count() <= 2;
  for (const Cells part : PartsOf(frame - all))
    holes += Cells::Box(1, 1, brief.width - 2, brief.height - 2).Holds(part);
  return 0.8f * taste.Oddness(all) + 1.2f * std::max(0, all.Count() - kSlim) + 5.0f * emptyLines +
         4.0f * tips + 5.0f * holes + 6.0f * (std::ssize(PartsOf(all)) - 1);
}

// Those of a kind may differ in colour or strength, which is seen, too.
float OfVariety(const LevelData& board, const Brief& brief) {
  constexpr int kFewLooks = 4;
  std::map<std::pair<Sheet, int>, Cells> looks;
  for (const Spot at : brief.area) {
    for (const Sheet sheet : {kMap, kTop, kDown}) {
      const int code = SheetOf(board, sheet).Get(at.column, at.row);
      const Stuff& stuff = StuffOf(sheet, code);
      if (stuff.role > Role::Filler && stuff.family != "jewel" && stuff.family != "tinted")
        looks[{sheet, code}] |= Cells::Box(at.column, at.row, stuff.width, stuff.height);
    }
  }
  Cells unmatched;
  for (const auto& [look, cells] : looks) unmatched |= cells ^ cells.Mirrored(brief.width);
  return 5.0f * std::max<int>(0, looks.size() - kFewLooks) + 0.5f * std::min(unmatched.Count(), 30);
}

// Few kinds in few groups, best with something large or a treasure in the middle.
float OfThings(const LevelData& board, const std::vector<Cells>& shapes, const Brief& brief,
               const Taste& taste) {
  constexpr int kFewThings = 14, kFewKinds = 2, kFewGroups = 5, kManyLarge = 8, kTreasure = 12;
  const Cells sides = Cells::Box(0, 0, (brief.width - 4) / 2, Cells::kSide);
  const int kinds = static_cast<int>(shapes.size()) - 2;
  int groups = 0, treasure = 0;
  float oddness = 0;
  Cells things;
  for (int kind = 2; kind < kinds + 2; ++kind) {
    oddness += taste.Oddness(shapes[kind]);
    things |= shapes[kind];
    for (const Cells part : PartsOf(shapes[kind])) {
      ++groups;
      if (part == part.Mirrored(brief.width) && !(part & sides)) treasure = std::max(treasure, part.Count());
    }
  }
  int covers = 0, large = 0, cut = 0;
  for (const Spot at : brief.area) {
    const Stuff& stuff = StuffOf(kMap, board.Map.Get(at.column, at.row));
    const Cells box = Cells::Box(at.column, at.row, stuff.width, stuff.height);
    covers += board.MapTop.Get(at.column, at.row) != 0;
    large += stuff.Area() > 1;
    cut += (box & brief.site.curtained) && (box - brief.site.curtained);
  }
  return 0.6f * oddness / std::sqrt(kinds + 2.0f) + 2.0f * std::max(0, kFewThings - things.Count()) +
         4.0f * std::max(0, kinds - kFewKinds) + 1.8f * std::max(0, groups - kFewGroups) + 0.4f * covers +
         8.0f * cut - 1.0f * std::min(large, kManyLarge) - 0.5f * std::min(treasure, kTreasure);
}

// Plain jewels, most of them in one place.
float OfRoom(const LevelData& board, const std::vector<Cells>& shapes, const Brief& brief) {
  constexpr int kGenerous = 45, kNarrow = 27;
  Cells plain = shapes[1] - brief.site.curtained;
  for (const Spot at : plain) {
    if (board.MapTop.Get(at.column, at.row)) plain -= Cells::At(at);
  }
  int room = 0;
  for (const Cells part : PartsOf(plain)) room = std::max(room, part.Count());
  return 0.4f * std::max(0, kGenerous - plain.Count()) + 0.8f * std::max(0, kNarrow - room);
}

float OfLooks(const LevelData& board, const Brief& brief, const Taste& taste) {
  const std::vector<Cells> shapes = ShapesOf(board);
  return OfBalance(shapes, brief) + OfSingles(board, brief) + OfOutline(shapes, brief, taste) +
         OfThings(board, shapes, brief, taste) + OfVariety(board, brief) + OfRoom(board, shapes, brief);
}

// --- Play ---

// Levels in a row shall not all have their jewels on top and a heap below.
float OfManner(const LevelData& board) {
  constexpr float kMostDepth = 1.8f;
  return HasHeap(board.LevelNumber) ? 0 : 6 * std::max(0.0f, DepthOf(board) - kMostDepth);
}

float OfLists(const Survey& survey, const Brief& brief) {
  const Site& site = brief.site;
  return 1.5f * ((brief.sky | brief.gaps) & survey.flowing).Count() +
         0.8f * (site.buried - survey.hidden).Count() + 0.5f * (site.curtained - survey.cells).Count() +
         20.0f * (brief.needed - survey.cells).Count();
}

float OfFlow(const LevelData& board, const Survey& survey, const Brief& brief, float ease) {
  const Cells fed = survey.Fed(survey.open), lines = Survey::InLines(fed);
  const Cells dry = survey.open - fed - brief.site.perches;
  float demerits = (3 + 4 * ease) * dry.Count() +
                   (0.3f + 1.5f * ease) * (survey.open - lines - brief.site.perches).Count();
  if (board.BananaCount > 0 || survey.fruit) {
    const Cells astray = survey.open - survey.WayOut(false);
    demerits += (0.2f + 0.6f * ease) * astray.Count() + 8.0f * (survey.fruit & astray).Count() +
                3.0f * (fed - survey.WayOut(true)).Count();
  }
  const int untouched = (survey.fixtures - lines.WithNeighbors()).Count();
  return demerits + (0.3f + 1.5f * ease) * untouched;
}

// Room to move in at the start: never too little, and the more the easier. Below a roof of obstacles it would
// run empty.
float OfOpening(const Survey& survey, float ease) {
  const Cells fed = survey.Fed(survey.flowing);
  constexpr int kBearable = 12;
  const float drained = 3.0f * std::max(0, (survey.flowing - fed).Count() - kBearable);
  const float sites = Survey::MoveSites(survey.movable & fed, survey.matching) +
                      0.3f * Survey::MoveSites(survey.movable - fed, survey.matching);
  const float roominess = std::log(sites + 5), least = std::log(std::lerp(70.0f, 260.0f, ease));
  constexpr int kFewJewels = 24;
  return drained + 45 * std::max(0.0f, least - roominess) +
         2.0f * std::max(0, kFewJewels - (survey.movable - survey.clouded).Count());
}

float OfSurplus(const LevelData& board, const Brief& brief) {
  float demerits = 0;
  for (const auto& [name, count] : brief.goals) {
    if (const int supply = Supply(board, name); supply < kEndless)
      demerits += std::min(12.0f, 1.5f * std::abs(supply - count));
  }
  return demerits;
}

}  // namespace

float Demerits(const LevelData& board, const Brief& brief, const Taste& taste, Aim aim) {
  const Survey survey(board, brief.site);
  const float ease = aim.ease, outlook = Outlook(board, survey, brief);
  const float offAim = aim.outlook ? 3 * std::abs(outlook - *aim.outlook) : 4 * (0.45f - ease) * outlook;
  return OfLooks(board, brief, taste) + OfManner(board) + OfLists(survey, brief) +
         OfFlow(board, survey, brief, ease) + OfOpening(survey, ease) + offAim +
         (ease > 1 ? 0 : OfSurplus(board, brief));
}

}  // namespace workshop
