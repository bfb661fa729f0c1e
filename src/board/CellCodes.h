#pragma once

#include <algorithm>
#include <array>

// The codes of a level's `Map`, by what play makes of them. What each puts on its cell stands in
// factory/MapCodes.cpp, the codes of `MapTop` in board/Covers.h.
namespace cell {

struct Codes {
  int first, last;
  constexpr bool Has(int code) const { return first <= code && code <= last; }
};

constexpr int kNone = 0;      // no cell
constexpr int kOpen = 1;      // for pieces alone; an obstacle leaves its cells like that
constexpr int kBare = -1;     // like that, too, but it begins without a piece
constexpr int kPassage = -2;  // no cell either, but pieces fall across it
constexpr int kWeb = 15;
constexpr int kFirstItem = 20;  // below it are pieces only

// Teleporters of three kinds, ten codes each. Pieces come out of those with an even last digit.
constexpr std::array<Codes, 3> kTeleporters = {{{100, 109}, {200, 209}, {300, 309}}};

// Codes that stand for a piece. New pieces also fall onto their cells, so no obstacle may take one of them,
// even where no piece uses it yet.
constexpr std::array<Codes, 5> kPieces = {
    {{115, 116}, {1000, 1030}, {2000, 2157}, {3000, 3299}, {10000, 10068}}};

// Parts of up to four puzzles.
constexpr std::array<Codes, 4> kPuzzles = {{{90, 99}, {190, 199}, {290, 299}, {390, 399}}};

// A piece that is chained, or chained and locked.
constexpr std::array<Codes, 4> kLocked = {{{10, 14}, {2030, 2031}, {10001, 10001}, {10003, 10003}}};

constexpr bool IsOneOf(const auto& ranges, int code) {
  return std::ranges::any_of(ranges, [code](const Codes& codes) { return codes.Has(code); });
}

constexpr bool IsTeleporter(int code) { return IsOneOf(kTeleporters, code); }
constexpr bool IsPuzzle(int code) { return IsOneOf(kPuzzles, code); }
constexpr bool IsPiece(int code) { return IsOneOf(kPieces, code); }
constexpr bool IsLocked(int code) { return IsOneOf(kLocked, code); }
constexpr bool TakesPieces(int code) {
  return (code < kFirstItem && code != kNone && code != kPassage) || IsPiece(code) || IsTeleporter(code);
}

}  // namespace cell
