#include <gtest/gtest.h>

#include "engine/base/Text.h"

namespace engine {

TEST(Text, PlacesAreFilledAndPadded) {
  EXPECT_EQ(Format("{0}/{1} {0}", 7, "x"), "7/x 7");
  EXPECT_EQ(Format("{0:00}:{1:D04}:{2:d2}", 5, -42, 123), "05:-0042:123");
  EXPECT_EQ(Format("{0} {1}", 0.1f, 2.5), "0.1 2.5");
  EXPECT_EQ(Format("{0} {1} {x} {", 1), "1 {1} {x} {");
}

TEST(Text, NumbersAreReadAsPeopleWriteThem) {
  struct Row {
    const char* text;
    int whole;
    double real;
  };
  for (const Row& row : {Row{"12", 12, 12},
                         {" 12 ", 12, 12},
                         {"1e3", 1000, 1000},
                         {"+3", 3, 3},
                         {"-7", -7, -7},
                         {"12.5", -1, 12.5},
                         {"99999999999", -1, 99999999999.0},
                         {"abc", -1, -1},
                         {"12 x", -1, -1},
                         {"", -1, -1},
                         {"nan", -1, -1},
                         {"+-3", -1, -1}}) {
    EXPECT_EQ(ToInt(row.text, -1), row.whole) << row.text;
    EXPECT_EQ(ToDouble(row.text, -1), row.real) << row.text;
  }
}

TEST(Text, BrokenUtf8IsRepaired) {
  std::string good = "Größe 宝石 💎";
  EXPECT_FALSE(RepairUtf8(good));
  EXPECT_EQ(good, "Größe 宝石 💎");
  std::string broken =
      "a\xFF"
      "b\xE2\x82"
      "c\xC0\xAF";
  EXPECT_TRUE(RepairUtf8(broken));
  EXPECT_EQ(broken, "a\uFFFDb\uFFFD\uFFFDc\uFFFD\uFFFD");
}

}  // namespace engine
