#include "workshop/draw/Judge.h"

#include <cmath>

#include "workshop/draw/Manner.h"
#include "workshop/draw/Outlook.h"

namespace workshop {
namespace {

// A board that almost mirrors looks worse than one that doesn't try to.
float OfLooks(const LevelData& board, const Brief& brief, const Taste& taste) {
  const std::vector<Cells> shapes = ShapesOf(board);
  float oddness = 0;
  Cells unmirrored, unflipped;
  for (const Cells shape : shapes) {
    oddness += taste.Oddness(shape);
    unmirrored |= shape ^ shape.Mirrored(brief.width);
    unflipped |= shape ^ shape.Flipped(brief.height);
  }
  const Cells all = shapes.front();
  int emptyLines = 0;
  for (int i = 0; i < brief.height; ++i) {
    for (const Cells line : {Cells::Row(i), Cells::Column(i)})
      emptyLines += (line & brief.area) && !(line & (all | brief.gaps));
  }
  const float lopsided = !unmirrored ? 0 : !unflipped ? 7 : 14;
  return 0.6f * oddness / std::sqrt(static_cast<float>(shapes.size())) + taste.Oddness(all) * 0.3f +
         lopsided + 5.0f * emptyLines;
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
  return 45 * std::max(0.0f, least - roominess);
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
