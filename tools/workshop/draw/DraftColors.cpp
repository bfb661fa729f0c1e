#include <cmath>

#include "workshop/check/PlayFaults.h"
#include "workshop/draw/Draft.h"

namespace workshop {
namespace {

// Ready lines above all; then jewels beside their like, and those whose twin has another colour.
float Disorder(const std::array<Cells, 7>& byColor, const Patterns& patterns) {
  float disorder = 0;
  for (std::size_t color = 1; color < byColor.size(); ++color) {
    const Cells cells = byColor[color];
    if (!cells) continue;
    disorder += 4.0f * Survey::InLines(cells).Count() + 0.3f * (cells - patterns.Twin(cells)).Count() +
                0.4f * ((cells & cells.Moved(1, 0)).Count() + (cells & cells.Moved(0, 1)).Count());
  }
  return disorder;
}

bool HasLine(const Survey& survey) {
  return std::any_of(survey.byColor.begin() + 1, survey.byColor.end(),
                     [](Cells cells) { return static_cast<bool>(Survey::InLines(cells)); });
}

}  // namespace

// Jewels of a fixed colour trade places with each other and with plain ones, until no line stands and a move
// is there.
void Draft::SpreadColors() {
  Survey survey(level, _brief.site);
  const bool isCounted = !_brief.BindsOf(kMap).census.empty();
  Cells tinted, plain;
  for (const Spot at : _brief.area) {
    const std::string& family = StuffOf(kMap, level.Map.Get(at.column, at.row)).family;
    if (family == "tinted") tinted |= Cells::At(at);
    if (family == "jewel") plain |= Cells::At(at);
  }
  constexpr int kSteps = 6000;
  float disorder = Disorder(survey.byColor, _patterns);
  for (int step = 0; step < kSteps && tinted; ++step) {
    if (step % 50 == 0 && !HasLine(survey) && HasFirstMove(survey) && (step == 0 || step > kSteps / 4))
      return;
    const Cells cells = isCounted && step > kSteps / 2 ? tinted | plain : tinted;
    const Spot one = cells.Nth(_random.Range(0, cells.Count())),
               other = cells.Nth(_random.Range(0, cells.Count()));
    const int first = level.Map.Get(one.column, one.row), second = level.Map.Get(other.column, other.row);
    std::array<Cells, 7> traded = survey.byColor;
    const Cells both = (Cells::At(one) | Cells::At(other)) & survey.matching;
    for (const int code : {first, second})
      traded[StuffOf(kMap, code).color] = traded[StuffOf(kMap, code).color] ^ both;
    const float after = Disorder(traded, _patterns);
    if (first == second || after > disorder - 0.25f * std::log(1 - _random.Real())) continue;
    level.Map.Set(one.column, one.row, second);
    level.Map.Set(other.column, other.row, first);
    survey.byColor = traded;
    disorder = after;
  }
}

}  // namespace workshop
