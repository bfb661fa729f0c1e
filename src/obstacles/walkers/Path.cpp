#include "obstacles/walkers/Path.h"

#include <cmath>
#include <cstdlib>
#include <numbers>
#include <string>

#include "board/Level.h"
#include "engine/draw/Sprite.h"

namespace {

auto FindOtherOne(Cell from, std::vector<PathCandidate>& candidates) {
  auto next = candidates.end();
  for (auto each = candidates.begin(); each != candidates.end(); ++each) {
    if (Distance(from, each->cell) == 1 && (next == candidates.end() || each->rank < next->rank)) next = each;
  }
  return next;
}

}  // namespace

std::vector<Cell> ChainPath(Cell from, std::vector<PathCandidate>& candidates) {
  std::vector<Cell> path;
  while (true) {
    const auto next = FindOtherOne(from, candidates);
    if (next == candidates.end()) return path;
    path.push_back(from = next->cell);
    candidates.erase(next);
  }
}

int Distance(Cell one, Cell other) {
  return std::abs(one.Column - other.Column) + std::abs(one.Row - other.Row);
}

engine::Vec3 PlaceOf(Cell cell, float z) {
  return {static_cast<float>(cell.Column), static_cast<float>(cell.Row), z};
}

float AngleOf(Cell from, Cell to) {
  return static_cast<float>(std::atan2(to.Row - from.Row, to.Column - from.Column) * 180 / std::numbers::pi);
}

bool IsOnRoute(const Level& level, Cell cell, int k) {
  const int mark = level.GetMapPathNum(cell.Column, cell.Row);
  return mark == k || mark == 11 * k;
}

// Unturned, an end is open to the left, and a bend to the left and upwards.
void ShowPath(const Look<engine::Sprite>& sprite, std::string_view name, Cell cell, std::optional<Cell> one,
              std::optional<Cell> other) {
  if (!sprite) return;
  sprite->size = {1.03f, 1.03f};  // whatever the size of the window, no line shows where two of them meet
  const auto show = [&](const char* form, float leftSide) {
    sprite->picture = "obstacles/" + std::string(name) + form;
    sprite->Object().SetLocalRotation(leftSide - 180);
  };
  if (one && Distance(cell, *one) != 1) one.reset();
  if (other && Distance(cell, *other) != 1) other.reset();
  if (!one && !other) return show("_last", 180);
  if (!one || !other) return show("_end", AngleOf(cell, one ? *one : *other));
  const int turn = (one->Column - cell.Column) * (other->Row - cell.Row) -
                   (one->Row - cell.Row) * (other->Column - cell.Column);
  show(turn == 0 ? "_straight" : "_bend", AngleOf(cell, turn > 0 ? *other : *one));
}
