#include <gtest/gtest.h>

#include "state/save/RewardString.h"
#include "support/Log.h"

TEST(RewardString, ReadsWhatCanBeGiven) {
  const struct {
    const char* text;
    const char* read;
    std::size_t lines;
  } cases[] = {
      {"9#100:0#1", "9#100:0#1", 0},
      {"", "", 0},
      {"1201#2", "1201#2", 0},  // pictures of a season have numbers of their own
      {"9#100:0:1#x:-1#3:2#0:3#99999999999:4#1", "9#100:4#1", 5},
      {"99999999#9:9:9:9#x", "99999999#9", 3},
  };
  for (const auto& it : cases) {
    EXPECT_EQ(RewardString::Write(RewardString::Read(it.text)), it.read);
    EXPECT_EQ(support::TakeErrors().size(), it.lines) << it.text;
  }
}
