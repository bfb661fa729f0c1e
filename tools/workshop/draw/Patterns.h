#pragma once

#include <optional>
#include <vector>

#include "engine/base/Random.h"
#include "workshop/draw/Taste.h"

namespace workshop {

enum class Symmetry { Mirror, Flip, None };  // left to right, top to bottom

// How shapes grow from their seeds. One board keeps mostly to one way.
enum class Growth { Rows, Columns, Squares, Diamonds, Count };

// A shape that is looked for.
struct Want {
  Cells room;  // within these
  int least = 0, most = 0;
  Cells wish{}, shun{};
  Cells favor{};     // as many of these as look well
  float height = 0;  // -1: as low as can be; 1: as high
  bool atEdge = false;
  bool checkered = false;
};

// Bands, rings, blocks, stairs and checkers of just so many cells. Each grows wave by wave from a seed: a
// row, a column, a point, the rim, or a shape that is there already.
class Patterns {
 public:
  Patterns(int width, int height, Symmetry symmetry, Growth growth, const Taste& taste,
           engine::Random& random);

  std::optional<Cells> Find(const Want& want);
  void Note(Cells shape) { _shapes.push_back(shape); }  // later ones may be laid around it

  Cells Twin(Cells cells) const;  // itself without a symmetry
  Cells Paired(Cells cells) const { return cells | Twin(cells); }

  const int width, height;
  const Symmetry symmetry;

 private:
  struct Shape {
    Cells cells;
    float flaws = 0;
  };
  std::optional<Shape> Sketch(const Want& want);
  Cells Seed(const Want& want, Growth growth);
  Cells Sieve(const Want& want);
  Cells Part(Cells wave, int count);
  float Cost(const Want& want, Cells shape) const;

  Growth _growth;
  const Taste& _taste;
  engine::Random& _random;
  std::vector<Cells> _shapes;
};

}  // namespace workshop
