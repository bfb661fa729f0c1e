#include "tutorial/lessons/Lessons.h"

#include <algorithm>
#include <stdexcept>
#include <string>

namespace {

using Cells = std::vector<Cell>;
using enum LessonStep::Asks;
using enum LessonStep::Lights;
using Then = Lesson::Then;

// From and to, both included.
struct Range {
  Range(int only) : from(only), to(only) {}  // NOLINT
  Range(int first, int last) : from(first), to(last) {}
  int from, to;
};

// Wherever these columns cross these rows.
Cells Area(std::initializer_list<Range> columns, std::initializer_list<Range> rows) {
  Cells cells;
  for (const Range across : columns) {
    for (const Range up : rows) {
      for (int column = across.from; column <= across.to; ++column) {
        for (int row = up.from; row <= up.to; ++row) cells.push_back({column, row});
      }
    }
  }
  return cells;
}

Cells operator+(Cells cells, const Cells& more) {
  cells.insert(cells.end(), more.begin(), more.end());
  return cells;
}

constexpr int kAndItsCounter = 1;

// Most lessons are one sentence about what stands on some cells.
Lesson Notice(int level, std::string_view message, float height, Cells lit, int counters = 0) {
  return {level, {{.message = message, .height = height, .lit = std::move(lit), .counters = counters}}};
}

LessonStep SwapOf(std::string_view message, float height, Cells move, Cells around = {}) {
  return {.asks = Swap,
          .message = message,
          .height = height,
          .lit = std::move(around),
          .lights = Pieces,
          .move = std::move(move)};
}

LessonStep Press(int slot, std::string_view message, float height) {
  return {.asks = Booster, .message = message, .height = height, .booster = slot};
}

LessonStep UseOn(Cell cell, std::string_view message) {
  return {.asks = Tap, .message = message, .move = {cell}};
}

// clang-format off
std::vector<Lesson> Moves() {
  const Cells ring = Area({1, 5}, {{4, 6}}) + Area({2, 4}, {{3, 7}});
  return {
      {1, {SwapOf("1_2", 0.4f, {{3, 5}, {3, 4}, {2, 4}, {4, 4}})}, Then::Rest},
      {2, {SwapOf("2_1", 0.5f, {{3, 6}, {3, 5}, {2, 5}, {4, 5}, {5, 5}}),
           SwapOf("2_2", 0.42f, {{3, 5}, {3, 4}, {2, 4}, {4, 4}, {5, 4}})}},
      {3, {SwapOf("3_1", 0.35f, {{2, 3}, {3, 3}, {3, 4}, {3, 5}, {4, 3}, {5, 3}})}, Then::Rest},
      {4, {SwapOf("4_1", 0.31f, {{2, 4}, {3, 4}, {3, 2}, {3, 3}, {3, 5}, {3, 6}}),
           SwapOf("4_2", 0.62f, {{3, 2}, {4, 2}})}, Then::Hint},
      {6, {SwapOf("6_1", 0.27f, {{3, 2}, {4, 2}},
                  Area({{0, 7}}, {{1, 3}}) + Area({{1, 6}}, {4, 5}) + Area({3, 4}, {6}))}, Then::Hint},
      {8, {{.asks = AnySwap, .message = "8_1", .height = 0.68f, .lit = Area({{0, 7}}, {{0, 4}}),
            .move = {{3, 1}, {4, 1}}}}, Then::Hint},
      {9, {SwapOf("9_1", 0.47f, {{3, 6}, {3, 5}}, ring + Area({3}, {0, 1}))}},
      {26, {SwapOf("26_1", 0.38f, {{3, 6}, {3, 5}}, ring)}},
      {51, {{.message = "51_1", .height = 0.35f,
             .lit = Area({2, 5}, {{5, 7}}) + Area({{2, 5}}, {4}) + Area({{1, 6}}, {3}) + Area({{0, 2}, {5, 7}}, {0, 1}),
             .counters = 2, .hammer = true},
            {.asks = Swap, .message = "51_2", .lit = Area({2, 5}, {{5, 7}}) + Area({3, 4}, {4}) + Area({4}, {5, 7}),
             .move = {{4, 6}, {3, 6}, {3, 7}, {3, 5}}, .hammer = true}}},
      {401, {{.message = "401_1", .height = 0.36f, .lit = Area({1, 2, 5, 6}, {3, 4}), .lights = Puzzles},
             {.asks = Puzzle},
             {.message = "401_2", .height = 0.36f, .lit = Area({1, 2, 5, 6}, {3, 4}), .lights = Puzzles}}},
  };
}

std::vector<Lesson> Boosters() {
  return {
      {7, {Press(0, "7_1", 0.65f), UseOn({3, 2}, "7_2")}, Then::Hint},
      {10, {{.message = "10_3", .height = 0.7f, .lit = {{0, 3}, {7, 3}, {3, 0}}, .lights = Pieces}}, Then::Hint},
      {14, {Press(1, "14_1", 0.35f), UseOn({4, 6}, "14_2")}, Then::Hint},
      {23, {Press(2, "23_1", 0.42f), UseOn({2, 4}, "23_2")}, Then::Hint},
      {28, {{.asks = Booster, .message = "28_1", .height = 0.42f, .booster = 3, .hammer = true}}},
  };
}

std::vector<Lesson> Notices() {
  const Cells middle = Area({3, 4}, {3, 4});
  return {
      Notice(5, "5_1", 0.33f, Area({1, 6}, {{2, 5}}) + Area({{2, 5}}, {{1, 6}}), kAndItsCounter),
      Notice(11, "11_1", 0.25f, Area({3, 4}, {4, 5}) + Area({{2, 5}}, {1, 2}), kAndItsCounter),
      {16, {{.message = "16_1", .height = 0.36f, .lit = {{3, 3}}, .lights = Pieces, .counters = 1}}},
      {21, {{.message = "21_1", .height = 0.6f, .lit = Area({0, 7}, {{0, 7}}) + Area({{1, 6}}, {0}), .counters = 1,
             .hammer = true}}},
      {31, {{.message = "31_1", .height = 0.5f, .lit = Area({1, 2, 5, 6}, {{0, 7}}), .lights = Pieces, .counters = 1}}},
      Notice(41, "41_1", 0.35f, Area({1, 2, 5, 6}, {3, 4}), kAndItsCounter),
      Notice(61, "61_1", 0.35f, Area({1, 2, 5, 6}, {3, 4}), kAndItsCounter),
      Notice(71, "71_1", 0.69f, Area({{0, 7}}, {{0, 3}}), kAndItsCounter),
      Notice(81, "81_1", 0.38f, Area({1, 7}, {1, 7}) + Area({4}, {4}), kAndItsCounter),
      Notice(91, "91_1", 0.36f, Area({3, 4}, {{3, 5}}) + Area({2, 5}, {4}), kAndItsCounter),
      Notice(101, "101_1", 0.42f, Area({1, 2}, {{4, 6}}), kAndItsCounter),
      Notice(121, "121_1", 0.67f, Area({{0, 3}, {5, 8}}, {{1, 4}})),
      Notice(141, "141_1", 0.38f, Area({1, 2, 5, 6}, {1, 2, 5, 6})),
      Notice(161, "161_1", 0.38f, Area({0, 7}, {{0, 6}}) + Area({1, 6}, {{1, 7}}) + Area({2, 5}, {{0, 7}}) +
                                      Area({3, 4}, {0, 1})),
      Notice(181, "181_1", 0.7f, Area({{0, 7}}, {{0, 3}})),
      Notice(201, "201_1", 0.65f, Area({{2, 5}}, {{0, 2}})),
      Notice(221, "221_1", 0.6f, Area({3, 4}, {2})),
      Notice(231, "231_1", 0.35f, Area({4}, {{3, 5}}) + Area({3, 5}, {4})),
      Notice(241, "241_1", 0.68f, Area({{0, 7}}, {0, 2, 4})),
      Notice(261, "261_1", 0.63f, Area({0, 1, 6, 7}, {{0, 3}})),
      Notice(281, "281_1", 0.73f, Area({{2, 5}}, {{2, 4}})),
      Notice(301, "301_1", 0.6f, Area({{0, 7}}, {{0, 2}})),
      Notice(341, "341_1", 0.35f, Area({{2, 5}}, {3})),
      Notice(381, "381_1", 0.3f, {{2, 5}, {3, 4}, {4, 3}, {5, 2}}),
      Notice(441, "441_1", 0.66f, Area({{0, 7}}, {{0, 3}})),
      Notice(481, "481_1", 0.3f, {{2, 2}, {3, 4}, {4, 3}, {5, 5}}),
      Notice(501, "501_1", 0.6f, Area({{2, 5}}, {0, 1})),
      Notice(541, "541_1", 0.35f, middle, kAndItsCounter),
      Notice(581, "581_1", 0.3f, Area({2, 5}, {2, 5})),
      Notice(601, "601_1", 0.35f, middle, kAndItsCounter),
      Notice(641, "641_1", 0.3f, Area({2, 5}, {{2, 5}}) + Area({3, 4}, {2, 5})),
      Notice(681, "681_1", 0.3f, {{3, 2}, {3, 4}, {4, 3}, {4, 5}}),
      Notice(701, "701_1", 0.35f, {{3, 4}, {4, 3}}, kAndItsCounter),
      Notice(741, "741_1", 0.35f, middle, kAndItsCounter),
      Notice(781, "781_1", 0.3f, {{3, 2}, {2, 4}, {5, 3}, {4, 5}}),
      Notice(801, "801_1", 0.35f, Area({3, 4}, {3}), kAndItsCounter),
      Notice(901, "901_1", 0.35f, Area({1, 7}, {1, 4, 7}) + Area({3, 5}, {{3, 5}}) + Area({4}, {1, 3, 5, 7}),
             kAndItsCounter),
      Notice(1001, "1001_1", 0.72f, Area({{0, 8}}, {{0, 5}}), kAndItsCounter),
      Notice(1101, "1101_1", 0.35f, Area({2, 3, 5, 6}, {4, 5}), kAndItsCounter),
      Notice(1201, "1201_1", 0.3f, Area({1, 2, 5, 6}, {2, 3}) + Area({2, 3, 6, 7}, {6, 7})),
      Notice(1301, "1301_1", 0.5f, Area({{0, 8}}, {{1, 8}}), kAndItsCounter),
      Notice(1401, "1401_1", 0.6f, Area({{0, 2}, {6, 8}}, {{0, 8}}) + Area({{3, 5}}, {{0, 2}}), kAndItsCounter),
      Notice(1501, "1501_1", 0.34f, Area({{2, 6}}, {{2, 6}}), kAndItsCounter),
      Notice(1601, "1601_1", 0.6f, Area({{0, 2}, {5, 7}}, {{0, 2}}), kAndItsCounter),
      Notice(1701, "1701_1", 0.5f, Area({0, 7}, {{0, 5}}) + Area({{1, 6}}, {0}), kAndItsCounter),
      Notice(1801, "1801_1", 0.6f, Area({{0, 7}}, {0, 1}), kAndItsCounter),
      Notice(1901, "1901_1", 0.33f, Area({2, 3, 5, 6}, {2, 3, 6, 7}), kAndItsCounter),
      Notice(2001, "2001_1", 0.33f, Area({{0, 3}, {5, 8}}, {0, 8}) + Area({0, 8}, {{1, 3}, {5, 7}}), kAndItsCounter),
      Notice(2101, "2101_1", 0.18f, Area({{0, 8}}, {{0, 4}}) + Area({0, 1, {3, 5}, 7, 8}, {5}) + Area({0}, {6}) +
                                        Area({4, 8}, {6, 7}) + Area({4}, {8}), kAndItsCounter),
      Notice(2201, "2201_1", 0.33f, Area({{0, 8}}, {{4, 8}}), kAndItsCounter),
      Notice(2301, "2301_1", 0.2f, Area({{1, 7}}, {{1, 7}}), kAndItsCounter),
      Notice(2401, "2401_1", 0.35f, Area({{0, 7}}, {2}), kAndItsCounter),
      Notice(2501, "2501_1", 0.25f, Area({{0, 2}, {6, 8}}, {{0, 2}}) + Area({{3, 5}}, {{4, 6}}), kAndItsCounter),
      Notice(2601, "2601_1", 0.21f, Area({0, 1, 7, 8}, {{0, 7}}), kAndItsCounter),
      Notice(2701, "2701_1", 0.3f, Area({{1, 6}}, {{2, 4}}), kAndItsCounter),
  };
}
// clang-format on

}  // namespace

std::span<const Lesson> Lessons() {
  static const std::vector<Lesson> all = [] {
    std::vector<Lesson> rows;
    for (const auto& some : {Moves(), Boosters(), Notices()})
      rows.insert(rows.end(), some.begin(), some.end());
    return rows;
  }();
  return all;
}

const Lesson& LessonOf(int script) {
  const std::span<const Lesson> all = Lessons();
  const auto found = std::ranges::find(all, script, &Lesson::script);
  if (found == all.end()) throw std::out_of_range("there is no lesson " + std::to_string(script));
  return *found;
}
