/*
 * Works out which colours new pieces may have and draws one of them. UpdateColor reads the running
 * level, collects the colours its cells, drops and droppers ask for, and stores the allowed
 * colours in ColorsDrop with the needed ones in front. It also tells the game how many those are.
 * GetRandomColor then draws from the front part of that list, so UpdateColor has to run first;
 * with an empty list the draw gives an empty string.
 */
#include <algorithm>
#include <set>

#include "board/Colors.h"
#include "board/Level.h"
#include "board/PoolManager.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "play/GameManager.h"

namespace {

using colors::kByCode;

// Cells whose codes name a colour, in a row of codes that begins at `first`.
struct ColoredCodes {
  // A step of -1 makes the codes run downwards: {-3, 6, -1} covers -3 to -8, and -5 gives (-5 + 3)
  // * -1 = 2, the third colour.
  int first, count, step;
  const std::array<std::string_view, 6>& colors;
};
constexpr ColoredCodes kColoredCodes[] = {
    {400, 5, 1, kByCode},
    {2053, 6, 1, kByCode},
    {2153, 6, 1, kByCode},
    {100053, 6, 1, kByCode},
    {100013, 6, 1, kByCode},
    {100023, 6, 1, kByCode},
    {-3, 6, -1, kByCode},
    {-13, 6, -1, kByCode},
    {-23, 6, -1, colors::kByPicture},
    // crates in two and three layers
    {653, 6, 1, colors::kByPicture},
    {663, 6, 1, colors::kByPicture},
    // jars
    {713, 6, 1, kByCode},
    {723, 6, 1, kByCode},
    {733, 6, 1, kByCode},
    // moles, countdown bombs
    {971, 5, 1, kByCode},
    {2063, 6, 1, kByCode},
};
// Kept apart from the table above because the floor map uses the same numbers differently: 25 on
// the floor is one colour, the third, while 25 in the main map wants all of "bgrpy".
constexpr ColoredCodes kCarpets{23, 5, 1, kByCode};  // on the floor

// Cells that want several colours, or one that is drawn later: by their first letters.
struct ManyColors {
  // Both ends belong to the range, so a single code has first equal to last.
  int first, last;
  std::string_view letters;
};
// A code may stand in both tables and then gets the colours of both. 718 is the sixth jar colour
// of the row that begins at 713, and it also adds "bgrp" here.
constexpr ManyColors kManyColors[] = {
    {25, 27, "bgrpy"},
    {1901, 1903, "bgrpy"},  // crates
    {407, 407, "bgrpy"},
    {600, 600, "bgrpy"},
    {602, 603, "bgrpy"},  // flowers
    {712, 712, "bgrp"},
    {722, 722, "bgrp"},
    {732, 732, "bgrp"},  // jars
    {841, 841, "bgrp"},
    {842, 842, "rp"},
    {843, 843, "bg"},
    {844, 844, "y"},  // windmills,
    {851, 851, "bgrp"},
    {852, 852, "rp"},
    {853, 853, "bg"},
    {854, 854, "y"},  // with a lid,
    {861, 861, "bgrp"},
    {862, 862, "rp"},
    {863, 863, "bg"},
    {864, 866, "y"},      // with two
    {970, 970, "bgrpy"},  // moles
    // White crates are blue ones here, and white jars come as those of all colours.
    {-28, -28, "b"},
    {658, 658, "b"},
    {668, 668, "b"},
    {718, 718, "bgrp"},
    {728, 728, "bgrp"},
    {738, 738, "bgrp"},
};

using NeededColors = std::set<std::string, std::less<>>;

// Letters are compared with the first character of each colour name, so "rp" adds the names that
// begin with r or p. A letter that begins no name adds nothing.
void AddByLetters(NeededColors& needed, std::string_view letters) {
  for (const std::string_view color : kByCode) {
    if (letters.find(color[0]) != letters.npos) needed.emplace(color);
  }
}

// Codes on the wrong side of `first` give a negative index and are passed over. For the row at
// 653, code 655 gives index 2, 652 gives -1 and 659 gives 6, which is past the end.
void AddColorOfCode(NeededColors& needed, int code, const ColoredCodes& codes) {
  const int index = (code - codes.first) * codes.step;
  if (index >= 0 && index < codes.count) needed.emplace(codes.colors[index]);
}

// Neither loop stops at a match, since ranges of the two tables overlap on purpose.
void AddColorsOfCell(NeededColors& needed, int code) {
  for (const ManyColors& codes : kManyColors) {
    if (codes.first <= code && code <= codes.last) AddByLetters(needed, codes.letters);
  }
  for (const ColoredCodes& codes : kColoredCodes) AddColorOfCode(needed, code, codes);
}

// "Curtain:r" and "CurFe_2x2:r:6" wait for red pieces.
void AddColorOfCurtain(NeededColors& needed, std::string_view name) {
  const std::size_t colon = name.find(':');
  const bool isCurtain = name.find("Curtain") != name.npos || name.find("CurFe") != name.npos;
  if (!isCurtain || colon == name.npos) return;
  // "CurFe_2x2:r:6" becomes "r:6" here, and the next line cuts it to "r". "Curtain:r" has no
  // second colon; find then gives npos and substr keeps the whole rest.
  name.remove_prefix(colon + 1);
  AddByLetters(needed, name.substr(0, name.find(':')));
}

// Rocket guns and birds of a colour.
void AddColorOfDrop(NeededColors& needed, int code) {
  // Two runs of five codes, 633 to 637 and 673 to 677. Code 635 gives kByCode[2], and so does 675.
  for (const int first : {633, 673}) {
    if (code >= first && code < first + 5) needed.emplace(kByCode[code - first]);
  }
}

NeededColors ColorsNeededBy(const Level& level) {
  NeededColors needed;
  for (int column = 0; column < level.Columns; ++column) {
    for (int row = 0; row < level.Rows; ++row) {
      AddColorsOfCell(needed, level.Map.Get(column, row));
      AddColorOfCode(needed, level.MapDown.Get(column, row), kCarpets);
    }
  }
  // Target names go in as they are, without a check that they are colours. A name that is not in
  // the drop list has no effect, because the set is only asked about colours of that list.
  for (const SC& cell : level.SuperCell) needed.insert(cell.targetName);
  for (const DropLocation& item : level.AllDrop) AddColorOfCurtain(needed, item.dropName);
  for (const DropperLocation& dropper : level.DropperLocations) {
    for (const int code : dropper.dropList) AddColorOfDrop(needed, code);
  }
  return needed;
}

// Looks only at the first `count` names, and leaves the ignored ones out without taking later
// names in their place. With a count of 4 and one of those four ignored, three remain. A count
// above the size is cut to the size.
template <class Names>
std::vector<std::string> Candidates(const Names& colors, int count, std::span<const std::string> ignore) {
  std::vector<std::string> candidates;
  for (int i = 0; i < std::min(count, static_cast<int>(colors.size())); ++i) {
    if (std::ranges::find(ignore, colors[i]) == ignore.end()) candidates.emplace_back(colors[i]);
  }
  return candidates;
}

constexpr int kMostColors = 6;    // that new pieces have: no orbs
constexpr int kFewestColors = 4;  // of fewer, one match brings the next for minutes
constexpr int kShare = 20;        // of each colour in the draw

}  // namespace

// Those that the level needs come first, so that they are never the ones that stop falling.
void PoolManager::UpdateColor(std::span<const std::string> changeColor,
                              std::span<const std::string> ObstacleName) {
  GameManager& game = *GameManager::current;
  NeededColors needed = ColorsNeededBy(*game.level);
  // The names come in pairs and only the first of each pair is a colour. Of five entries, 0 and 2
  // are read; the fifth has no partner and is left out.
  for (std::size_t i = 0; i + 1 < ObstacleName.size(); i += 2) needed.insert(ObstacleName[i]);

  ColorsDrop.assign(changeColor.begin(), changeColor.end());
  std::erase(ColorsDrop, "");
  // Stable, so each group keeps the order it was given in. Blue, green, red, pink with red and
  // yellow needed becomes red, blue, green, pink, and the number passed on is 1, as yellow is not
  // in the list.
  const auto others = std::stable_partition(ColorsDrop.begin(), ColorsDrop.end(),
                                            [&](const std::string& color) { return needed.contains(color); });
  game.SetMustColorNum(static_cast<int>(others - ColorsDrop.begin()));
}

std::string PoolManager::GetRandomColor(std::span<const std::string> ignore, int jewelTypes,
                                        bool IsDropDecay) const {
  const GameManager& game = *GameManager::current;
  int count = std::min({jewelTypes, kMostColors, static_cast<int>(ColorsDrop.size())});
  // The colour that may go is the last of the first `count`. It goes only if the needed ones in
  // front fill fewer places than that, and four colours are left at the least.
  const bool mayLoseOne = game.GetMustColorNum() < count && count > kFewestColors;
  if (game.GetDropDecayOne() && mayLoseOne) --count;
  const std::vector<std::string> candidates = Candidates(ColorsDrop, count, ignore);
  if (candidates.empty()) return {};

  engine::Random& random = engine::random().board;
  const int colors = static_cast<int>(candidates.size());
  if (!IsDropDecay) return candidates[random.Range(0, colors)];
  const int total = kShare * colors;
  // The outer min keeps `least` from exceeding `total`, which std::clamp requires of its bounds.
  // The needed colours keep their full shares however large the decay grows.
  const int least = std::min(total, std::max(kShare * game.GetMustColorNum(), game.GetDropDecayMax()));
  const int draw = random.Range(0, std::clamp(total - game.GetDropDecay(), least, total));
  // With five candidates the total is 100. A decay of 30, with two needed colours and a small
  // maximum, limits the draw to 70: 1 to 20 give the first colour, 21 to 40 the second, and so on,
  // while the fifth needs 81 or more and cannot come up. Zero is joined to the first share.
  return candidates[draw == 0 ? 0 : (draw - 1) / kShare];
}

// --- Neither the game nor a tool calls these ---

std::string PoolManager::GetRandomColorByCloud(std::span<const std::string> ignore, int jewelTypes) const {
  // Draws from Colors and not from ColorsDrop, so neither the level's needs nor the decay count
  // here.
  const std::vector<std::string> candidates = Candidates(Colors, std::min(jewelTypes, kMostColors), ignore);
  return candidates.empty()
             ? std::string()
             : candidates[engine::random().board.Range(0, static_cast<int>(candidates.size()))];
}

// The colour must equal the whole rest of the clip name after "jewelcrash": "blue" fits, "orb"
// gives an empty view. The result points into a string literal and stays valid after the call.
std::string_view PoolManager::GetCrashClipName(std::string_view color) {
  constexpr std::string_view kClips[] = {"jewelcrashblue", "jewelcrashgreen", "jewelcrashred",
                                         "jewelcrashpink", "jewelcrashyellow"};
  for (const std::string_view clip : kClips) {
    if (!color.empty() && clip.substr(std::string_view("jewelcrash").size()) == color) return clip;
  }
  return {};
}
