#pragma once

#include <algorithm>
#include <bit>
#include <cstdint>

namespace workshop {

struct Spot {
  int column = 0, row = 0;

  bool operator==(const Spot&) const = default;
};

// Some cells of a board, as one number: shapes are joined, cut and moved in a few instructions.
class Cells {
  using Bits = unsigned __int128;

 public:
  static constexpr int kSide = 11;

  Cells() = default;
  // What lies outside the largest board is left out.
  static Cells Box(int column, int row, int width, int height) {
    const int left = std::max(column, 0), right = std::min(column + width, kSide);
    const int bottom = std::max(row, 0), top = std::min(row + height, kSide);
    if (left >= right || bottom >= top) return {};
    return Cells(Rows(bottom, top) & ((Bits(1) << right * kSide) - (Bits(1) << left * kSide)));
  }
  static Cells At(int column, int row) { return Box(column, row, 1, 1); }
  static Cells At(Spot spot) { return At(spot.column, spot.row); }
  static Cells Row(int row) { return Box(0, row, kSide, 1); }
  static Cells Column(int column) { return Box(column, 0, 1, kSide); }

  explicit operator bool() const { return _bits != 0; }
  bool operator==(const Cells&) const = default;
  Cells operator|(Cells other) const { return Cells(_bits | other._bits); }
  Cells operator&(Cells other) const { return Cells(_bits & other._bits); }
  Cells operator^(Cells other) const { return Cells(_bits ^ other._bits); }
  Cells operator-(Cells other) const { return Cells(_bits & ~other._bits); }
  Cells& operator|=(Cells other) { return *this = *this | other; }
  Cells& operator&=(Cells other) { return *this = *this & other; }
  Cells& operator-=(Cells other) { return *this = *this - other; }

  int Count() const { return std::popcount(Low(_bits)) + std::popcount(Low(_bits >> 64)); }
  bool Has(Spot spot) const { return static_cast<bool>(*this & At(spot)); }
  bool Holds(Cells other) const { return !(other - *this); }
  unsigned RowsOf(int column) const { return Low(_bits >> column * kSide) & ((1u << kSide) - 1); }

  Cells Moved(int right, int up) const {
    const Bits rows = up >= 0 ? (_bits & Rows(0, kSide - up)) << up : (_bits & Rows(-up, kSide)) >> -up;
    return Cells((right >= 0 ? rows << right * kSide : rows >> -right * kSide) & Rows(0, kSide));
  }
  Cells Wider() const { return *this | Moved(1, 0) | Moved(-1, 0); }
  Cells Taller() const { return *this | Moved(0, 1) | Moved(0, -1); }
  Cells WithNeighbors() const { return Wider() | Taller(); }

  Cells Mirrored(int width) const {
    Bits bits = 0;
    for (int column = 0; column < width; ++column)
      bits |= Bits(RowsOf(column)) << (width - 1 - column) * kSide;
    return Cells(bits);
  }
  Cells Flipped(int height) const {
    Bits bits = 0;
    for (int row = 0; row < height; ++row) bits |= (_bits >> row & Rows(0, 1)) << (height - 1 - row);
    return Cells(bits);
  }

  // Column by column, each from the bottom.
  struct Iterator {
    Bits left;

    Spot operator*() const {
      const int bit = Low(left) ? std::countr_zero(Low(left)) : 64 + std::countr_zero(Low(left >> 64));
      return {bit / kSide, bit % kSide};
    }
    void operator++() { left &= left - 1; }
    bool operator==(const Iterator&) const = default;
  };
  Iterator begin() const { return {_bits}; }
  Iterator end() const { return {0}; }
  Spot Nth(int index) const {
    Iterator at = begin();
    while (index-- > 0) ++at;
    return *at;
  }

 private:
  explicit Cells(Bits bits) : _bits(bits) {}
  static constexpr std::uint64_t Low(Bits bits) { return static_cast<std::uint64_t>(bits); }
  static constexpr Bits Rows(int from, int below) {
    constexpr Bits bottomRow = ((Bits(1) << kSide * kSide) - 1) / ((1 << kSide) - 1);
    return bottomRow * ((1u << below) - (1u << from));
  }

  Bits _bits = 0;
};

// Where the entries of one of a level's lists lie.
template <class List>
Cells CellsOfList(const List& list) {
  Cells cells;
  for (const auto& entry : list) cells |= Cells::At(entry.column, entry.row);
  return cells;
}

}  // namespace workshop
