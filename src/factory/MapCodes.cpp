#include "factory/MapCodes.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "board/CellCodes.h"
#include "engine/base/Text.h"

namespace {

// The items of codes in a row: a name for each, or one for all, in which # counts them from 1.
struct ItemCodes {
  int first, last;
  std::string_view names;
  Then then = Then::Nothing;
  bool keepsCode = false;  // the item learns from which code it was made
};

constexpr ItemCodes kItems[] = {
    {-28, -23,
     "WhiteColorCrate YellowColorCrate PinkColorCrate GreenColorCrate RedColorCrate BlueColorCrate"},
    {20, 22, "Crate CrateChain CrateChainLock"},
    {25, 27, "ColorCrate ColorCrateLock ColorCrateChainLock"},
    {30, 32, "Fire FireChain FireChainLock"},
    {33, 35, "Inferno InfernoChain InfernoChainLock"},
    {36, 36, "Snake"},
    {38, 38, "Crab", Then::Jewel},
    {40, 43, "SoftRock1 SoftRock2 SoftRockChain SoftRockChainLock"},
    {44, 48, "HardRock1 HardRock2 HardRock3 HardRockChain HardRockChainLock"},
    {49, 51, "Blaze BlazeChain BlazeChainLock"},
    {52, 52, "SoftBoulder"},
    {54, 54, "HardBoulder"},
    {56, 58, "Skull SkullChain SkullChainLock"},
    {59, 61, "FireSkull FireSkullChain FireSkullChainLock"},
    {62, 64, "InfernoSkull InfernoSkullChain InfernoSkullChainLock"},
    {65, 67, "BlazeSkull BlazeSkullChain BlazeSkullChainLock"},
    {68, 71, "BlackGhost PurpleGhost PurpleGhostInferno PurpleGhostBlaze", Then::Jewel},
    {72, 74, "WanderingSpider WanderingSpiderHard Bat", Then::Jewel},
    {75, 78, "AngryWall AngryRock AngryRockChain AngryRockChainLock", Then::Jewel},
    {79, 79, "BlackGhostSythe", Then::Jewel},
    {80, 85, "Torch TorchSwitch Torch TorchSwitch Torch TorchSwitch", Then::Nothing, true},
    {86, 89, "InfernoTorch TorchSwitch InfernoTorch TorchSwitch", Then::Nothing, true},
    {90, 99, "Puzzle", Then::Nothing, true},
    {190, 199, "Puzzle", Then::Nothing, true},
    {290, 299, "Puzzle", Then::Nothing, true},
    {390, 399, "Puzzle", Then::Nothing, true},
    {100, 109, "Teleporter", Then::JewelIfFilled, true},
    {200, 209, "Teleporter", Then::JewelIfFilled, true},
    {300, 309, "Teleporter", Then::JewelIfFilled, true},
    {111, 113, "BlackGhostSytheFire BlackGhostSytheInferno BlackGhostSytheBlaze", Then::Jewel},
    {114, 114, "Eye"},
    {117, 119, "Leaves BrownLeaves PileLeaves", Then::Dirt},
    {400, 404, "TrophyBlue TrophyGreen TrophyRed TrophyPink TrophyYellow"},
    {405, 408, "TrophyButterfly TrophyDarts MulticoloredFlower TrophyPufferfish"},
    {410, 411, "Skull_1 FireSkull_1"},
    {421, 431, "Snake_#"},
    {501, 504, "BB#", Then::Nothing, true},
    {511, 514, "BB#", Then::Nothing, true},
    {521, 524, "BB#", Then::Nothing, true},
    {531, 534, "BB#", Then::Nothing, true},
    {541, 544, "BB#", Then::Nothing, true},
    {551, 554, "BB2#", Then::Nothing, true},
    {561, 564, "BB2#", Then::Nothing, true},
    {571, 574, "BB2#", Then::Nothing, true},
    {581, 584, "BB2#", Then::Nothing, true},
    {591, 594, "BB2#", Then::Nothing, true},
    {600, 603, "BigWindmill RubberDuck BigWindmillChain BigWindmillChainLock"},
    {611, 619, "Tortoise_#"},
    {621, 629, "Tortoise_#_1"},
    {633, 637, "RG_B RG_G RG_R RG_P RG_Y"},
    {640, 643, "ArrowTowerUp ArrowTowerRight ArrowTowerDown ArrowTowerLeft"},
    {651, 652, "Sunflower Lawn"},
    {653, 655, "BlueColorCrate2 RedColorCrate2 GreenColorCrate2"},
    {656, 658, "PinkColorCrate2 YellowColorCrate2 WhiteColorCrate2"},
    {663, 665, "BlueColorCrate3 RedColorCrate3 GreenColorCrate3"},
    {666, 668, "PinkColorCrate3 YellowColorCrate3 WhiteColorCrate3"},
    {673, 677, "Bird_B Bird_G Bird_R Bird_P Bird_Y"},
    {701, 704, "Fort#"},
    {712, 715, "ColorJar ColorJarBlue ColorJarGreen ColorJarRed"},
    {716, 718, "ColorJarPink ColorJarYellow ColorJarWhite"},
    {722, 725, "ColorJar2 ColorJarBlue2 ColorJarGreen2 ColorJarRed2"},
    {726, 728, "ColorJarPink2 ColorJarYellow2 ColorJarWhite2"},
    {732, 735, "ColorJar3 ColorJarBlue3 ColorJarGreen3 ColorJarRed3"},
    {736, 738, "ColorJarPink3 ColorJarYellow3 ColorJarWhite3"},
    {800, 800, "GluttonousSnake0"},
    {810, 810, "GluttonousSnake1"},
    {820, 820, "GluttonousSnake2"},
    {830, 830, "GluttonousSnake3"},
    {841, 844, "BigWindMillA BigWindMillRP BigWindMillBG BigWindMillY"},
    {851, 854, "BigWindMillA2 BigWindMillRP2 BigWindMillBG2 BigWindMillY2"},
    {861, 863, "BigWindMillA3 BigWindMillRP3 BigWindMillBG3"},
    {864, 866, "BigWindMillY3"},
    {867, 869, "LotteryMachineAll LotteryMachineEgg LotteryMachineWindmill"},
    {870, 872, "Reinforce#", Then::Jewel},
    {873, 875, "Clouds#"},
    {876, 876, "Thicket"},
    {901, 909, "PuzzleSecond#1"},
    {911, 919, "PuzzleSecond#2"},
    {921, 929, "PuzzleSecond#3"},
    {950, 951, "HairBall HairBall2", Then::Jewel},
    {952, 955, "Eye1 Eye2_1 Eye2_2 Eye2_3"},
    {956, 958, "Eye2_#_close"},
    {959, 964, "Coffer Coffer2 Tile GiftBlindBox SilverDoll GoldenDoll"},
    {965, 969, "GiftBlindBox1 GrassBall Mine IceLocker ColdCola"},
    {970, 970, "Diglett0"},
    {971, 975, "Diglett#"},
    {980, 980, "BombMachine"},
    {985, 985, "BombMachine1"},
    {990, 990, "BombMachine2"},
    {995, 995, "BombMachine3"},
    {998, 998, "BlueBerryJamJar"},
    {1052, 1052, "GemBox"},
    {1054, 1054, "GemBox2"},
    {1056, 1056, "GemBox3"},
    {1062, 1062, "FishTank"},
    {1064, 1067, "FishTank4 FishTank5 FishTank6 FishTank7"},
    {1068, 1072, "StarfishBicolor#"},
    {1101, 1103, "LeavesSoftRock#"},
    {1111, 1113, "LeavesHardRock#"},
    {1151, 1155, "Fox#"},
    {1161, 1164, "Strongbox#"},
    {1201, 1203, "BrownLeavesSoftRock#"},
    {1211, 1213, "BrownLeavesHardRock#"},
    {1301, 1303, "PileLeavesSoftRock#"},
    {1311, 1313, "PileLeavesHardRock#"},
    {1401, 1402, "LeavesSoftRockChain LeavesSoftRockChainLock"},
    {1501, 1502, "BrownLeavesSoftRockChain BrownLeavesSoftRockChainLock"},
    {1601, 1602, "PileLeavesSoftRockChain PileLeavesSoftRockChainLock"},
    {1701, 1703, "LeavesSkull BrownLeavesSkull PileLeavesSkull"},
    {1801, 1803, "LeavesFireSkull BrownLeavesFireSkull PileLeavesFireSkull"},
    {1901, 1903, "LeavesColorCrate BrownLeavesColorCrate PileLeavesColorCrate"},
    {1910, 1913, "BirdCage#"},
    {2158, 2161, "Golf#"},
    {2162, 2165, "GolfHole#"},
    {2167, 2169, "DrinksApparatus#"},
    {2170, 2171, "MacaronBox MacaronBox1"},
    {2172, 2175, "Weeder#"},
    {2176, 2176, "Glowworm"},
    {2179, 2179, "FeatherPillow"},
    {2182, 2185, "WeederEnd#"},
    {2186, 2187, "WaterLily NoWaterLily"},
    {4001, 4200, "Grass_#"},
    {9001, 9016, "Grass#"},
    {9017, 9017, "Succulent"},
};

constexpr bool IsComplete(const ItemCodes& row) {
  const auto names = std::ranges::count(row.names, ' ') + 1;
  return names == 1 || names == row.last - row.first + 1;
}
static_assert(std::ranges::all_of(kItems, IsComplete));

// New pieces fall onto the cells of these codes, and so they would into an obstacle that had one.
constexpr bool IsClearOfPieces(const ItemCodes& row) {
  return std::ranges::none_of(cell::kPieces, [&row](const cell::Codes& codes) {
    return row.first <= codes.last && codes.first <= row.last;
  });
}
static_assert(std::ranges::all_of(kItems, IsClearOfPieces), "take a code outside cell::kPieces");

constexpr bool HasCodesOfItsOwn(const ItemCodes& row) {
  const auto overlaps = [&row](const ItemCodes& other) {
    return row.first <= other.last && other.first <= row.last;
  };
  return std::ranges::count_if(kItems, overlaps) == 1;
}
static_assert(std::ranges::all_of(kItems, HasCodesOfItsOwn), "a code is taken");

using Piece = PieceOfCode;

// Of two rows that hold a code the first one stands.
constexpr Piece kPieces[] = {
    // Jewels.
    {.codes = {-8, -3}, .ownColor = true, .mapCode = 1},
    {.codes = -19, .kind = Piece::Random, .mapCode = 1},
    {.codes = {-18, -13}, .kind = Piece::Random, .ownColor = true, .mapCode = 1},
    {.codes = 1},
    {.codes = 2, .power = Piece::TurningLine},
    {.codes = 3, .power = Piece::Bomb},
    {.codes = 4, .kind = Piece::Orb},
    {.codes = 5, .pool = Pieces::bombs, .mapCode = 1},
    {.codes = 6, .pool = Pieces::bombs, .mapCode = 10, .lock = Piece::Chain},
    {.codes = 7, .pool = Pieces::bombs, .mapCode = 11, .lock = Piece::ChainLock},
    {.codes = 8, .pool = Pieces::fruits, .mapCode = 1},
    {.codes = 9, .pool = Pieces::fruits, .mapCode = 10, .lock = Piece::Chain},
    {.codes = 10, .lock = Piece::Chain},
    {.codes = 11, .lock = Piece::ChainLock},
    {.codes = 12, .power = Piece::TurningLine, .lock = Piece::Chain},
    {.codes = 13, .power = Piece::Bomb, .lock = Piece::Chain},
    {.codes = 14, .kind = Piece::Orb, .lock = Piece::Chain},
    {.codes = 15, .cover = "Web"},
    {.codes = 16, .pool = Pieces::dirts, .mapCode = 1},
    {.codes = {17, 18}, .leaves = 1, .waitsForLeaves = true},
    {.codes = 19, .leaves = 2, .cover = "Web", .waitsForLeaves = true},

    // Shells, and jewels under leaves.
    {.codes = 115, .pool = Pieces::lilipads, .points = 2, .mapCode = 1},
    {.codes = 116, .pool = Pieces::lilipads, .points = 1, .mapCode = 1},
    {.codes = 1000, .leaves = 3, .waitsForLeaves = true},
    {.codes = {1001, 1003}, .leaves = 1, .lock = Piece::Chain},
    {.codes = {1004, 1006}, .leaves = 1, .lock = Piece::ChainLock},
    {.codes = {1007, 1009}, .pool = Pieces::lilipads, .points = 2, .mapCode = 1, .leaves = 1},
    {.codes = {1010, 1012}, .pool = Pieces::lilipads, .points = 1, .mapCode = 1, .leaves = 1},
    {.codes = 1013, .pool = Pieces::lilipadsHard, .points = 1, .mapCode = 1},
    {.codes = 1014, .pool = Pieces::lilipadsHard, .points = 2, .mapCode = 1},
    {.codes = 1015, .pool = Pieces::lilipadsHard, .points = 3, .mapCode = 1},
    {.codes = 1018, .pool = Pieces::Snowmans, .points = 2, .mapCode = 1},
    {.codes = 1019, .pool = Pieces::SilverCoinList, .points = 1, .mapCode = 1},
    {.codes = 1020, .cover = "LeavesSpread"},
    {.codes = 1021, .pool = Pieces::Pumpkins, .points = 2, .mapCode = 1},
    {.codes = {1016, 1030}},

    // Jewels that change their colour.
    {.codes = {2000, 2002}, .kind = Piece::Random, .leaves = 1, .waitsForLeaves = true},
    {.codes = {2010, 2012}, .kind = Piece::Random, .leaves = 1, .lock = Piece::Chain},
    {.codes = {2020, 2022}, .kind = Piece::Random, .leaves = 1, .lock = Piece::ChainLock},
    {.codes = 2030, .kind = Piece::Random, .lock = Piece::Chain},
    {.codes = 2031, .kind = Piece::Random, .lock = Piece::ChainLock},
    {.codes = {2003, 2032}, .kind = Piece::Random},

    // Riders and boxes.
    {.codes = 2041, .pool = Pieces::Butterflys, .mapCode = 1},
    {.codes = {2042, 2052}, .pool = Pieces::Butterflys, .allCovers = true},
    {.codes = {2053, 2058}, .pool = Pieces::Butterflys, .ownColor = true, .mapCode = 1},
    {.codes = {2061, 2062}, .pool = Pieces::bombs, .mapCode = 1},
    {.codes = {2063, 2068}, .pool = Pieces::bombs, .ownColor = true, .mapCode = 1},
    {.codes = {2100, 2109}, .pool = Pieces::giftboxs, .points = 1, .mapCode = 1},
    {.codes = {2110, 2119}, .pool = Pieces::giftboxs, .points = 2, .mapCode = 1},
    {.codes = {2120, 2129}, .pool = Pieces::giftboxs, .points = 3, .mapCode = 1},
    {.codes = 2131, .pool = Pieces::lilipadStrongs, .points = 1, .mapCode = 1},
    {.codes = 2132, .pool = Pieces::lilipadStrongs, .points = 2, .mapCode = 1},
    {.codes = 2133, .pool = Pieces::lilipadStrongs, .points = 3, .mapCode = 1},
    {.codes = 2141, .pool = Pieces::Dartses, .mapCode = 1},
    {.codes = {2142, 2152}, .pool = Pieces::Dartses, .allCovers = true},
    {.codes = {2153, 2158}, .pool = Pieces::Dartses, .ownColor = true, .mapCode = 1},
    {.codes = {2033, 2159}},
    {.codes = 2177, .pool = Pieces::Fossils, .points = 2, .mapCode = 1, .onAnyCell = true},
    {.codes = 2178, .pool = Pieces::Parrots, .mapCode = 1, .onAnyCell = true},
    {.codes = 2180, .pool = Pieces::Feathers, .points = 2, .mapCode = 1, .onAnyCell = true},
    {.codes = {3000, 3099}, .pool = Pieces::feboxs, .points = 1, .mapCode = 1, .onAnyCell = true},
    {.codes = {3100, 3199}, .pool = Pieces::feboxs, .points = 2, .mapCode = 1, .onAnyCell = true},
    {.codes = {3200, 3299}, .pool = Pieces::feboxs, .points = 3, .mapCode = 1, .onAnyCell = true},

    // Specials.
    {.codes = 10000, .power = Piece::LyingLine, .mapCode = 1},
    {.codes = 10001, .power = Piece::LyingLine, .mapCode = 10, .lock = Piece::Chain},
    {.codes = 10002, .power = Piece::StandingLine, .mapCode = 1},
    {.codes = 10003, .power = Piece::StandingLine, .mapCode = 10, .lock = Piece::Chain},
    {.codes = {10013, 10018}, .ownColor = true, .power = Piece::LyingLine, .mapCode = 1},
    {.codes = {10023, 10028}, .ownColor = true, .power = Piece::StandingLine, .mapCode = 1},
    {.codes = {10033, 10038},
     .ownColor = true,
     .power = Piece::LyingLine,
     .mapCode = 10,
     .lock = Piece::Chain},
    {.codes = {10043, 10048},
     .ownColor = true,
     .power = Piece::StandingLine,
     .mapCode = 10,
     .lock = Piece::Chain},
    {.codes = {10053, 10058}, .ownColor = true, .power = Piece::Bomb},
    {.codes = {10063, 10068}, .ownColor = true, .power = Piece::Bomb, .mapCode = 10, .lock = Piece::Chain},
    {.codes = {10004, 10062}},
};

// What falls from a dropper or is thrown by an obstacle has a shorter table of its own.
constexpr Piece kDrops[] = {
    {.codes = -19, .kind = Piece::Random},
    {.codes = {-18, -13}, .kind = Piece::Random, .ownColor = true},
    {.codes = 2, .power = Piece::TurningLine},
    {.codes = 3, .power = Piece::Bomb},
    {.codes = 4, .kind = Piece::Orb},
    {.codes = 5, .pool = Pieces::bombs},
    {.codes = 8, .pool = Pieces::fruits},
    {.codes = 115, .pool = Pieces::lilipads, .points = 2},
    {.codes = 116, .pool = Pieces::lilipads, .points = 1},
    {.codes = 1013, .pool = Pieces::lilipadsHard, .points = 1},
    {.codes = 1014, .pool = Pieces::lilipadsHard, .points = 2},
    {.codes = 1015, .pool = Pieces::lilipadsHard, .points = 3},
    {.codes = 1016, .pool = Pieces::lilipadsHard, .points = 4},
    {.codes = 1017, .pool = Pieces::lilipadsHard, .points = 5},
    {.codes = 1018, .pool = Pieces::Snowmans, .points = 2},
    {.codes = 2041, .pool = Pieces::Butterflys},
    {.codes = {2053, 2058}, .pool = Pieces::Butterflys, .ownColor = true},
    {.codes = {2063, 2068}, .pool = Pieces::bombs, .ownColor = true},
    {.codes = {2100, 2109}, .pool = Pieces::giftboxs, .points = 1},
    {.codes = {2110, 2119}, .pool = Pieces::giftboxs, .points = 2},
    {.codes = {2120, 2129}, .pool = Pieces::giftboxs, .points = 3},
    {.codes = 2130, .pool = Pieces::giftboxs},
    {.codes = 2131, .pool = Pieces::lilipadStrongs, .points = 1},
    {.codes = 2132, .pool = Pieces::lilipadStrongs, .points = 2},
    {.codes = 2133, .pool = Pieces::lilipadStrongs, .points = 3},
    {.codes = 2141, .pool = Pieces::Dartses},
    {.codes = {2153, 2158}, .pool = Pieces::Dartses},
    {.codes = 2177, .pool = Pieces::Fossils, .points = 2},
    {.codes = 2178, .pool = Pieces::Parrots},
    {.codes = 2180, .pool = Pieces::Feathers, .points = 2},
    {.codes = 10000, .power = Piece::LyingLine},
    {.codes = 10002, .power = Piece::StandingLine},
    {.codes = {10013, 10018}, .ownColor = true, .power = Piece::LyingLine},
    {.codes = {10023, 10028}, .ownColor = true, .power = Piece::StandingLine},
    {.codes = {10053, 10058}, .power = Piece::Bomb},
};
constexpr Piece kOnlyDropped[] = {
    {.codes = {-8, -3}, .ownColor = true},
    {.codes = 1019, .pool = Pieces::SilverCoinList, .points = 1},
    {.codes = {3000, 3099}, .pool = Pieces::feboxs, .points = 1},
    {.codes = {3100, 3199}, .pool = Pieces::feboxs, .points = 2},
    {.codes = {3200, 3299}, .pool = Pieces::feboxs, .points = 3},
};
constexpr Piece kOnlyThrown[] = {
    {.codes = 963, .pool = Pieces::SilverDolls, .points = 1},
    {.codes = 964, .pool = Pieces::GoldenDolls, .points = 1},
    {.codes = 969, .pool = Pieces::ColdColas, .points = 2},
};
constexpr Piece kPlainJewel{.codes = 1};

template <class Rows>
const Piece* Find(const Rows& rows, int code) {
  const auto* row = std::ranges::find_if(rows, [code](const Piece& piece) { return piece.codes.Has(code); });
  return row == std::end(rows) ? nullptr : row;
}

}  // namespace

std::optional<ItemOfCode> FindItemOfCode(int code) {
  const auto* row = std::ranges::find_if(
      kItems, [code](const ItemCodes& codes) { return codes.first <= code && code <= codes.last; });
  if (row == std::end(kItems)) return std::nullopt;
  const std::size_t place = static_cast<std::size_t>(code) - row->first;
  const std::vector<std::string> names = engine::Split(row->names, ' ');
  std::string name = names[names.size() == 1 ? 0 : place];
  if (const std::size_t sign = name.find('#'); sign != name.npos)
    name.replace(sign, 1, std::to_string(place + 1));
  return ItemOfCode{.name = std::move(name), .id = row->keepsCode ? code : -1, .then = row->then};
}

const PieceOfCode* FindPieceOfCode(int code) { return Find(kPieces, code); }

const PieceOfCode& PieceOfDrop(int code) {
  const Piece* piece = Find(kDrops, code);
  if (!piece) piece = Find(kOnlyDropped, code);
  return piece ? *piece : kPlainJewel;
}

const PieceOfCode* FindPieceOfThrow(int code) {
  const Piece* piece = Find(kDrops, code);
  return piece ? piece : Find(kOnlyThrown, code);
}
