#include <gtest/gtest.h>

#include "engine/base/Math.h"

namespace engine {

TEST(Math, ARectangleHoldsItsLowerAndLeftEdgeOnly) {
  const Rect cell{1, 1, 1, 1};
  EXPECT_TRUE(cell.Contains({1, 1}));
  EXPECT_FALSE(cell.Contains({2, 1}));
  EXPECT_FALSE(cell.Contains({1, 2}));
}

}  // namespace engine
