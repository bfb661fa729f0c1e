#pragma once

#include <string>
#include <vector>

// From when on a feature is there, as designers decided it.
struct SystemUnlockConfig {
  enum class ConditionType { Level, Time, Progress, CustomValue };  // what kind of number is asked for
  enum class CompareMode { GreaterOrEqual, Equal, LessOrEqual };

  struct SystemUnlockRule {
    std::string comment;
    std::string systemKey;
    ConditionType conditionType = ConditionType::Level;
    CompareMode compareMode = CompareMode::GreaterOrEqual;
    float unlockValue = 0;
  };

  std::vector<SystemUnlockRule> rules;
};
