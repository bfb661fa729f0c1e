// Draws the page of all obstacles: obstacle_page docs/obstacles.png
// Each kind stands among jewels on a real board, at the 54 pixels a cell that a small screen has.

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <string>
#include <string_view>
#include <vector>

#include "app/Rooms.h"
#include "board/LevelData.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/device/Screen.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"
#include "factory/ItemRegistry.h"
#include "factory/MapCodes.h"
#include "play/GameManager.h"

namespace {

using namespace engine;

// Builds one small level for each entry of a table, lets the game itself show it, and puts the
// cut-out pictures with their texts on one large page. For each entry DrawPage calls Photograph,
// which starts a new World, has Lay put the entry's things into the level of OpenLevel, and loads
// the scene. The level reaches the scene by way of LevelFactory, so it has to be registered under
// kNumber, and chosen, before the scene loads. The `rows` of an entry rule both how much
// Photograph cuts out and how much height DrawPage gives it.
struct Kind {
  const char* title;
  const char* wants;
  // Lay tells the two apart by ToInt: a word that gives 0 is a name. A name moves on by a single
  // column, whatever it covers, so wide ones need 1s behind them to keep the next thing away. 1 is
  // the code that fills the rest of the board.
  const char* things;  // from left to right: codes of the map, and names that are put over a jewel
  // Counted upwards from kRow. If it is less than the height of the tallest thing, the picture
  // loses that thing's upper part.
  int rows = 1;
  // Lay calls it after all things are placed, so it can add to them or replace them. It is a plain
  // function pointer, so a lambda here can't capture anything; that also lets the table be
  // constexpr.
  void (*change)(LevelData& level) = nullptr;
};

constexpr int kRow = 1;  // on which they stand: fruit would leave the lowest

// The order here is the order on the page, down the left column and then down the right. The
// things of an entry have to fit into the kSide columns of the board. Neither text is wrapped: one
// wider than kText pixels would run into the picture beside it.
constexpr Kind kKinds[] = {
    {"Crate", "A match beside it. A chain or a lock goes first.", "20 21 22"},
    {"Colour crate", "A match of its colour beside it, for each mark.", "-23 -24 -25 -26 -27 653 664"},
    {"Chain and lock", "Match the jewel in it, once or twice.", "10 11"},
    {"Web", "A match beside it, or of the jewel in it.", "15"},
    {"Soft rock", "Matches beside it.", "1103 41 40"},
    {"Hard rock", "Only blasts.", "46 45 44"},
    {"Boulder", "Two hits, like its rocks; then it falls into four.", "52 54", 2},
    {"Angry wall and rock", "Matches beside them.", "75 76"},
    {"Skull", "Two matches beside it. Its flames don't spread.", "56 410 59 411 62 65"},
    {"Bird cage", "Matches beside it, until the bird is free.", "1912 1911 1910"},
    {"Fox", "Matches beside it, until it is out of its den.", "1155 1154 1153 1152 1151"},
    {"Strongbox", "Matches beside it, until it is open.", "1164 1163 1162 1161"},
    {"Flower", "Each colour once beside it, or blasts.", "407"},
    {"Windmill of flowers", "Each colour once; then it blows over the board.", "600 602", 2},
    {"Snake", "A hit for each ring.", "36 430 425 423 421", 3},

    {"Leaves", "Clear the jewel on them, once for each layer.", "PileLeaves BrownLeaves Leaves"},
    {"Spreading leaves", "A match on them carries them to its other cells.", "1020 1020"},
    {"Carpet", "Its own colour matched on it, or a blast.",
     "LeavesBlue LeavesGreen LeavesRed LeavesPink LeavesYellow"},
    {"Snow", "Clear the jewel on it.", "Snow Snow"},
    {"Succulent", "Any hit; after a move without one, another grows.", "9017 SucculentLand SucculentLand"},
    {"Penguin, butterfly nest", "Clear all leaves and obstacles over it.", "PenguinS_2x2 1 QV_22", 2},
    {"Lawn", "Any hits; then it spills leaves.", "652", 2},
    {"Jam and its jar", "Any hit wipes jam off. The jar spills at the second.",
     "998 BlueBerryJam BlueBerryJam"},
    {"Reinforcement", "Hits, layer by layer. It holds its jewel.", "872 871 870"},
    {"Clouds", "Matches beside them. Jewels fall through.", "875 874 873"},
    {"Tile", "Only a blast.", "961 961"},
    {"Curtain, iron curtain", "So many of what it shows, cleared anywhere.",
     "Curtain32:r:9 1 1 1 CurFe_3x2:b:12 1 1", 2},
    {"Blind", "A blast for each row.", "WindowBlind_3x2 1 1", 2},

    {"Gem box", "A hit for each gem; the large ones go first.", "1052 1054 1056", 2},
    {"Colour jars", "A match of each jar's colour, or blasts. Lids go first.", "712 713 722 732", 2},
    {"Battery windmill", "Charge each battery with its colour; a gust follows.", "841 842 851 861", 2},
    {"Fish tank", "A match of the fishes' colour, which changes, or a blast.", "1062 1068", 3},
    {"Buttons", "Hits. When one goes, all on its thread go.", "504 503 502 501 1 554 551"},
    {"Eye", "Lines and bombs, while it is above the ground.", "114 952"},
    {"Lock box", "A hit for each padlock, while its shutter is up.", "955 954 953 958 956"},
    {"Mole", "Its helmet's colour beside it, or a blast, again and again.", "971 972 973 974 975"},
    {"Glowworm", "Any hit gives a light, until there are enough.", "2176"},
    {"Mine", "Three hits for a beryl. Left alone, it closes again.", "967", 2},
    {"Coffer", "Blasts open it; then each hit takes a bar.", "959 960", 2},
    {"Macaron box", "Open it; then the macarons' colour, or a blast.", "2171 2170", 3},
    {"Drinks machine", "One hit pours, the next serves.", "2167 2169", 3},
    {"Bomb machine", "A blast for each charge; then it blows up.", "980 981 981 981"},

    {"Lottery machine", "Five hits; then it throws its prizes.", "867 868 869", 2},
    {"Trophy", "Every third hit throws four of what it shows.", "400 401 402 403 404 405 406 408"},
    {"Doll shelf", "Each hit throws a doll, which wants a hit, too.", "962 965", 3},
    {"Ice locker", "Four hits free the colas, and each wants two.", "968 969", 2},
    {"Grass ball", "Every fourth hit sows three leaves.", "966"},
    {"Pillow and feathers", "Three hits burst it. Feathers want two, and hop.", "2179 2180", 2},
    {"Duck", "Any hit while it is above the water.", "601 601 601"},
    {"Sunflower, thicket", "Each hit gives one, until there are enough.", "651 651 1 876 876"},

    {"Golf", "Each hit rolls the ball a cell towards its hole.", "2158 1 1 2162", 1,
     [](LevelData& level) {
       // 2158 stands in column 0 and 2162 in column 3, so these are the two cells between them.
       for (const int column : {1, 2}) level.MapPath.Set(column, kRow, 10);
     }},
    {"Weeders", "Each hit drives one on, until the two meet.", "2172 9001 9001 9001 2182"},
    {"Frost snake", "Each hit draws it in by a cell.", "800 801 801 801"},
    {"Tortoises", "Wake all of a group, with a hit each.", "611 621 612 622 613 623 614 624"},
    {"Turning tiles", "Hits turn them, until all of a group stand upright.", "901 911 921 902 912"},
    {"Puzzle", "Hits turn each tile, until the picture is whole.", "90 91 92 1 191", 1,
     [](LevelData& level) {
       level.PuzzleType = 0;
       level.PuzzleType2 = 10;
     }},
    {"Water lily", "Three hits; the second must come with the next move.", "2186 2186 2187"},

    {"Fire, inferno, blaze", "A match beside it, or it spreads.", "30 33 49"},
    {"Torch and switch", "A hit on the switch puts it out; blasts break both.", "80 81 86 87"},
    {"Hair ball, bat", "Any hit. They hold their jewel, and wander.", "950 951 74"},
    {"Spider, crab", "Lines and bombs. A spider leaves webs.", "72 73 38"},
    {"Black ghost", "Lines and bombs. It leaves butterflies, or fire.", "68 79 111 112 113"},
    {"Purple ghost", "Lines and bombs, before it throws fire.", "69 70 71"},
    {"Rocket gun", "Jewels of its colour, cleared anywhere; then it fires.", "633 634 635 636 637"},
    {"Bird", "Jewels of its colour; then each strikes in its own way.", "673 674 675 676 677"},
    {"Arrow tower", "From the third hit on it shoots.", "640 641 642 643"},
    {"Fort", "Every third hit shoots like a special.", "701 702 703 704"},

    {"Lily pads", "Matches beside them. The last sort wants blasts.",
     "116 115 1013 1014 1015 2131 2132 2133"},
    {"Gift box, iron box", "Matches unwrap a gift; iron wants blasts.", "2101 2111 2121 3001 3101 3201"},
    {"Fruit, parrot", "Bring it to an exit. A parrot that hasn't fallen climbs.", "8 2178"},
    {"Butterfly, dart", "Match it, and it strikes what the level needs.", "2053 2055 2057 2153 2155 2157"},
    {"Countdown bomb", "Match it in time, or it becomes a crate.", "2063 2064 2065"},
    {"Shifting jewel", "It has another colour after each move.", "-13 -14 -15"},
    {"Dirt", "Two matches beside it. It can't be swapped.", "16 16"},
    {"Fossil", "A blast opens the stone, and any hit frees it.", "2177"},
    {"Pumpkin", "Two hits, with no idle move between them.", "1021"},
    {"Snowman", "Two hits; it leaves snow.", "1018"},
    {"Silver coin", "Any hit.", "1019"},
    {"Teleporter", "Jewels go in at one and come out at the other.", "101 1 102"},
    {"Rope, crocodile", "Nothing crosses a rope. A crocodile eats its jewel.", "1 1 1 1", 1,
     [](LevelData& level) {
       // The map holds nothing but 1s here: what there is to see comes from these two lists, at
       // the columns 0 and 3.
       level.VerticalRopes = {{0, kRow}};
       level.Chrocodiles = {{3, kRow}};
     }},
};

// kFiller goes into the cells that a large item covers besides its first. kNumber has to be the
// same wherever the level is registered, chosen and numbered.
constexpr int kSide = 9, kCell = 54, kFiller = 53, kNumber = 9902;
// 400 + 9 * 54 + 2 * 14 = 914 pixels. A line that starts at 14 has its picture from 414 to at most
// 900, which leaves a gap of 14 before the next column.
constexpr int kGap = 14, kText = 400, kColumn = kText + kSide * kCell + 2 * kGap;

// Answers how many columns its things take.
int Lay(const Kind& kind, LevelData& level) {
  int column = 0;
  for (const std::string& thing : Split(kind.things, ' ')) {
    // 0 means that the word is no code. It then goes to AllDrop as it is written, and the map
    // keeps its 1 below it.
    const int code = ToInt(thing);
    if (code == 0) {
      level.AllDrop.push_back({column++, kRow, thing});
      continue;
    }
    // The registry finds sizes by name, so the code has to become a name first. A code that
    // belongs to no item gets the default Size.
    const std::optional<ItemOfCode> item = FindItemOfCode(code);
    const Size size = item ? ItemRegistry::instance().Find(item->name)->size : Size();
    // The code goes into the lowest cell on the left, and fillers into the others. An item of 2 by
    // 2 at column 0 sets (0, 1) to its code and (1, 1), (0, 2) and (1, 2) to 53; the next thing
    // then begins at column 2.
    for (int i = 0; i < size.width * size.height; ++i)
      level.Map.Set(column + i % size.width, kRow + i / size.width, i == 0 ? code : kFiller);
    column += size.width;
  }
  if (kind.change) kind.change(level);
  return column;
}

LevelData OpenLevel() {
  LevelData level;
  level.LevelNumber = kNumber;
  level.Map = Grid<int>(kSide, kSide, 1);
  // As large as the board, so that a kind's `change` can set any cell in them, as Golf does in
  // MapPath.
  level.MapTop = level.MapDown = level.MapPath = Grid<int>(kSide, kSide);
  level.RealColumns = 0;
  level.FixColumns = 0;
  // These are set for all kinds alike, since nothing here knows which kind the level is for.
  level.BombPhase = 9;
  level.DuckTotalNum = 9;
  level.Lottery = "2:116:8";
  return level;
}

// With a jewel or two to its right.
Bitmap Photograph(const Kind& kind) {
  World world({.templates = AddRooms});
  // At 54 pixels a cell this is 10 cells across, so the 9 columns of the board fit in.
  screen().Resize(540, 960);
  LevelData level = OpenLevel();
  // The two more columns show the jewels beside the things. Things that take eight columns would
  // make ten, and are held to the nine that there are.
  const int columns = std::min(Lay(kind, level) + 2, kSide);
  LevelFactory::Add({.first = kNumber, .last = kNumber, .GetLevel = [&level](int) { return level; }});
  LevelFactory::CurrentLevel = kNumber;
  scenes().Load("PlayNew");
  // There is no manager until the scene has made one, so that is asked first. Before it takes
  // gestures the board isn't ready for play, and the picture would show it half set up.
  world.RunUntil([] { return GameManager::current && GameManager::current->TakesGestures(); });
  world.Run(1);
  // The size is half the height that the camera shows, in cells: 960 / 54 / 2 is about 8.9. It is
  // set after the scene has loaded, so that it replaces the scene's own size. Photograph cuts by
  // kCell, so a cell has to be exactly that large.
  Camera::main->size = 960.f / kCell / 2;

  Renderer renderer;
  const Bitmap& frame = renderer.Draw();
  // Cells have their middle at whole numbers, so the left edge of column 0 is at -0.5. With two
  // rows the upper edge is at 1 + 2 - 0.5 = 2.5, just above row 2.
  const Vec2 corner = Camera::main->WorldToScreen({-0.5f, static_cast<float>(kRow + kind.rows) - 0.5f});
  // The screen counts y from the bottom and a bitmap its rows from the top, hence the subtraction.
  // Adding 0.5 rounds to the nearest pixel.
  const int left = static_cast<int>(corner.x + 0.5f), top = frame.height - static_cast<int>(corner.y + 0.5f);
  // The pixels are copied out because the frame belongs to the renderer, which ends with this
  // function.
  Bitmap strip(columns * kCell, kind.rows * kCell);
  for (int y = 0; y < strip.height; ++y) std::copy_n(frame.Row(top + y) + left, strip.width, strip.Row(y));
  return strip;
}

// DrawPage uses it to size the page, to see whether a line still fits, and to move on. All three
// have to agree, or lines overlap. One row takes 54 + 7 = 61 pixels.
int HeightOf(const Kind& kind) { return kind.rows * kCell + kGap / 2; }

// One line. It begins at `start`, and has its middle at that height.
void Write(Painter& painter, Fonts& fonts, const std::string& text, const TextStyle& style, Vec2 start) {
  const Fonts::Written written = fonts.Write(text, style, 1);
  const auto width = static_cast<float>(written.image.width),
             height = static_cast<float>(written.image.height);
  // An odd height would put the image half a pixel off; rounding keeps it on whole pixels, and so
  // sharp.
  painter.Draw(written.image, {start.x, std::round(start.y - height / 2), width, height}, {});
}

Bitmap DrawPage() {
  int all = 0;
  for (const Kind& kind : kKinds) all += HeightOf(kind);
  // Half of all lines goes into each of the two columns. The 162 pixels more make up for the gap
  // at the top and for the space left below the first column when a line of up to three rows no
  // longer fits there. A third column would lie outside the page.
  Bitmap page(2 * kColumn, all / 2 + 3 * kCell, 0xff1b1145);
  Fonts fonts;
  int left = kGap, top = kGap;
  for (const Kind& kind : kKinds) {
    if (top + HeightOf(kind) > page.height) {
      left += kColumn;
      top = kGap;
    }
    const Bitmap strip = Photograph(kind);
    for (int y = 0; y < strip.height; ++y)
      std::copy_n(strip.Row(y), strip.width, page.Row(top + y) + left + kText);
    Painter painter(page);
    // The painter counts y from the bottom, while `top` counts from the top. The two texts have
    // their middles 14 and 38 pixels below the line's upper edge, so both fit beside a picture of
    // one row.
    const auto x = static_cast<float>(left), y = static_cast<float>(page.height - top);
    Write(painter, fonts, kind.title, {.size = 19, .color = Color::Rgb(0xffd86a)}, {x, y - 14});
    Write(painter, fonts, kind.wants, {.size = 14, .bold = false}, {x, y - 38});
    top += HeightOf(kind);
  }
  return page;
}

}  // namespace

// Answers 2 for a wrong call and 1 if the file can't be saved. The ending is checked before any
// level is played, since the page takes a while to draw.
int main(int count, char** arguments) {
  if (count != 2 || !std::string_view(arguments[1]).ends_with(".png")) {
    std::fputs("obstacle_page FILE.png\n", stderr);
    return 2;
  }
  Log::ShowFrom(LogLevel::Warning);
  return SavePng(DrawPage(), arguments[1]) ? 0 : 1;
}
