#include "workshop/draw/Ideas.h"

#include <algorithm>
#include <string_view>

#include "workshop/draw/Taste.h"

namespace workshop {
namespace {

// A blank is no cell, a dot is for jewels, and each letter is a field. To give the road another idea, draw it
// here.
constexpr std::string_view kPictures[] = {
    // A frame with a treasure
    "........."
    ".aaaaaaa."
    ".a.....a."
    ".a.bbb.a."
    ".a.bbb.a."
    ".a.bbb.a."
    ".a.....a."
    ".aaaaaaa."
    ".........",
    // A keyhole
    " ....... "
    "........."
    "..aaaaa.."
    "..abbba.."
    "..abbba.."
    "..aabaa.."
    " ..aba.. "
    "  .aba.  "
    "  .aba.  ",
    // A river between two banks
    "...aaa..."
    "...aaa..."
    "b..aaa..b"
    "b..aaa..b"
    "b..aaa..b"
    "b..aaa..b"
    "b..aaa..b"
    "...aaa..."
    "...aaa...",
    // Two chambers
    ".... ...."
    ".... ...."
    ".bb. .bb."
    ".bb...bb."
    ".bb...bb."
    ".... ...."
    "aaaa aaaa"
    "aaaa aaaa"
    "aaaa aaaa",
    // An hourglass
    "........."
    "........."
    " ....... "
    "  .bbb.  "
    "  .bbb.  "
    "  .bbb.  "
    " aaaaaaa "
    "aaaaaaaaa"
    "aaaaaaaaa",
    // A heart
    " ... ... "
    "........."
    "..aa.aa.."
    "..aaaaa.."
    "..aabaa.."
    " ..aba.. "
    "  ..b..  "
    "   ...   "
    "    .    ",
    // A crown
    ". .. .. ."
    ".. ... .."
    "........."
    "........."
    "bb.aaa.bb"
    "bb.aaa.bb"
    "...aaa..."
    "aaaaaaaaa"
    " aaaaaaa ",
    // A cross
    "  .....  "
    "  .....  "
    "........."
    ".aa.b.aa."
    ".aabbbaa."
    ".aa.b.aa."
    "........."
    "  .aaa.  "
    "  .aaa.  ",
    // A gate
    "........."
    "........."
    "........."
    "aaa...aaa"
    "aaabbbaaa"
    "aaabbbaaa"
    "aa     aa"
    "aa     aa"
    "aa     aa",
    // A well
    "...   ..."
    "...   ..."
    "........."
    "........."
    "bbb...bbb"
    "bbbaaabbb"
    "bbbaaabbb"
    "...aaa..."
    "...aaa...",
    // An island in the middle
    "  .....  "
    " ....... "
    "........."
    "...aaa..."
    "b..aaa..b"
    "...aaa..."
    "........."
    " ....... "
    "  .bbb.  ",
    // Four corners
    "aaa...aaa"
    "aaa...aaa"
    "aaa...aaa"
    "........."
    "...bbb..."
    "........."
    "aaa...aaa"
    "aaa...aaa"
    "aaa...aaa",
    // Stairs on both sides
    "........."
    "........."
    "a.......a"
    "aa.....aa"
    "aaa...aaa"
    "aaa.b.aaa"
    "aa.bbb.aa"
    "a.bbbbb.a"
    ".bbbbbbb.",
    // A pyramid
    "........."
    "........."
    "........."
    "....a...."
    "...aaa..."
    "..aabaa.."
    ".aabbbaa."
    "aabbbbbaa"
    " bbbbbbb ",
    // A ring around a pond
    " ....... "
    "........."
    "..aaaaa.."
    "..a   a.."
    "..a   a.."
    "..a   a.."
    "..aaaaa.."
    "........."
    " bbbbbbb ",
    // An arch
    "  .....  "
    " ....... "
    "........."
    "...aaa..."
    "..aa aa.."
    "..a   a.."
    ".bb   bb."
    ".bb   bb."
    ".bb   bb.",
    // Three towers
    "... . ..."
    "... . ..."
    "........."
    "........."
    "..b.a.b.."
    "..b.a.b.."
    "bbb.a.bbb"
    "bbbaaabbb"
    "bbbaaabbb",
    // A bridge
    "........."
    "........."
    "........."
    "aa.....aa"
    "aabbbbbaa"
    "aabbbbbaa"
    "aa     aa"
    "aaa   aaa"
    "aaaa aaaa",
    // A goblet
    "........."
    "a.......a"
    "aa.....aa"
    " aa...aa "
    "  aa.aa  "
    "   .b.   "
    "   .b.   "
    "  .bbb.  "
    " .bbbbb. ",
    // A diamond
    "   ...   "
    "  .....  "
    " ...a... "
    "...aaa..."
    "..aabaa.."
    "...aaa..."
    " ...a... "
    "  .....  "
    "   ...   ",
    // A ladder
    "..aaaaa.."
    "........."
    "..bbbbb.."
    "........."
    "..aaaaa.."
    "........."
    "..bbbbb.."
    "........."
    "..aaaaa..",
    // Pillars
    "........."
    "........."
    ".a..a..a."
    ".a..a..a."
    ".a..a..a."
    ".a..a..a."
    ".a..a..a."
    "bbbbbbbbb"
    " bbbbbbb ",
    // A wall to break through
    "........."
    "........."
    "........."
    "aaaaaaaaa"
    "aaaaaaaaa"
    "........."
    "..bbbbb.."
    "..bbbbb.."
    " ....... ",
    // Wings
    "a...  ..."
    "aa......."
    "aaa......"
    "aaaa....."
    "aaaa....."
    "aaaa....."
    "aaa......"
    "aa......."
    "a...  ...",
    // A butterfly
    "...   ..."
    ".... ...."
    ".aa...aa."
    ".aaabaaa."
    " ..aba.. "
    ".aaabaaa."
    ".aa...aa."
    ".... ...."
    "...   ...",
    // A mushroom
    "  .....  "
    " ....... "
    "........."
    ".aaaaaaa."
    "aaaaaaaaa"
    "  .bbb.  "
    "  .bbb.  "
    "  .bbb.  "
    "  .....  ",
    // A boat
    "   ...   "
    "  .....  "
    " ....... "
    "   .b.   "
    "   .b.   "
    "aaaabaaaa"
    "aaaaaaaaa"
    " aaaaaaa "
    "  aaaaa  ",
    // Nested frames
    "aaaaaaaaa"
    "a.......a"
    "a.bbbbb.a"
    "a.b...b.a"
    "a.b...b.a"
    "a.b...b.a"
    "a.bbbbb.a"
    "a.......a"
    "a.......a",
    // Two ponds
    "........."
    "........."
    ".aaa.aaa."
    ".aaa.aaa."
    ".aaa.aaa."
    "........."
    "...bbb..."
    "...bbb..."
    "  .....  ",
    // A lantern
    "  .....  "
    " ..aaa.. "
    "..aaaaa.."
    "..a.b.a.."
    "..abbba.."
    "..a.b.a.."
    "..aaaaa.."
    " ..aaa.. "
    "  .....  ",
    // A valley
    "aa.....aa"
    "aa.....aa"
    "aaa...aaa"
    "aaa...aaa"
    " aaa.aaa "
    " aaa.aaa "
    "  .....  "
    "  .bbb.  "
    "  .bbb.  ",
    // An anchor
    "   ...   "
    "   .a.   "
    "...aaa..."
    "....a...."
    "....a...."
    "b...a...b"
    "bb..a..bb"
    "bbb.a.bbb"
    " bbbbbbb ",
    // A window with four panes
    "........."
    ".aaa.aaa."
    ".aaa.aaa."
    ".aaa.aaa."
    "...bbb..."
    ".aaa.aaa."
    ".aaa.aaa."
    ".aaa.aaa."
    ".........",
    // A trident
    ".  ...  ."
    ".. ... .."
    "........."
    "a...a...a"
    "a...a...a"
    "aa.aaa.aa"
    "aaaaaaaaa"
    "   .b.   "
    "   .b.   ",
    // A tree
    "   ...   "
    "  .aaa.  "
    " .aaaaa. "
    ".aaabaaa."
    ".aabbbaa."
    " ....... "
    "...bbb..."
    "...bbb..."
    "...bbb...",
    // A theatre
    "aaaaaaaaa"
    "aa.....aa"
    "aa.....aa"
    "a.......a"
    "a.......a"
    "........."
    "..bbbbb.."
    ".bbbbbbb."
    "bbbbbbbbb",
    // A vase
    "  .....  "
    "  .....  "
    "   ...   "
    "  .aaa.  "
    " .aaaaa. "
    ".aaabaaa."
    ".aabbbaa."
    " .abbba. "
    "  .....  ",
    // A comb
    "........."
    "........."
    "........."
    "aaaaaaaaa"
    "a.a.a.a.a"
    "a.a.a.a.a"
    "b.b.b.b.b"
    "b.b.b.b.b"
    "b.b.b.b.b",
    // Side doors
    " ....... "
    " ....... "
    "........."
    "bb.....bb"
    "bb.aaa.bb"
    "bb.aaa.bb"
    "...aaa..."
    " ..aaa.. "
    " ..aaa.. ",
    // A chequered hall
    "........."
    "........."
    "aa.bb.aa."
    "aa.bb.aa."
    "........."
    ".aa.bb.aa"
    ".aa.bb.aa"
    "........."
    ".........",
};

constexpr int kSide = 9;

Cells CellsWith(std::string_view picture, auto fits) {
  Cells cells;
  for (const Spot at : Cells::Box(0, 0, kSide, kSide)) {
    if (fits(picture[(kSide - 1 - at.row) * kSide + at.column])) cells |= Cells::At(at);
  }
  return cells;
}

void SortBySize(std::vector<Cells>& fields) {
  std::erase_if(fields, [](Cells field) { return field.Count() < 2; });
  std::ranges::stable_sort(fields, std::greater(), &Cells::Count);
}

// What lies in the middle is left out or doubled, so that a mirror stays one.
int SourceOf(int line, int lines, int from) { return line < (lines + 1) / 2 ? line : line + from - lines; }

Cells Fitted(Cells cells, int width, int height, int newWidth, int newHeight) {
  Cells wide, fitted;
  for (int column = 0; column < newWidth; ++column) {
    const int source = std::max(SourceOf(column, newWidth, width), 0);
    wide |= (cells & Cells::Column(source)).Moved(column - source, 0);
  }
  for (int row = 0; row < newHeight; ++row) {
    const int source = std::max(SourceOf(row, newHeight, height), 0);
    fitted |= (wide & Cells::Row(source)).Moved(0, row - source);
  }
  return fitted;
}

Idea WithHalfMirrored(const Idea& idea, bool left) {
  const Cells half = left ? Cells::Box(0, 0, (idea.width + 1) / 2, idea.height)
                          : Cells::Box(idea.width / 2, 0, (idea.width + 1) / 2, idea.height);
  const auto whole = [&](Cells cells) { return (cells & half) | (cells & half).Mirrored(idea.width); };
  Idea mirrored{idea.width, idea.height, whole(idea.cells)};
  for (const Cells field : idea.fields) mirrored.fields.push_back(whole(field));
  SortBySize(mirrored.fields);
  return mirrored;
}

}  // namespace

Idea Idea::FittedTo(int newWidth, int newHeight) const {
  if (newWidth == width && newHeight == height) return *this;
  const auto fit = [&](Cells shape) { return Fitted(shape, width, height, newWidth, newHeight); };
  Idea fitted{newWidth, newHeight, fit(cells)};
  for (const Cells field : fields) fitted.fields.push_back(fit(field));
  SortBySize(fitted.fields);  // a narrow one in the middle may be gone
  return fitted;
}

bool Idea::Mirrors() const {
  return std::ranges::all_of(fields, [&](Cells field) { return field == field.Mirrored(width); }) &&
         cells == cells.Mirrored(width);
}

std::vector<Idea> KnownIdeas() {
  std::vector<Idea> ideas;
  for (const std::string_view picture : kPictures) {
    Idea idea{kSide, kSide, CellsWith(picture, [](char sign) { return sign != ' '; })};
    for (const char letter : {'a', 'b', 'c'})
      idea.fields.push_back(CellsWith(picture, [letter](char sign) { return sign == letter; }));
    SortBySize(idea.fields);
    ideas.push_back(idea);
  }
  return ideas;
}

std::vector<Idea> IdeasOf(const std::vector<LevelData>& examples) {
  std::vector<Idea> ideas;
  for (const LevelData& level : examples) {
    const std::vector<Cells> shapes = ShapesOf(level);
    const Cells cells = shapes.front();
    int left = 0, bottom = 0, width = Cells::kSide, height = Cells::kSide;
    while (cells && !(cells & Cells::Column(left))) ++left;
    while (cells && !(cells & Cells::Row(bottom))) ++bottom;
    while (cells && !(cells & Cells::Column(width - 1))) --width;
    while (cells && !(cells & Cells::Row(height - 1))) --height;
    Idea idea{width - left, height - bottom, cells.Moved(-left, -bottom)};
    for (std::size_t i = 2; i < shapes.size(); ++i) idea.fields.push_back(shapes[i].Moved(-left, -bottom));
    SortBySize(idea.fields);
    ideas.push_back(idea);
    if (idea.Mirrors()) continue;
    for (const bool isLeft : {true, false}) ideas.push_back(WithHalfMirrored(idea, isLeft));
  }
  return ideas;
}

}  // namespace workshop
