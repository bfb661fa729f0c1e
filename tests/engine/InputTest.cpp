#include <gtest/gtest.h>

#include <string>

#include "engine/device/Input.h"

namespace {

// One letter for each touch that the frame sees.
std::string Frame(engine::Input& input) {
  input.Capture();
  std::string seen;
  for (const engine::Touch& touch : input.Touches()) seen += "BMREC"[static_cast<int>(touch.phase)];
  return seen;
}

TEST(Input, AFastHandIsSpreadOverFrames) {
  engine::Input input;
  input.Press({100, 100});
  input.Move({130, 100});
  input.Move({160, 100});
  input.Release();
  input.Press({10, 10});
  EXPECT_EQ(Frame(input), "B");
  EXPECT_EQ(Frame(input), "M");
  EXPECT_EQ(input.Touches()[0].moved, (engine::Vec2{60, 0}));
  EXPECT_EQ(input.Touches()[0].start, (engine::Vec2{100, 100}));
  EXPECT_EQ(Frame(input), "E");
  EXPECT_TRUE(input.GetMouse().released);
  EXPECT_EQ(Frame(input), "B");
  EXPECT_EQ(Frame(input), "R");
  input.Cancel();
  EXPECT_EQ(Frame(input), "C");
  EXPECT_EQ(Frame(input), "");
}

TEST(Input, FingersAreToldApartAndForgottenTogether) {
  engine::Input input;
  input.Press({1, 1}, 1);
  input.Press({2, 2}, 2);
  EXPECT_EQ(Frame(input), "BB");
  EXPECT_FALSE(input.GetMouse().down);
  input.Release(1);
  input.Press({3, 3}, 3);
  EXPECT_EQ(Frame(input), "ER") << "who heeds one finger alone would miss the new one";
  EXPECT_EQ(Frame(input), "RB");
  input.ForgetHand();
  input.Move({5, 5}, 2);
  input.Release(2);
  EXPECT_EQ(Frame(input), "");
  input.PressBack();
  input.PressBack();
  for (const bool pressed : {true, true, false}) {
    input.Capture();
    EXPECT_EQ(input.BackPressed(), pressed);
  }
}

}  // namespace
