#include <gtest/gtest.h>

#include "support/Log.h"

int main(int argc, char** argv) {
  testing::InitGoogleTest(&argc, argv);
  testing::UnitTest::GetInstance()->listeners().Append(new support::LogWatch);
  return RUN_ALL_TESTS();
}
