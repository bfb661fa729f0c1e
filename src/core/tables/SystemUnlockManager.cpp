#include "core/tables/SystemUnlockManager.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "engine/base/Log.h"

using engine::Log;

void SystemUnlockManager::Created() {
  if (Instance) return Object().Destroy();
  Instance = this;
  Initialize();
}

void SystemUnlockManager::Initialize() {
  systemRules.clear();
  for (const SystemUnlockConfig::SystemUnlockRule& rule : config.rules) {
    if (!systemRules.emplace(rule.systemKey, rule).second) Log::Error("重复的系统Key: {}", rule.systemKey);
  }
}

const SystemUnlockConfig::SystemUnlockRule* SystemUnlockManager::Find(std::string_view systemKey) const {
  const auto found = systemRules.find(systemKey);
  if (found != systemRules.end()) return &found->second;
  Log::Warning("未找到系统Key: {}", systemKey);
  return nullptr;
}

bool SystemUnlockManager::IsSystemUnlocked(std::string_view systemKey, float currentValue) const {
  const SystemUnlockConfig::SystemUnlockRule* rule = Find(systemKey);
  if (!rule) return false;
  const float threshold = rule->unlockValue;
  switch (rule->compareMode) {
    case SystemUnlockConfig::CompareMode::GreaterOrEqual:
      return currentValue >= threshold;
    case SystemUnlockConfig::CompareMode::LessOrEqual:
      return currentValue <= threshold;
    case SystemUnlockConfig::CompareMode::Equal: {
      const float larger = std::max(std::abs(currentValue), std::abs(threshold));
      return std::abs(threshold - currentValue) <
             std::max(1e-6f * larger, 8 * std::numeric_limits<float>::min());
    }
  }
  Log::Error("未知的比较模式: {}", static_cast<int>(rule->compareMode));
  return false;
}

bool SystemUnlockManager::IsSystemUnlockedByLevel(std::string_view systemKey, int currentLevel) const {
  return IsSystemUnlocked(systemKey, static_cast<float>(currentLevel));
}

// --- Neither the game nor a tool calls these ---

float SystemUnlockManager::GetUnlockValue(std::string_view systemKey) const {
  const SystemUnlockConfig::SystemUnlockRule* rule = Find(systemKey);
  return rule ? rule->unlockValue : -1;
}
