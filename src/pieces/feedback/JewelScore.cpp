/*
 * Shows points as pooled numbers, and merges those that come close together in time and space.
 * Show searches a shared list for a number that still gathers and adds to it; failing that, it
 * takes one from the pool, places it and starts it with setScore. Both ways end in Add, which
 * keeps the sum, the place and the size of the letters.
 */
#include "pieces/feedback/JewelScore.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "board/PoolManager.h"
#include "engine/World.h"
#include "engine/draw/WorldText.h"
#include "engine/scene/Clock.h"
#include "engine/scene/WorldValue.h"
#include "pieces/JewelColors.h"

namespace {

constexpr double kGathering = 0.25;  // seconds
constexpr float kReach = 3.6f;       // cells

const engine::WorldValue<std::vector<Ref<JewelScore>>> shown;

// Round numbers only. What brings more than a hundred is a feat, and those bring five hundred.
int Rounded(int score) { return score >= 110 ? 500 : std::max(score / 10, 1) * 10; }

// Light enough to be read on a jewel.
engine::Color Letters(std::string_view color) {
  const engine::Color tint = JewelTint(color);
  const auto lighter = [](float part) { return engine::Lerp(part, 1, 0.45f); };
  return {lighter(tint.r), lighter(tint.g), lighter(tint.b)};
}

}  // namespace

void JewelScore::Show(int score, std::string_view color, engine::Vec3 place) {
  // Inactive numbers must leave the list first, or a hidden one could swallow new points.
  std::erase_if(shown.get(), [](const Ref<JewelScore>& each) { return !each || !each->IsActive(); });
  for (const Ref<JewelScore>& each : shown.get()) {
    // The first match takes the points whatever their colour; it keeps the colour it started with.
    if (each->Gathers(place)) return each->Add(score, place);
  }
  const Look<JewelScore> fresh = PoolManager::current->GetPooledScore();
  if (!fresh) return;
  // The place has to be set before setScore, which counts the first piece at the object's own
  // position.
  fresh->Object().SetPosition(place);
  fresh->setScore(score, color);
  shown->emplace_back(fresh.get());
}

bool JewelScore::Gathers(engine::Vec3 place) const {
  const engine::Vec3 way = place - Object().Position();
  // Only setScore sets _since, so further pieces don't lengthen the quarter of a second.
  return engine::clock().Now() - _since < kGathering && std::hypot(way.x, way.y) < kReach;
}

// It stands in the middle of its pieces, and grows with them.
void JewelScore::Add(int score, engine::Vec3 place) {
  _sum += Rounded(score);
  // A running mean: pieces at x 0, 2 and 4 put the number at 0, then 1, then 2.
  Object().SetPosition(engine::Lerp(Object().Position(), place, 1 / static_cast<float>(++_pieces)));
  number->text = std::to_string(_sum);
  number->style.size = _pieces < 6 ? 0.46f : _pieces < 14 ? 0.58f : 0.72f;
  number->style.outlineWidth = number->style.size / 8;
}

void JewelScore::setScore(int score, std::string_view color) {
  _sum = _pieces = 0;
  _since = engine::clock().Now();
  Add(score, Object().Position());
  number->color = Letters(color);
  Object().SetActive(true);
}
