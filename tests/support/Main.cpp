#include <gtest/gtest.h>
#include <signal.h>

#include <cstdio>
#include <cstdlib>

#include "support/Log.h"

namespace {

struct sigaction formerly[NSIG];

// The brief output names only tests that end. Whoever listened before, such as a sanitizer, hears it next.
void NameTheTest(int signal) {
  const testing::TestInfo* test = testing::UnitTest::GetInstance()->current_test_info();
  if (test) std::fprintf(stderr, "[ CRASHED  ] %s.%s\n", test->test_suite_name(), test->name());
  sigaction(signal, &formerly[signal], nullptr);
}

}  // namespace

int main(int argc, char** argv) {
  // The texts that tests expect are English, whatever the developer's desktop speaks.
  for (const char* name : {"LANGUAGE", "LC_ALL", "LC_MESSAGES", "LANG"}) unsetenv(name);
  setenv("no_proxy", "*", 1);  // their servers stand on this machine
  testing::InitGoogleTest(&argc, argv);
  testing::UnitTest::GetInstance()->listeners().Append(new support::LogWatch);
  struct sigaction action{};
  action.sa_handler = NameTheTest;
  for (const int signal : {SIGSEGV, SIGBUS, SIGFPE, SIGILL, SIGABRT})
    sigaction(signal, &action, &formerly[signal]);
  return RUN_ALL_TESTS();
}
