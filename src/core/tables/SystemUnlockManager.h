#pragma once

#include <map>
#include <string>
#include <string_view>

#include "core/tables/SystemUnlockConfig.h"
#include "engine/Engine.h"

// Answers whether a feature of the map is there yet. It stands in the map's scene.
class SystemUnlockManager : public Component {
 public:
  static inline Current<SystemUnlockManager> Instance;

  SystemUnlockConfig config;
  std::map<std::string, SystemUnlockConfig::SystemUnlockRule, std::less<>> systemRules;  // by key

  void Initialize();
  bool IsSystemUnlocked(std::string_view systemKey, float currentValue) const;
  bool IsSystemUnlockedByLevel(std::string_view systemKey, int currentLevel) const;

 protected:
  void Created() override;

 private:
  const SystemUnlockConfig::SystemUnlockRule* Find(std::string_view systemKey) const;

 public:
  // --- Neither the game nor a tool calls these ---
  float GetUnlockValue(std::string_view systemKey) const;  // -1: there is no rule
};
