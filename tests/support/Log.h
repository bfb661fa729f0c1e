#pragma once

#include <gtest/gtest.h>

#include <string>
#include <vector>

namespace support {

// The log lines of the test that is running. An error or warning that the test did not ask for fails it.
std::vector<std::string>& LogLines();

// Takes the warnings and errors so far: the test has asked for them.
std::vector<std::string> TakeErrors();

class LogWatch : public testing::EmptyTestEventListener {
 public:
  void OnTestStart(const testing::TestInfo&) override;
  void OnTestEnd(const testing::TestInfo&) override;
};

}  // namespace support
