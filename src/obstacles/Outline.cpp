#include "obstacles/Outline.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "board/Level.h"
#include "engine/draw/Brush.h"
#include "play/GameManager.h"

namespace {

using Corner = Outline::Corner;

const char* FormOf(Corner corner) {
  switch (corner) {
    case Corner::Outer:
    case Corner::Linked:
      return "_outer";
    case Corner::Across:
    case Corner::Upright:
      return "_side";
    case Corner::Inner:
      return "_inner";
    case Corner::Full:
      break;
  }
  return "_full";
}

// Quarters are drawn as the upper left one, with a side's border on top. Mirrors lead from there to the
// others.
engine::Affine Mirror(int right, int up, bool upright) {
  const auto x = static_cast<float>(right), y = static_cast<float>(up);
  return upright ? engine::Affine{.a = 0, .b = -y, .c = x, .d = 0} : engine::Affine{.a = -x, .d = y};
}

}  // namespace

Outline::Belongs Outline::ByCode(std::vector<int> codes) {
  return [codes = std::move(codes)](const Level& level, int column, int row) {
    return std::ranges::any_of(codes,
                               [&](int code) { return level.isSeamlessByLocation(column, row, code); });
  };
}

Corner Outline::CornerTo(int right, int up) const {
  const GameManager* game = GameManager::current.get();
  if (!game || !game->level || !belongs) return Corner::Outer;
  const engine::Vec3 place = Object().Position();
  const auto has = [&](int x, int y) {
    return belongs(*game->level, static_cast<int>(std::lround(place.x)) + x,
                   static_cast<int>(std::lround(place.y)) + y);
  };
  const bool beside = has(right, 0), over = has(0, up), across = has(right, up);
  if (beside && over) return across ? Corner::Full : Corner::Inner;
  if (beside || over) return beside ? Corner::Across : Corner::Upright;
  return across ? Corner::Linked : Corner::Outer;
}

void Outline::Draw(engine::Brush& brush) const {
  const engine::Affine cell = brush.place;
  const float lap = 0.5f / brush.PixelsPerUnit();  // no seams, whatever the size of the window
  const std::string sprite = "regions/" + region;
  for (const int up : {1, -1}) {
    for (const int right : {-1, 1}) {
      const Corner corner = CornerTo(right, up);
      brush.place = cell * Mirror(right, up, corner == Corner::Upright);
      if (corner == Corner::Linked) brush.Picture(sprite + "_link", {-0.75f, 0.25f, 0.5f, 0.5f});
      brush.Picture(sprite + FormOf(corner), {-0.5f - lap, -lap, 0.5f + 2 * lap, 0.5f + 2 * lap});
    }
  }
  brush.place = cell;
}

Outline& AddOutline(SceneObject& object, std::string region, int order, Outline::Belongs belongs) {
  Outline& outline = object.AddChild("Outline").Add<Outline>();
  outline.region = std::move(region);
  outline.belongs = std::move(belongs);
  outline.layer = engine::SortingLayer::GameBoard;
  outline.order = order;
  return outline;
}
