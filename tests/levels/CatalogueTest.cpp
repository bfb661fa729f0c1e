#include <fmt/format.h>
#include <gmock/gmock.h>

#include "board/LevelData.h"
#include "levels/Binds.h"
#include "levels/Catalogue.h"

using engine::Json;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::StartsWith;

namespace {

using Files = std::map<std::string, std::string, std::less<>>;

Catalogue CatalogueOf(Files files, std::vector<std::string>* read = nullptr) {
  return Catalogue([=](std::string_view name) -> std::optional<std::string> {
    if (read) read->emplace_back(name);
    const auto file = files.find(name);
    return file == files.end() ? std::nullopt : std::optional(file->second);
  });
}

// Two levels. The second one is good, whatever the fields of the first one are.
Catalogue CatalogueWith(const std::string& fields) {
  return CatalogueOf({{"700", R"({"Levels": [{"LevelNumber": 601, "Columns": 3, )" + fields +
                                  R"(}, {"LevelNumber": 602, "Columns": 9, "FixColumns": -0.5}]})"}});
}

std::string Refusal(Catalogue& catalogue, int level) {
  try {
    catalogue.Record(level);
    return "";
  } catch (const std::exception& error) {
    return error.what();
  }
}

}  // namespace

TEST(Catalogue, RefusesAFaultyLevelOnly) {
  struct Case {
    std::string fields, refusal;
  };
  for (const Case& one : {
           Case{R"("Map": ["1 1 1", "1 1", "1 1 1"])", "Map: row 2 has 2 cells, not 3"},
           Case{R"("Map": ["1 1 1", "1 1 1"])", "Map: 2 rows, not 3"},
           Case{R"("Map": ["1 1 1", "1 2O 1", "1 1 1"])", "Map: 2O is no whole number"},
           Case{R"("MaxMove": 20)", "MaxMove: there is no such field"},
           Case{R"("MaxMoves": "20")", "MaxMoves: \"20\" is no whole number"},
           Case{R"("JewelTypes": 0)", "JewelTypes: 0 are too many or too few"},
           Case{R"("ShowHint": 1)", "ShowHint: 1 is neither true nor false"},
           Case{R"("FruitDrop": [[0]])", "FruitDrop: [0] is no cell"},
           Case{R"("BoardOf": 603)", "BoardOf: there is no level 603"},
           Case{R"("SameAs": 601)", "SameAs: SameAs: "},
           Case{R"("MaxMoves": 20 "ShowHint": true)", "line 1, column "},
       }) {
    Catalogue catalogue = CatalogueWith(one.fields);
    EXPECT_THAT(Refusal(catalogue, 601), StartsWith("levels/700, level 601: " + one.refusal));
    EXPECT_EQ(Refusal(catalogue, 602), "");
  }
  Catalogue commaless = CatalogueOf({{"700", R"({"Levels": [{"LevelNumber": 601 "Columns": 3}]})"}});
  EXPECT_THAT(Refusal(commaless, 601), StartsWith("levels/700, level 601: line 1"));
}

TEST(Catalogue, TurnsTheDrawingUpright) {
  Catalogue catalogue = CatalogueWith(
      R"("Map": ["20  1 0", "1 53 53", "8 1052 53"],
         "DropperLocations": [{"column": 0, "row": 2, "isShow": 1, "dropList": [1, 8], "dropMax": [8, 1]}],
         "AllDrop": [[1, 2, "Send:101"], [7, 7, "0", 1]])");
  const LevelData level = catalogue.Record(601);
  EXPECT_EQ(level.Map.Get(0, 2), 20);
  EXPECT_EQ(level.Map.Get(0, 0), 8);
  EXPECT_EQ(level.Map.Get(2, 2), 0);
  EXPECT_EQ(level.MapPath, Grid<int>(3, 3));
  EXPECT_EQ(level.DropperLocations.at(0).dropNumList, std::vector<int>{0});
  EXPECT_THAT(level.AllDrop, ElementsAre(DropLocation{1, 2, "Send:101"}, DropLocation{7, 7, "0", 1}));
  EXPECT_EQ(level.SpreadCountLossCondition, 3);

  const LevelData open = catalogue.Record(602);  // nobody has drawn it
  EXPECT_TRUE(catalogue.HasLayout(601) && !catalogue.HasLayout(602));
  EXPECT_EQ(open.Map.Get(7, 0), 1);
  EXPECT_EQ(open.Map.Get(8, 0), 0);
  EXPECT_EQ(open.SpreadCountLossCondition, 72);
}

TEST(Catalogue, LevelsBorrowFromEachOtherAndAreMended) {
  std::vector<std::string> read;
  Catalogue catalogue =
      CatalogueOf({{"100", R"({"Fixed": {"TrophyNum": 99}, "Levels": [
           {"LevelNumber": 1, "Columns": 1, "MaxMoves": 5, "Map": ["20"], "MapTop": ["1"], "MapPath": ["3"]}]})"},
                   {"200", R"({"Fixed": {"GrassBallTotalNum": 0}, "Fallback": {"MaxMoves": 38}, "Levels": [
           {"LevelNumber": 101, "SameAs": 1, "ShowHint": true},
           {"LevelNumber": 102, "BoardOf": 101, "Columns": 1, "MapPath": []},
           {"LevelNumber": 103, "Columns": 1, "MapTop": 1, "Binds": {"SpreadCountLossCondition": 7}},
           {"LevelNumber": 105, "SameAs": 1}]})"},
                   {"mends", R"({"Levels": [{"LevelNumber": 1, "Why": "a test", "MaxMoves": 6, "Map": ["21"]},
                                {"LevelNumber": 105, "Why": "its own", "MaxMoves": 7}]})"}},
                  &read);

  const LevelData fallback = catalogue.Record(104);
  EXPECT_THAT(read, ElementsAre("200"));
  EXPECT_EQ(std::pair(fallback.MaxMoves, fallback.GrassBallTotalNum), std::pair(38, 0));
  EXPECT_EQ(fallback.Map, Grid<int>(9, 9));

  const auto facts = [](const LevelData& level) {
    return std::vector{level.LevelNumber,   level.MaxMoves,         level.TrophyNum,
                       level.Map.Get(0, 0), level.MapTop.Get(0, 0), level.MapPath.Get(0, 0)};
  };
  EXPECT_THAT(facts(catalogue.Record(1)), ElementsAre(1, 5, 99, 20, 1, 3));
  EXPECT_THAT(facts(catalogue.Record(101)), ElementsAre(101, 5, 9999, 20, 1, 3));
  EXPECT_THAT(facts(catalogue.Record(102)), ElementsAre(102, 0, 9999, 20, 1, 0));
  EXPECT_THAT(facts(catalogue.Record(103)), ElementsAre(103, 0, 9999, 1, 1, 0));
  EXPECT_THAT(facts(catalogue.Mended(101)), ElementsAre(101, 6, 9999, 21, 0, 0));
  EXPECT_THAT(facts(catalogue.Mended(102)), ElementsAre(102, 0, 9999, 20, 1, 0));
  EXPECT_THAT(facts(catalogue.Mended(105)), ElementsAre(105, 7, 9999, 20, 1, 3)) << "its own mend goes first";
  EXPECT_EQ(catalogue.Record(103).SpreadCountLossCondition, 7);
  EXPECT_TRUE(catalogue.HasLayout(102) && !catalogue.HasLayout(103) && !catalogue.HasLayout(104));
}

TEST(Catalogue, PiecesComeInAtTheTopOfOurBoardsAndFruitLeavesAtTheirFeet) {
  constexpr const char* kMap =
      R"("Columns": 4, "BananaCount": 1, "Map": ["1 0 0 0", "1 1 -2 0", "1 0 20 0", "0 0 1 0"])";
  constexpr const char* kLists = R"("DropLocations": [[2, 0]], "FruitDrop": [[1, 1]])";
  Catalogue catalogue = CatalogueOf(
      {{"100",
        fmt::format(
            R"({{"Levels": [{{"LevelNumber": 1, "Board": "tool", {0}}}, {{"LevelNumber": 2, "Board": "tool", {1}, {0}}},
           {{"LevelNumber": 3, "Board": "given", {0}}}, {{"LevelNumber": 4, "Board": "given", {1}, {0}}},
           {{"LevelNumber": 5, "BoardOf": 3, "Columns": 4}}]}})",
            kMap, kLists)},
       {"mends", fmt::format(R"({{"Levels": [{{"LevelNumber": 4, "Why": "a test", "Board": "tool", {0}}}]}})",
                             kMap)}});
  const auto entries = [&](int level) { return catalogue.Mended(level).DropLocations; };
  const auto exits = [&](int level) { return catalogue.Mended(level).FruitDrop; };
  const std::vector<DropLocation> tops = {{1, 2}, {2, 1}}, feet = {{0, 1}, {1, 2}};
  EXPECT_EQ(entries(1), tops);
  EXPECT_EQ(exits(1), feet);
  EXPECT_THAT(entries(2), ElementsAre(DropLocation{2, 0}, DropLocation{1, 2}, DropLocation{2, 1}))
      << "what is named stays";
  EXPECT_THAT(exits(2), ElementsAre(DropLocation{1, 1}));
  for (const int level : {3, 5})
    EXPECT_THAT(entries(level), IsEmpty()) << "a given board is played as it came";
  EXPECT_EQ(entries(4), tops) << "these lists belong to the board before";
  EXPECT_EQ(exits(4), feet);
}

TEST(Catalogue, AMendThatWaitsForItsBoardHasNoLayout) {
  Catalogue catalogue = CatalogueOf(
      {{"100",
        R"({"Levels": [{"LevelNumber": 1, "Columns": 1, "Map": ["1"]}, {"LevelNumber": 2, "SameAs": 1}]})"},
       {"mends", R"({"Levels": [{"LevelNumber": 1, "Why": "a test", "Draw": {"Columns": 9}}]})"}});
  EXPECT_EQ(catalogue.Mended(2).Columns, 1);
  EXPECT_FALSE(catalogue.HasLayout(1) || catalogue.HasLayout(2));
}

TEST(Binds, TellWhereABoardFallsShort) {
  const LevelData level = CatalogueWith(R"("Map": ["1 1 0", "1 1 0", "20 21 0"])").Record(601);
  struct Case {
    std::string written, fault;
  };
  for (const Case& one : {
           Case{R"({"Layers": ["Map", "MapTop"]})", "MapTop: it shall not be empty"},
           Case{R"({"Census": {"Map": "1:4 20:1 21:2"}})", "Map: code 21 stands on 1 cells, not 2"},
           Case{R"({"Census": {"Map": "1:4 20:1"}})", "Map: code 21 is not for this level"},
           Case{R"({"Codes": {"Map": [1, 20, 21, 22]}})", "Map: code 22 is missing"},
           Case{R"({"Only": {"Map": [1, 20, 22]}})", "Map: code 21 is not for this level"},
           Case{R"({"Counts": [{"Layer": "Map", "Codes": [20, 21], "Cells": 1}]})",
                "Map: codes [20, 21] stand on 2 cells, not 1"},
           Case{R"({"Cells": {"Map": [[0, 0, 20], [1, 0, 20]]}, "EmptyColumns": [2]})",
                "Map: (1,0) shall hold 20"},
           Case{R"({"SpreadCountLossCondition": 5})", "Map: 4 cells are open, not 5"},
       })
    EXPECT_THAT(Binds(Json::Parse(one.written)).Faults(level), ElementsAre(one.fault));
  EXPECT_THROW(Binds(Json::Parse(R"({"Cencus": {}})")), std::runtime_error);

  const auto faults = [&](const std::string& keys) {
    return Vocabulary(Json::Parse(R"({"From": 601, "To": 650, )" + keys + "}")).Faults(level);
  };
  EXPECT_THAT(faults(R"("Map": [1, 20])"), ElementsAre("Map: code 21 is not for levels 601 to 650"));
  EXPECT_THAT(faults(R"("Partial": true, "Map": {"20": {"First": 601}})"), IsEmpty());
  EXPECT_THAT(faults(R"("Partial": true, "Map": {"20": {"Within": [602]}, "22": {"Within": [601]}})"),
              ElementsAre("Map: code 20 is only for the levels 602"));
  EXPECT_THAT(
      faults(R"("Partial": true, "Map": {"20": {"First": 602}, "22": {"In": [601]}})"),
      ElementsAre("Map: code 20 shall come first in level 602", "Map: code 22 shall be in the levels 601"));
}
