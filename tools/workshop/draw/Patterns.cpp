#include "workshop/draw/Patterns.h"

#include <algorithm>
#include <cmath>

namespace workshop {
namespace {

constexpr int kSketches = 28;

Cells Grown(Cells cells, Growth growth) {
  if (growth == Growth::Diamonds) return cells.WithNeighbors();
  if (growth == Growth::Squares) return cells.Wider().Taller();
  const Cells grown = growth == Growth::Rows ? cells.Taller() : cells.Wider();
  return grown != cells ? grown : cells.WithNeighbors();
}

Cells Lattice(int across, int up, int phase) {
  Cells cells;
  for (const Spot at : Cells::Box(0, 0, Cells::kSide, Cells::kSide)) {
    if ((at.column * across + at.row * up + phase) % 2 == 0) cells |= Cells::At(at);
  }
  return cells;
}

}  // namespace

Patterns::Patterns(int width, int height, Symmetry symmetry, Growth growth, const Taste& taste,
                   engine::Random& random)
    : width(width), height(height), symmetry(symmetry), _growth(growth), _taste(taste), _random(random) {}

Cells Patterns::Twin(Cells cells) const {
  return symmetry == Symmetry::Mirror ? cells.Mirrored(width)
         : symmetry == Symmetry::Flip ? cells.Flipped(height)
                                      : cells;
}

Cells Patterns::Seed(const Want& want, Growth growth) {
  const Cells board = Cells::Box(0, 0, width, height);
  const int column = _random.Range(0, width), row = _random.Range(0, height);
  const auto among = [&](int count) { return _random.Range(0, count); };
  if (want.atEdge) {
    const int side = among(2) * (width - 1), middle = (width - 1) / 2, reach = among(3);
    const Cells notches[] = {Cells::At(side, 0),
                             Cells::At(side, 0) | Cells::At(side, height - 1),
                             Cells::Box(side, 0, 1, 2 + among(4)),
                             Cells::Box(side - 1, 0, 3, 1),
                             Cells::Box(side, height / 2 - reach, 1, 2 * reach + height % 2),
                             Cells::Box(middle, 0, 1, 1 + among(5)),
                             Cells::Box(middle - 1, 0, 3, 1),
                             Cells::At(column, 0),
                             Cells::At(side, row),
                             want.wish};
    return notches[among(std::size(notches))] |
           (among(3) == 0 ? notches[among(std::size(notches))] : Cells());
  }
  if (!_shapes.empty() && among(4) == 0) return _shapes[among(std::ssize(_shapes))];
  if (among(10) == 0)
    return (Cells::Box(0, 0, width + 1, height) - want.room) | Cells::Column(0) | Cells::Row(0);
  if (growth == Growth::Rows) {
    const int inset = among(2) * among(width / 2);
    return Cells::Box(inset, among(3) ? row : 0, width - 2 * inset, 1) |
           (among(4) ? Cells() : Cells::Row(row + 2 + among(2)));
  }
  if (growth == Growth::Columns)
    return Cells::Box(column, 0, 1, among(2) ? height : 3 + among(height - 3)) & board;
  const int centers[] = {(width - 1) / 2, (width - 1) / 2, 0, width - 1, column};
  const int rows[] = {0, 0, (height - 1) / 2, row, height - 1};
  return Cells::Box(centers[among(5)], rows[among(5)], 1, 1 + (growth == Growth::Squares ? among(3) : 0));
}

Cells Patterns::Sieve(const Want& want) {
  static const Cells kLattices[] = {Lattice(1, 1, 0), Lattice(1, 1, 1), Lattice(1, 0, 0),
                                    Lattice(1, 0, 1), Lattice(0, 1, 0), Lattice(0, 1, 1)};
  if (!want.checkered) return want.room;
  const Cells lattice = kLattices[_random.Range(0, _random.Chance(0.7f) ? 2 : 6)];
  const Cells half = symmetry == Symmetry::Mirror ? Cells::Box(0, 0, (width + 1) / 2, height)
                                                  : Cells::Box(0, 0, width, (height + 1) / 2);
  return want.room & (symmetry == Symmetry::None ? lattice : Paired(lattice & half));
}

// So many cells of a wave, in pairs as far as they go.
Cells Patterns::Part(Cells wave, int count) {
  const int across = _random.Chance(0.5f) ? 1 : -1, up = _random.Chance(0.75f) ? 1 : -1;
  const int rowWeight = _random.Chance(0.5f) ? 40 : 1;
  const auto rank = [&](Spot at) {
    const int aside = symmetry == Symmetry::Mirror ? std::abs(2 * at.column - width + 1) : 2 * at.column;
    const int above = symmetry == Symmetry::Flip ? std::abs(2 * at.row - height + 1) / 2 : at.row;
    return across * aside * 6 + up * above * rowWeight * 4;
  };
  std::vector<std::pair<int, Spot>> order;
  for (const Spot at : wave) order.emplace_back(rank(at), at);
  std::ranges::stable_sort(order, {}, &std::pair<int, Spot>::first);

  Cells part;
  for (const bool inPairs : {true, false}) {
    for (const auto& [place, at] : order) {
      const Cells more = (inPairs ? Paired(Cells::At(at)) & wave : Cells::At(at)) - part;
      const int left = count - part.Count();
      const bool spoilsPairs = inPairs && symmetry != Symmetry::None && left == 2 && more.Count() == 1;
      if (more.Count() <= left && !spoilsPairs) part |= more;
    }
  }
  return part;
}

std::optional<Patterns::Shape> Patterns::Sketch(const Want& want) {
  const bool strays = _random.Chance(0.35f);
  const Growth growth =
      strays ? static_cast<Growth>(_random.Range(0, static_cast<int>(Growth::Count))) : _growth;
  Shape shape{.flaws = growth != _growth ? 3.0f : 0.0f};
  Cells room = Sieve(want);
  if (const Cells wish = want.wish & want.room; wish && _random.Chance(0.75f)) {
    (wish.Count() <= want.most ? shape.cells : room) = wish;
  }
  if (_random.Chance(0.6f) && (room - want.shun).Count() >= want.least) room -= want.shun;

  Cells reached = Paired(shape.cells && !want.atEdge && _random.Chance(0.7f) ? Grown(shape.cells, growth)
                                                                             : Seed(want, growth));
  if (!want.atEdge && _random.Chance(0.2f)) {  // a ring
    for (int waves = _random.Range(0, 3); waves > 0; --waves) reached = Grown(reached, growth);
    room -= reached;
  }
  const int aim = _random.Range(want.least, (want.least + want.most) / 2 + 1);
  for (int waves = 0; shape.cells.Count() < aim; ++waves, reached = Grown(reached, growth)) {
    if (waves > 2 * Cells::kSide) return std::nullopt;
    const Cells wave = (reached & room) - shape.cells;
    if (shape.cells.Count() + wave.Count() <= want.most) {
      shape.cells |= wave;
    } else if (shape.cells.Count() >= want.least) {
      break;
    } else {
      shape.cells |= Part(wave, aim - shape.cells.Count());
      shape.flaws += 2;
    }
  }
  return shape;
}

float Patterns::Cost(const Want& want, Cells shape) const {
  int rows = 0;
  for (const Spot at : shape) rows += at.row;
  const float lift = static_cast<float>(rows) / std::max(shape.Count(), 1);
  const float oddness = want.atEdge ? _taste.Oddness(want.room - shape)
                                    : _taste.Oddness(shape) + 0.6f * _taste.Oddness(want.room - shape);
  return (want.checkered ? 0.15f : 0.5f) * oddness + 3.0f * (shape - Twin(shape)).Count() +
         2.5f * ((want.wish & want.room) - shape).Count() + 2.0f * (shape & want.shun).Count() -
         1.2f * (shape & want.favor).Count() - 2.2f * want.height * lift;
}

std::optional<Cells> Patterns::Find(const Want& want) {
  if (want.room.Count() < want.least) return std::nullopt;
  if (want.most <= 0) return Cells();
  if (want.room.Count() == want.least) return want.room;
  std::optional<Cells> best;
  float bestCost = 0;
  for (int sketches = 0; sketches < (best ? 1 : 3) * kSketches; ++sketches) {
    Want eased = want;
    eased.checkered &= sketches < kSketches;
    const std::optional<Shape> shape = Sketch(eased);
    if (!shape) continue;
    const float cost = Cost(want, shape->cells) + shape->flaws + _random.Range(0.0f, 4.0f);
    if (!best || cost < bestCost) best = shape->cells, bestCost = cost;
  }
  return best;
}

}  // namespace workshop
