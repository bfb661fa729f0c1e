#include <fmt/format.h>
#include <fmt/ranges.h>
#include <gmock/gmock.h>

#include <filesystem>
#include <fstream>
#include <functional>

#include "engine/files/Files.h"
#include "levels/Catalogue.h"
#include "workshop/check/News.h"
#include "workshop/check/Oddities.h"
#include "workshop/check/PlayFaults.h"
#include "workshop/check/Purpose.h"
#include "workshop/draw/Draw.h"
#include "workshop/draw/Judge.h"
#include "workshop/run/Contest.h"
#include "workshop/run/LevelText.h"

namespace workshop {
namespace {

using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Null: there is none.
void ExpectOnly(const char* fault, const std::vector<std::string>& faults) {
  if (fault) {
    EXPECT_THAT(faults, ElementsAre(HasSubstr(fault)));
  } else {
    EXPECT_THAT(faults, IsEmpty());
  }
}

class Workshop : public testing::Test {
 protected:
  static void SetUpTestSuite() { LearnStuff(); }

  static std::string FileWith(std::string_view fields) {
    return fmt::format(R"({{"Levels": [{{"LevelNumber": 1, "MaxMoves": 20, {}}}, {{"LevelNumber": 2}}]}})",
                       fields);
  }
  static Catalogue CatalogueOf(std::string text) {
    return Catalogue(
        [text](std::string_view file) { return file == "100" ? std::optional(text) : std::nullopt; });
  }
  static std::vector<std::string> FaultsOf(std::string_view rows, std::string_view fields) {
    LevelData level =
        CatalogueOf(FileWith(fmt::format(R"("Columns": 4, "Map": [{}], {})", rows, fields))).Record(1);
    level.LevelNumber = 21;  // no lesson
    std::vector<std::string> faults = PlayFaults(level, Binds({}));
    for (const std::string& fault : SupplyFaults(level)) faults.push_back(fault);
    return faults;
  }
  // Of four rows of four cells, the last of which lacks the right one. A box stands at the lower left.
  static std::vector<std::string> PlaceFaultsOf(std::string_view fields) {
    return PlaceFaults(
        CatalogueOf(
            FileWith(fmt::format(
                R"("Columns": 4, "Map": ["1 1 1 1", "1 1 1 1", "1053 1053 1 1", "1052 1053 1 0"], {})",
                fields)))
            .Record(1));
  }
};

TEST_F(Workshop, SeesWhatSpoilsABoard) {
  constexpr const char* kNothing = R"("ObstacleName": [])";
  const struct {
    const char *rows, *fields, *fault;
  } cases[] = {
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 1", "20 21 1 1")", R"("ObstacleName": ["Crate", "2"])", nullptr},
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 1", "20 21 1 1")", R"("ObstacleName": ["Crate", "3"])",
       R"(3 "Crate" and has 2)"},
      // Each of so many ducks brings a dart or a lily pad.
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 1", "601 1 1 1")",
       R"("ObstacleName": ["lilipad", "3"], "DuckType": "2141,116", "DuckTotalNum": 100)", nullptr},
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 1", "601 1 1 1")",
       R"("ObstacleName": ["lilipad", "3"], "DuckType": "2141,116", "DuckTotalNum": 12)",
       R"(3 "lilipad" and has 0)"},
      {R"("1 1 1 1", "1 1 1 1", "1053 1053 1 1", "1052 1053 1 1")", R"("ObstacleName": ["Gem", "9"])",
       "has 8"},
      {R"("1 1 1 1", "1 1 1 1", "1053 1 1 1", "1052 1053 1 1")", kNothing, "has no room"},
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 1", "801 800 801 1")", kNothing, "on one side"},
      {R"("1 1 1 0", "1 1 1 0", "0 0 0 0", "0 0 0 1")", kNothing, "never be filled or reached"},
      {R"("1 1 1 0", "1 1 1 0", "0 0 0 0", "0 0 0 1")", R"("ObstacleName": [], "DropLocations": [[3, 0]])",
       nullptr},
      {R"("8 1 1 1", "1 1 1 1", "0 0 0 0", "1 1 1 1")", kNothing, "no way down"},
      {R"("8 1 1 1", "1 1 1 1", "-2 0 0 0", "1 1 1 1")", kNothing, nullptr},
      {R"("8 1 1 1", "101 1 1 1", "0 0 0 0", "102 1 1 1")", kNothing, nullptr},
      {R"("102 1 1 1", "1 1 1 1", "1 1 1 1", "101 1 1 1")", kNothing, "in a circle"},
      {R"("102 1 1 1", "0 1 1 1", "1 1 1 1", "101 1 1 1")", kNothing, nullptr},
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 1", "-3 -3 -3 1")", kNothing, "ready line"},
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 1", "8 1 1 1")", kNothing, "starts on its exit"},
      {R"("950 950 950 950", "950 950 950 950", "950 950 950 1", "950 950 950 1")", kNothing,
       "no first move"},
      {R"("1 1 1 1", "1 4 4 1", "1 1 1 1", "1 1 1 1")", kNothing, "side by side"},
      {R"("1 1 1 1", "1 4 1 1", "1 1 4 1", "1 1 1 1")", kNothing, nullptr},
      {R"("1 1 1 1", "1 1 1 1", "-2 1 1 1", "0 1 1 1")", kNothing, "leads to no cell"},
      {R"("1 1 1 1", "-2 1 1 1", "0 1 1 1", "1 1 1 1")", kNothing, "leads to no cell"},
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 1", "0 1 1 1")",
       R"("ObstacleName": [], "AllDrop": [[0, 0, "CurFe_2x2:b:9"]])", "hangs over no cell"},
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 1", "20 1 1 1")",
       R"("ObstacleName": [], "AllDrop": [[0, 0, "HairBall2"], [1, 0, "HairBall2"]])",
       "(0,0): the hair ball"},
      {R"("-3 -4 -5 -6", "-5 -6 -3 -4", "-3 -4 -5 -6", "-5 -6 -3 -4")", kNothing, "no first move"},
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 1", "1 1 1 1")",
       R"("ObstacleName": [], "MapTop": ["0 0 4 4", "0 0 4 4", "4 4 4 4", "4 4 4 4"])", "no first move"},
      {R"("20 20 20 20", "20 20 20 20", "20 20 20 20", "1 1 -1 1")", kNothing, "no first move"},
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 1", "1 1 1 -1")",
       R"("ObstacleName": [], "SuperCell": [{"column": 3, "row": 0, "templateName": "RG_L", "direction": 1, )"
       R"("targetName": "lilipad", "targetNum": 4, "show": 1}])",
       R"(4 "lilipad" and has 0)"},
  };
  for (const auto& [rows, fields, fault] : cases) {
    SCOPED_TRACE(rows);
    ExpectOnly(fault, FaultsOf(rows, fields));
  }
}

TEST_F(Workshop, SeesWhatIsOutOfReachOrGoesByItself) {
  const struct {
    const char *rows, *objective, *fault;
  } cases[] = {
      {R"("1 0 1 1", "651 1 1 1", "1 1 1 1", "1 1 1 1")", "Crate", "(0,3): the piece lies in a nook"},
      {R"("1 1 1 1", "651 1 1 1", "1 1 1 1", "1 1 1 1")", "Crate", nullptr},
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 651", "1 1 651 20")", "Crate", "(3,0): the piece lies in a nook"},
      {R"("1 1 1 1", "651 651 651 651", "41 41 41 41", "1 41 41 1")", "Crate", "no piece ever comes beside"},
      {R"("1 1 1 1", "651 651 651 651", "41 41 41 41", "1 41 41 1")", "SoftRock", nullptr},
      {R"("1 1 1 1", "651 1 1 1", "41 41 41 41", "1 41 41 1")", "Crate", nullptr},
      {R"("1 1 1 1", "20 20 20 20", "20 20 20 20", "3 3 1 1")", "Crate", "half of the 8"},
      {R"("1 1 1 1", "20 20 20 20", "20 20 20 20", "3 1 1 3")", "Crate", "half of the 8"},
      {R"("20 20 20 20", "20 20 20 20", "1 1 1 1", "3 1 1 3")", "Crate", nullptr},
      {R"("1 1 1 1", "1 8 1 1", "1 8 1 1", "1 1 1 1")", "Crate", "lets all fruit out"},
      {R"("1 8 1 1", "1 8 1 1", "1 1 1 1", "1 1 1 1")", "Crate", nullptr},
      {R"("503 503 503 503", "513 513 513 513", "1 1 1 1", "1 1 1 1")", "ButtonBlack", nullptr},
      {R"("503 503 503 503", "503 503 503 503", "1 1 1 1", "1 1 1 1")", "ButtonBlack", "3 hits do all 8"},
      {R"("501 501 501 501", "511 521 531 541", "1 1 1 1", "551 561 571 1")", "ButtonBlack", "half of the 8"},
      {R"("1 1 1 1", "611 611 611 611", "611 1 1 611", "611 611 611 611")", "Crate", "all 10 tortoises"},
      {R"("1 1 1 1", "611 611 611 611", "612 1 1 612", "612 612 612 612")", "Crate", nullptr},
      {R"("1 1 1 1", "1 1 1 1", "5 1 1 1", "5 5 1 1")", "Crate", "(0,0): countdown bombs"},
      {R"("1 1 1 1", "1 1 5 1", "5 1 1 5", "5 1 5 1")", "Crate", nullptr},
      {R"("6 1 1 1", "6 6 1 1", "1 1 1 1", "1 1 1 1")", "Crate", nullptr},  // chained, they wait
      {R"("1 1 1 1", "20 20 20 20", "20 20 20 20", "20 20 20 20")", "Crate", "12 are there"},
      {R"("1 1 1 1", "1 1 1 1", "0 0 0 0", "20 20 20 20")", "Crate", "(0,0): only a blast makes a start"},
      {R"("1 1 1 1", "1 1 1 1", "0 0 0 0", "20 1 20 20")", "Crate", nullptr},
      {R"("1 1 1 1", "408 408 408 408", "1 1 1 1", "408 408 408 1")", "random", "7 trophies throw"},
      {R"("1 1 1 1", "408 408 408 408", "1 1 1 1", "408 1 1 408")", "random", nullptr},
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 1", "1 1 651 407")", "Flower", "(3,0): hardly any match touches"},
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 1", "1 1 1 407")", "Flower", nullptr},
  };
  for (const auto& [rows, objective, fault] : cases) {
    SCOPED_TRACE(rows);
    LevelData level =
        CatalogueOf(FileWith(fmt::format(R"("Columns": 4, "Map": [{}], "ObstacleName": ["{}", "8"])", rows,
                                         objective)))
            .Record(1);
    level.LevelNumber = 21;  // no lesson
    level.BananaCount = 2;
    ExpectOnly(fault, Oddities(level, Binds({})));
  }
}

TEST_F(Workshop, SeesWhatLiesOutsideTheBoardOrTwice) {
  constexpr std::pair<const char*, const char*> kCases[] = {
      {R"("AllDrop": [[0, 2, "CurFe_4x2:b:9"], [0, 0, "CurFe_3x2:b:9"], [0, 0, "PenguinS_3x4"]])", nullptr},
      {R"("AllDrop": [[1, 2, "CurFe_4x2:b:9"]])", "(4,2): CurFe_4x2:b:9 reaches out"},
      {R"("AllDrop": [[2, 0, "PenguinS_2x3"]])", "(3,0): PenguinS_2x3 reaches out"},
      {R"("AllDrop": [[2, 2, "CurFe_2x2:b:9"], [2, 1, "CurFe_2x2:r:9"]])", "(2,2): CurFe_2x2:r:9 lies over"},
      {R"("AllDrop": [[1, 1, "Send:203"], [1, 1, "Send:202"]])", nullptr},
      {R"("MapTop": ["0 0 0 0", "0 0 0 0", "0 0 0 0", "0 0 15 15"])", "(3,0): HairBall reaches out"},
      {R"("AllDrop": [[0, 1, "CurFe_4x3:b:9"]])", "(0,0): a cover hides one half"},
      {R"("MapTop": ["0 0 0 0", "0 0 0 0", "0 0 0 0", "0 4 4 0"])", "(0,0): a cover hides one half"},
  };
  for (const auto& [fields, fault] : kCases) {
    SCOPED_TRACE(fields);
    ExpectOnly(fault, PlaceFaultsOf(fields));
  }
}

TEST_F(Workshop, SeesWhatCannotDoWhatItIsThereFor) {
  const auto gun = [](std::string color, int direction) {
    return [=](LevelData& level) { level.SuperCell = {{0, 0, "RG_B", direction, color, 9, 1}}; };
  };
  const auto dropper = [](int row, int code, int fruit = 0, bool fruitFalls = false) {
    return [=](LevelData& level) {
      level.DropperLocations = {{.column = 1, .row = row, .isShow = 1, .dropList = {code}}};
      level.BananaCount = fruit;
      level.BananaDrop = fruitFalls;
    };
  };
  const auto penguin = [](int leaves, int code = 1) {
    return [=](LevelData& level) {
      level.AllDrop = {{1, 1, "PenguinS_1x2"}};
      level.MapDown.Set(1, 2, leaves);
      level.Map.Set(1, 1, code);
    };
  };
  const auto exitOver = [](int code) {
    return [=](LevelData& level) {
      level.BananaCount = 1;
      level.FruitDrop = {{1, 2}};
      level.Map.Set(1, 1, code);
    };
  };
  const auto teleporterPast = [](int code) {
    return [=](LevelData& level) {
      level.AllDrop = {{1, 3, "Send:201"}, {1, 1, "Send:202"}};
      level.Map.Set(1, 2, code);
    };
  };
  const std::pair<std::function<void(LevelData&)>, const char*> cases[] = {
      {gun("blue", 1), nullptr},
      {gun("blue", 2), "meets nothing"},
      {gun("red", 4), "RG_B collects red"},
      {dropper(3, 116), nullptr},
      {dropper(2, 116), "hides the cell above"},
      {dropper(3, 8), "never comes"},
      {dropper(3, 8, 1), nullptr},
      {[](LevelData& level) { level.DropperLocations = {{1, 3, 1, {116}, {115, 5}}}; }, nullptr},
      {[](LevelData& level) { level.DropperLocations = {{1, 3, 1, {116}, {116, 5}}}; },
       "shows what it never"},
      {[](LevelData& level) {
         level.DropperLocations = {{1, 3, 1, {116}}};
         level.Map.Set(1, 3, 651);
       },
       "over what stays for good"},
      {dropper(3, 8, 1, true), "never comes"},
      {[](LevelData& level) { level.FruitDrop = {{1, 0}}; }, "no fruit is asked for"},
      {exitOver(651), nullptr},
      {exitOver(20), "amid the board"},
      {[](LevelData& level) { level.Map.Set(1, 1, 601); }, "soon empty"},
      {penguin(6), nullptr},
      {penguin(0), "lies bare"},
      {penguin(6, 651), "below what stays for good"},
      {teleporterPast(20), nullptr},
      {teleporterPast(1), "only skips cells"},
  };
  for (const auto& [change, fault] : cases) {
    LevelData level =
        CatalogueOf(FileWith(R"("Columns": 4, "Map": ["1 1 1 1", "1 1 1 1", "1 1 1 1", "1 1 1 1"])"))
            .Record(1);
    change(level);
    ExpectOnly(fault, PurposeFaults(level));
  }
}

TEST_F(Workshop, SeesWhatOneSideLacks) {
  constexpr std::pair<const char*, bool> kCases[] = {
      {R"("0 1 1 0", "1 1 1 1", "20 1 1 20", "1 1 1 1")", true},
      {R"("0 1 1 1", "1 1 1 1", "20 1 1 20", "1 1 1 1")", false},
      {R"("0 1 1 1", "1 1 1 1", "20 1 1 1", "1 1 1 1")", true},  // its things are uneven, too
      {R"("1 1 1 1", "-2 1 1 -2", "1 1 1 1", "1 1 1 1")", true},
      {R"("1 1 1 1", "-2 1 1 0", "1 1 1 1", "1 1 1 1")", false},
      {R"("1 1 1 1", "0 1 1 0", "1 1 1 1", "1 1 1 1"], "HideSend": true,
          "AllDrop": [[0, 3, "Send:201"], [0, 1, "Send:202"])",
       false},
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 1", "1 1 1 1"], "AllDrop": [[0, 0, "CurFe_3x2:b:9"])", false},
      {R"("1 1 1 1", "1 1 1 1", "20 20 20 20", "20 20 20 20"],
          "AllDrop": [[0, 0, "PenguinS_1x1"], [3, 1, "PenguinS_1x1"])",
       true},
      {R"("1 1 1 1", "1 1 1 1", "20 20 20 20", "20 20 20 20"],
          "AllDrop": [[0, 0, "PenguinS_1x1"], [0, 1, "PenguinS_1x1"])",
       false},
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 1", "1 1 1 1"],
          "DropperLocations": [{"column": 3, "row": 3, "isShow": 1, "dropList": [8], "dropMax": [8, 1]})",
       false},
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 1", "1 1 1 1"],
          "SuperCell": [{"column": 0, "row": 1, "templateName": "", "direction": 1,
                         "targetName": "blue", "targetNum": 9, "show": 1},
                        {"column": 3, "row": 1, "templateName": "", "direction": 1,
                         "targetName": "blue", "targetNum": 9, "show": 1})",
       true},
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 1", "1 1 1 1"],
          "SuperCell": [{"column": 3, "row": 1, "templateName": "", "direction": 1,
                         "targetName": "blue", "targetNum": 9, "show": 1},
                        {"column": 3, "row": 2, "templateName": "", "direction": 1,
                         "targetName": "blue", "targetNum": 9, "show": 1})",
       false},
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 1", "1 1 1 1"], "LeavesSpreadDrop": [[0, 1], [3, 1])", true},
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 1", "1 1 1 1"], "LeavesSpreadDrop": [[0, 1])", false},
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 1", "1 1 1 1"], "FruitDrop": [[3, 0])", false},
      {R"("1 1 1 1", "1 1 1 1", "1 53 53 1", "1 1052 53 1")", true},
      {R"("1 1 1 1", "1 1 1 1", "53 53 1 1", "1052 53 1 1")", false},
  };
  for (const auto& [rows, isSound] : kCases) {
    SCOPED_TRACE(rows);
    const LevelData level =
        CatalogueOf(FileWith(fmt::format(R"("Columns": 4, "Map": [{}])", rows))).Record(1);
    EXPECT_EQ(SideFaults(level).empty(), isSound);
  }
}

// A board that follows its lender no more is drawn anew.
TEST_F(Workshop, KeepsNoBoardWithSuchAFault) {
  Catalogue catalogue = CatalogueOf(FileWith(
      R"("Columns": 4, "Map": ["1 1 1 1", "1 1 1 1", "1 1 1 1", "1 1 1 1"], "AllDrop": [[3, 0, "PenguinS_2x3"]])"));
  EXPECT_THAT(Brief(catalogue, 1, false).Faults(catalogue.Record(1)), Contains(HasSubstr("reaches out")));
}

TEST_F(Workshop, SeesAGunThatShootsAtPlainPieces) {
  for (const auto& [goal, fault] : {std::pair<const char*, const char*>("RG", nullptr),
                                    {"Crate", nullptr},
                                    {"green", "meets only plain"}}) {
    const std::string fields =
        fmt::format(R"("Columns": 4, "Map": ["1 1 1 1", "1 1 1 1", "1 {} 1 1", "1 -1 1 1"],
                       "ObstacleName": ["{}", "1"],
                       "SuperCell": [{{"column": 1, "row": 0, "templateName": "RG_B", "direction": 1,
                                       "targetName": "blue", "targetNum": 3, "show": 1}}])",
                    goal == std::string_view("Crate") ? 53 : 1, goal);
    ExpectOnly(fault, Oddities(CatalogueOf(FileWith(fields)).Record(1), Binds({})));
  }
}

TEST_F(Workshop, SeesABoardBesideTheMiddleOfThePicture) {
  for (const auto& [aside, fault] : {std::pair<const char*, const char*>("-0.5", nullptr),
                                     {"0", "the board stands beside the middle of the picture"}}) {
    const std::string fields = fmt::format(
        R"("Columns": 4, "Map": ["1 1 1 0", "1 1 1 0", "1 1 1 0", "1 1 1 0"], "FixColumns": {})", aside);
    ExpectOnly(fault, Oddities(CatalogueOf(FileWith(fields)).Record(1), Binds({})));
  }
}

TEST_F(Workshop, SeesLeavesThatHaveNowhereToBegin) {
  for (const auto& [begin, fault] :
       {std::pair("[0, 0]", "(0,0): hardly any line passes the first leaves"), {"[1, 3]", nullptr}}) {
    const std::string fields =
        fmt::format(R"("Columns": 4, "Map": ["1 1 1 1", "1 1 1 1", "1 0 1 1", "1 0 1 1"],
                       "ObstacleName": ["LeavesSpread", "8"], "LeavesSpreadDrop": [{}])",
                    begin);
    ExpectOnly(fault, Oddities(CatalogueOf(FileWith(fields)).Record(1), Binds({})));
  }
}

TEST_F(Workshop, SeesWhereNewPiecesComeInAmiss) {
  const struct {
    const char *top, *fields, *fault;
  } cases[] = {
      {R"("1 1 1 1", "1 1 1 1")", R"("DropLocations": [[0, 2]])", "(0,2): new pieces come in below"},
      {R"("-2 1 1 1", "1 1 1 1")", R"("DropLocations": [[0, 2]])", nullptr},
      {R"("404 1 1 1", "1 1 1 1")", R"("DropLocations": [[0, 2]])", nullptr},
      {R"("20 1 1 1", "1 1 1 1")", R"("DropLocations": [[0, 2]])", "(0,2): new pieces come in below"},
      {R"("20 1 1 1", "1 1 1 1")", R"("DropLocations": [[0, 2, "", 1], [0, 3]])", nullptr},
      {R"("2176 1 1 1", "1 1 1 1")", R"("DropLocations": [[0, 2]])", "(0,2): new pieces come in below"},
      {R"("20 1 1 1", "20 1 1 1")", R"("DropLocations": [[0, 1, "", 1], [0, 3]])", nullptr},
      {R"("1 1 1 1", "1 1 1 1")",
       R"("DropperLocations": [{"column": 0, "row": 2, "isShow": 0, "dropList": [2], "dropMax": [2, 9]}])",
       "(0,2): new pieces come in below"},
      {R"("0 0 1 1", "1 0 1 1")", R"("DropLocations": [])", "(0,1): no new piece"},
      {R"("0 20 1 1", "1 1 1 1")", R"("DropLocations": [])", "(0,2): no new piece"},
      {R"("0 0 1 1", "1 0 1 1")", R"("DropLocations": [[0, 2]])", nullptr},
      {R"("1 1 1 1", "0 20 1 1")", R"("DropLocations": [])", "(0,1): no new piece"},
      {R"("1 1 1 1", "0 20 1 1")", R"("DropLocations": [[0, 1]])", nullptr},
      {R"("1 1 1 1", "1 1 1 1")", R"("HideSend": true, "AllDrop": [[0, 3, "Send:201"], [1, 1, "Send:202"]])",
       "(1,1): pieces come here"},
      {R"("20 20 1 1", "-1 1 1 1")", R"("DropLocations": [])", "(0,2): it is empty"},
      {R"("651 651 1 1", "1 1 1 1")", R"("DropLocations": [])", "(0,2): no new piece"},
      {R"("651 651 1 1", "1 1 1 1")", R"("DropLocations": [[0, 2]])", nullptr},
      {R"("10 0 1 1", "1 0 1 1")", R"("DropLocations": [])", "(0,3): it lets no piece pass"},
      {R"("10 0 1 1", "1 0 1 1")", R"("DropLocations": [[0, 2, "", 1], [0, 3]])", nullptr},
      {R"("1 1 1 1", "1 1 657 1")", R"("JewelTypes": 4)", "(2,2): it waits for yellow"},
      {R"("1 1 1 1", "1 1 657 1")", R"("JewelTypes": 4, "Colors": ["red", "blue", "pink", "yellow"])",
       nullptr},
      {R"("1 1 1 1", "1 404 657 1")", R"("JewelTypes": 4)", nullptr},
  };
  for (const auto& [top, fields, fault] : cases) {
    SCOPED_TRACE(fmt::format("{} {}", top, fields));
    const std::vector<std::string> faults =
        EntryFaults(CatalogueOf(FileWith(fmt::format(R"("Columns": 4, "Map": [{}, "1 1 1 1", "1 1 1 1"], {})",
                                                     top, fields)))
                        .Record(1));
    ExpectOnly(fault, faults);
  }
}

TEST_F(Workshop, SeesWhatNoMatchCanHit) {
  constexpr const char *kTortoises = R"("ObstacleName": ["Tortoise", "4"])",
                       *kFlower = R"("ObstacleName": ["Flower", "1"])",
                       *kDucks = R"("ObstacleName": ["RubberDuck", "9"])";
  const struct {
    const char *rows, *fields, *missed;
  } cases[] = {
      // One sits in the corner behind the others, and they leave only together. It may be awake from the
      // start.
      {R"("1 1 1 1", "1 1 1 1", "611 611 1 1", "611 611 1 1")", kTortoises, "(0,0)"},
      {R"("1 1 1 1", "1 1 1 1", "611 611 1 1", "621 611 1 1")", kTortoises, nullptr},
      // Behind those of another colour it waits, unless these wait for it.
      {R"("1 1 1 1", "1 1 1 1", "612 612 1 1", "611 612 1 1")", kTortoises, nullptr},
      {R"("1 1 1 1", "612 1 1 1", "611 611 1 1", "612 611 1 1")", kTortoises, "(0,0)"},
      // In the lane between them a line hardly ever comes about.
      {R"("1 1 1 1", "611 1 611 1", "611 1 611 1", "611 1 611 1")", kTortoises, "(0,0)"},
      // Once the crate has gone, pieces match beside the flower. A flower bed stays.
      {R"("1 1 1 1", "1 1 1 1", "1 1 1 1", "1 1 20 407")", kFlower, nullptr},
      {R"("1 1 1 0", "1 1 1 0", "1 1 1 0", "1 1 651 407")", kFlower, "(3,0)"},
      {R"("1 1 1 0", "1 1 1 0", "1 1 1 0", "1 1 651 44")", R"("ObstacleName": ["HardRock", "1"])", nullptr},
      {R"("1 1 1 1", "1 1 1 404", "1 1 1 1", "1 1 1 1")", kFlower, nullptr},
      // The tiles of a picture are asked for, too.
      {R"("1 1 1 0", "1 1 1 0", "1 1 1 0", "1 1 651 93")", R"("PuzzleHide": true)", "(3,0)"},
      // They stay until all are right, so one of them must not shut in another.
      {R"("93 93 1 1", "93 1 1 1", "1 1 1 1", "1 1 1 1")", R"("PuzzleHide": true)", "(0,3)"},
      // A lawn leaves leaves behind, which want a line on their own cell.
      {R"("1 1 1 1", "1 1 404 404", "1 1 53 53", "0 0 652 53")", R"("ObstacleName": ["Lawn", "1"])", "(2,0)"},
      // Most ducks swim where pieces lie beside them.
      {R"("1 1 1 1", "1 1 1 1", "601 601 601 601", "1 1 1 1")", kDucks, nullptr},
      {R"("1 1 1 1", "601 601 601 601", "601 601 601 601", "601 601 601 601")", kDucks, "(0,0)"},
      {R"("1 1 0 1", "1 1 0 404", "1 1 0 1", "1 1 1 1")", kFlower, "(3,2)"},
      // A fruit that falls into the lane stands on pieces that no line takes away.
      {R"("8 1 1 1", "1 1 1 1", "1 0 1 1", "1 0 1 1")", R"("BananaCount": 1)", "(0,0)"},
      {R"("8 1 1 1", "1 1 1 1", "1 1 1 1", "1 0 1 1")", R"("BananaCount": 1)", "(0,0)"},
      {R"("8 1 1 1", "1 1 1 1", "1 1 1 1", "1 1 1 0")", R"("BananaCount": 1, "FruitDrop": [[3, 1]])",
       nullptr},
      // On a flower bed, or above a gap with a low foot, it waits for one of few matches, unless there is an
      // exit.
      {R"("8 1 1 1", "-2 1 1 1", "-2 1 1 1", "1 1 1 1")", R"("BananaCount": 1)", "(0,3)"},
      {R"("8 1 1 1", "1 1 1 1", "651 1 1 1", "651 1 1 1")", R"("BananaCount": 1)", "(0,2)"},
      {R"("8 1 1 1", "1 1 1 1", "651 1 1 1", "651 1 1 1")", R"("BananaCount": 1, "FruitDrop": [[0, 2]])",
       nullptr},
      // A cloud in a chamber of four cells.
      {R"("1 1 0 0", "1 1 0 0", "0 0 0 0", "1 1 1 1")",
       R"("ObstacleName": ["Clouds", "1"], "MapTop": ["4 0 0 0", "0 0 0 0", "0 0 0 0", "0 0 0 0"])", "(0,3)"},
  };
  for (const auto& [rows, fields, missed] : cases) {
    SCOPED_TRACE(fmt::format("{} {}", rows, fields));
    const std::vector<std::string> faults = ReachFaults(
        CatalogueOf(FileWith(fmt::format(R"("Columns": 4, "Map": [{}], {})", rows, fields))).Record(1));
    if (missed) {
      EXPECT_THAT(faults, ElementsAre(HasSubstr(missed)));
    } else {
      EXPECT_THAT(faults, IsEmpty());
    }
  }
}

TEST_F(Workshop, SeesWhereAFruitWouldStayForGood) {
  constexpr const char *kOne = R"("BananaCount": 1)", *kTwo = R"("BananaCount": 2)";
  const struct {
    const char *rows, *fields, *corner;
  } cases[] = {
      {R"("8 1 1 1", "1 1 1 1", "0 1 1 1", "0 1 1 1")", kOne, "(0,2)"},
      {R"("8 1 1 1", "1 1 1 1", "404 1 1 1", "1 1 1 1")", kOne, "(0,2)"},
      {R"("8 1 1 1", "1 1 1 1", "20 1 1 1", "1 1 1 1")", kOne, nullptr},
      {R"("8 1 1 1", "1 1 1 1", "-2 1 1 1", "1 1 1 1")", kOne, nullptr},
      {R"("8 1 1 1", "101 1 1 1", "0 1 1 102", "0 1 1 1")", kOne, nullptr},
      {R"("8 1 1 1", "1 1 1 1", "0 1 1 1", "0 1 1 1")", R"("BananaCount": 1, "FruitDrop": [[0, 2]])",
       nullptr},
      // Nothing falls into the column beside it but what slides there.
      {R"("8 0 1 1", "1 1 1 1", "0 1 1 1", "0 1 1 1")", kOne, nullptr},
      // A piece from beside it matches the two above it, unless a rope hangs between them.
      {R"("8 1 1 1", "1 1 1 1", "1 1 1 1", "0 1 1 1")", kOne, nullptr},
      {R"("8 1 1 1", "1 1 1 1", "1 1 1 1", "0 1 1 1")",
       R"("BananaCount": 1, "VerticalRopes": [[0, 1], [0, 0]])", "(0,1)"},
      // Only another fruit could come there: one that falls, or one that a machine throws.
      {R"("1 0 8 1", "0 0 1 1", "1 1 1 1", "1 1 1 1")", kOne, nullptr},
      {R"("1 0 8 1", "0 0 1 1", "1 1 1 1", "1 1 1 1")", kTwo, "(0,3)"},
      {R"("1 0 8 1", "0 0 1 1", "1 1 53 53", "1 1 868 53")", R"("BananaCount": 4, "BananaDrop": false)",
       "(0,3)"},
  };
  for (const auto& [rows, fields, corner] : cases) {
    SCOPED_TRACE(fmt::format("{} {}", rows, fields));
    const std::vector<std::string> faults = CornerFaults(
        CatalogueOf(FileWith(fmt::format(R"("Columns": 4, "Map": [{}], {})", rows, fields))).Record(1));
    if (corner) {
      EXPECT_THAT(faults, ElementsAre(HasSubstr(corner)));
    } else {
      EXPECT_THAT(faults, IsEmpty());
    }
  }
}

TEST_F(Workshop, DrawsWhatIsAskedForAndTheSameForTheSameSeed) {
  const Taste taste({});
  for (
      const char* fields : {
          R"("ObstacleName": ["Gem", "32", "Leaves", "30"], "DropLocations": [[0, 6], [8, 6]], "Binds": {"Layers": ["Map", "MapDown"]})",
          R"("ObstacleName": ["Icicle", "4"], "Binds": {"Census": {"Map": "0:8 -3:10 -4:10 1:33 800:2 801:8 810:2 811:8"}})",
          R"("ObstacleName": ["Golf", "2", "Weeder", "2"], "BananaCount": 2, "Binds": {"SpreadCountLossCondition": 50})",
      }) {
    SCOPED_TRACE(fields);
    Catalogue catalogue = CatalogueOf(FileWith(fields));
    const Brief brief(catalogue, 1, false);
    const Drawing drawing = Draw(brief, taste, {}, 1);
    ASSERT_TRUE(drawing.board) << drawing.trouble;
    EXPECT_EQ(Draw(brief, taste, {}, 1).board.value().Map, drawing.board->Map);
    EXPECT_NE(Draw(brief, taste, {}, 2).board.value().Map, drawing.board->Map);
  }
}

TEST_F(Workshop, PrefersBoardsThatMirror) {
  const auto demerits = [](std::string_view bottom) {
    Catalogue catalogue = CatalogueOf(
        FileWith(fmt::format(R"("Columns": 4, "Map": ["1 1 1 1", "1 1 1 1", "1 1 1 1", "{}"])", bottom)));
    return Demerits(catalogue.Record(1), Brief(catalogue, 1, false), Taste({}), {});
  };
  EXPECT_LT(demerits("1 20 20 1"), demerits("20 20 1 1"));
}

TEST_F(Workshop, KnowsWhatPlayersHaveMet) {
  Catalogue catalogue = CatalogueOf(
      R"({"Levels": [{"LevelNumber": 1, "Columns": 2, "ObstacleName": ["Crate", "1"], "Map": ["1 1", "1 20"]},
                     {"LevelNumber": 2, "Columns": 2, "ObstacleName": ["Skull", "1"], "Map": ["1 1", "1 950"]}]})");
  const LevelData first = catalogue.Record(1), second = catalogue.Record(2);
  EXPECT_FALSE(IsNews(catalogue, second, kMap, 21)) << "a stronger crate";
  EXPECT_TRUE(IsNews(catalogue, first, kMap, 950));
  EXPECT_FALSE(IsNews(catalogue, second, kMap, 950));
  EXPECT_TRUE(IsNews(catalogue, first, kMap, 17));
}

TEST_F(Workshop, IdeasFitBoardsOfAnySizeAndStayMirrored) {
  for (const Idea& idea : KnownIdeas()) {
    for (const int size : {7, 8, 10}) {
      const Idea fitted = idea.FittedTo(size, size);
      EXPECT_EQ(fitted.Mirrors(), idea.Mirrors());
      EXPECT_TRUE(Cells::Box(0, 0, size, size).Holds(fitted.cells));
      for (const Cells field : fitted.fields) EXPECT_TRUE(field && fitted.cells.Holds(field));
    }
  }
}

TEST_F(Workshop, ANewBoardTakesThePlaceOfTheOldAndOfNothingElse) {
  const std::string text =
      FileWith(R"("ObstacleName": ["Reinforce", "12"], "Binds": {"Layers": ["Map", "MapTop"]})");
  const std::filesystem::path file =
      std::filesystem::temp_directory_path() / fmt::format("workshop-{}.json", getpid());
  std::ofstream(file) << text;
  Catalogue before = CatalogueOf(text);
  const Brief brief(before, 1, false);
  const LevelData second = Draw(brief, Taste({}), {}, 2).board.value();
  std::string first = TextOf(Draw(brief, Taste({}), {}, 1).board.value(), brief);
  first.erase(first.find("\n  "), 3);  // a hand has joined two lines
  WriteBoard(file, 1, first);
  WriteBoard(file, 1, TextOf(second, brief));

  std::string written = engine::ReadFile(file).value();
  std::filesystem::remove(file);
  const LevelData read = CatalogueOf(written).Record(1);
  EXPECT_EQ(read.Map, second.Map);
  EXPECT_EQ(read.MapTop, second.MapTop);
  const std::string members = TextOf(second, brief);
  EXPECT_EQ(written.erase(written.find(members), members.size()), text);
}

// Boards that win evenly at a given rate, and all lose by as much: only their wins tell them apart. Those
// below nought win as often, and are dealt anew all the time, end without a move, run empty, have no aim or
// a dark pocket, or a goal that is reached at once, that sleeps, that hardly any move helps or whose last
// ones take long, or that leaves hardly a choice.
TEST(Contest, KeepsTheBoardThatSuitsTheBandAndPlaysTheOthersLittle) {
  const struct {
    std::vector<float> rates;
    int best;
  } cases[] = {{{0.55f, 0.6f}, 0},
               {{1, 0, 0.6f, 0.55f}, 2},
               {{0.2f, 0, 0, 0}, 0},
               {{0, 1, 0}, 1},
               {{-0.6f, 0.5f, 0}, 1},
               {{0, -0.6f, 0.5f}, 2},
               {{0, 1, -0.6f, 0.5f}, 3},
               {{0, 1, 0, -0.6f, 0.5f}, 4},
               {{0, 1, 0, 1, -0.6f, 0.5f}, 5},
               {{0, 1, 0, 1, 0, -0.6f, 0.5f}, 6},
               {{0, 1, 0, 1, 0, 1, -0.6f, 0.5f}, 7},
               {{0, 1, 0, 1, 0, 1, 0, -0.6f, 0.5f}, 8},
               {{0, 1, 0, 1, 0, 1, 0, 1, -0.6f, 0.5f}, 9},
               {{0, 1, 0, 1, 0, 1, 0, 1, 0, -0.6f, 0.5f}, 10}};
  for (const auto& row : cases) {
    SCOPED_TRACE(fmt::format("{}", row.rates));
    Contest contest({0.3f, 0.85f}, 32, [&](int board, Trial& trial) {
      const bool wins = trial.won + 0.5f < std::abs(row.rates[board]) * ++trial.tries;
      trial.reshuffles += row.rates[board] < 0 && board == 0 ? 9 : 3;
      trial.deadEnds += row.rates[board] < 0 && board == 1 && !wins;
      trial.gaps += row.rates[board] < 0 && board == 2 ? 0.2f : 0.01f;
      trial.dark += row.rates[board] < 0 && board == 4 ? 5 : 1;
      trial.early += row.rates[board] < 0 && board == 5;
      trial.asleep += row.rates[board] < 0 && board == 6 ? 0.9f : 0.3f;
      trial.vain += row.rates[board] < 0 && board == 7 ? 0.5f : 0.1f;
      trial.narrow += row.rates[board] < 0 && board == 9 ? 0.5f : 0.1f;
      trial.lingering += row.rates[board] < 0 && board == 8 ? 0.5f : 0.1f;
      trial.idle += row.rates[board] < 0 && board == 3 ? 0.5f : 0.1f;
      trial.won += wins;
      trial.margins += wins ? 7 : -10;
    });
    bool isFound = false;
    while (!isFound && contest.Trials().size() < row.rates.size()) isFound = contest.Enter(1);
    const std::vector<Trial>& trials = contest.Trials();
    EXPECT_EQ(isFound ? std::ssize(trials) - 1 : contest.Decide(), row.best);
    for (int board = 0; board < std::ssize(trials); ++board)
      EXPECT_EQ(trials[board].tries >= 12, board == row.best) << board << ": " << trials[board].tries;
  }
}

}  // namespace
}  // namespace workshop
