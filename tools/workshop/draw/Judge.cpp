#include "workshop/draw/Judge.h"

#include <cmath>

#include "workshop/draw/Manner.h"
#include "workshop/draw/Outlook.h"

namespace workshop {
namespace {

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
float OfLooks(const LevelData& board, const Brief& brief, const Taste& taste) {
  const std::vector<Cells> shapes = ShapesOf(board);
  float oddness = 0;
  for (const Cells shape : shapes) oddness += taste.Oddness(shape);
  const Cells all = shapes.front();
  int emptyLines = 0;
  for (int i = 0; i < brief.height; ++i) {
    for (const Cells line : {Cells::Row(i), Cells::Column(i)})
      emptyLines += (line & brief.area) && !(line & (all | brief.gaps));
  }
  const int unmatched = Unmatched(shapes, brief);
  const float lopsided = unmatched ? 14 + 1.5f * unmatched : 0;
  return 0.6f * oddness / std::sqrt(static_cast<float>(shapes.size())) + taste.Oddness(all) * 0.8f +
         lopsided + 5.0f * emptyLines;
}

// Neither an empty board nor more than a few kinds at once, and no item that a curtain cuts.
float OfFilling(const LevelData& board, const Brief& brief) {
  constexpr int kFewThings = 14, kFewKinds = 4;
  int things = 0, cut = 0;
  for (const Spot at : brief.area) {
    const Stuff& stuff = StuffOf(kMap, board.Map.Get(at.column, at.row));
    const Cells box = Cells::Box(at.column, at.row, stuff.width, stuff.height);
    const bool isPlain = stuff.role <= Role::Hole || stuff.family == "jewel" || stuff.family == "tinted";
    things += !isPlain || board.MapTop.Get(at.column, at.row) || board.MapDown.Get(at.column, at.row);
    cut += (box & brief.site.curtained) && (box - brief.site.curtained);
  }
  const int kinds = static_cast<int>(ShapesOf(board).size()) - 2;  // without the board and its jewels
  return 2.0f * std::max(0, kFewThings - things) + 6.0f * std::max(0, kinds - kFewKinds) + 8.0f * cut;
}

// Levels in a row shall not all have their jewels on top and a heap below.
float OfManner(const LevelData& board) {
  constexpr float kMostDepth = 1.8f;
  return HasHeap(board.LevelNumber) ? 0 : 9 * std::max(0.0f, DepthOf(board) - kMostDepth);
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

// Room to move in at the start: never too little, and the more the easier.
float OfOpening(const Survey& survey, float ease) {
  const Cells fed = survey.Fed(survey.flowing);
  const float sites = Survey::MoveSites(survey.movable & fed, survey.matching) +
                      0.3f * Survey::MoveSites(survey.movable - fed, survey.matching);
  const float roominess = std::log(sites + 5), least = std::log(std::lerp(70.0f, 260.0f, ease));
  constexpr int kFewJewels = 24;
  return 45 * std::max(0.0f, least - roominess) +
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
  return OfLooks(board, brief, taste) + OfFilling(board, brief) + OfManner(board) + OfLists(survey, brief) +
         OfFlow(board, survey, brief, ease) + OfOpening(survey, ease) + offAim +
         (ease > 1 ? 0 : OfSurplus(board, brief));
}

}  // namespace workshop
