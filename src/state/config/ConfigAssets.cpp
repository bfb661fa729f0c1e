#include "state/config/ConfigAssets.h"

#include <algorithm>

std::string TargetResources::GetTargetSprite(std::string_view targetName) const {
  const auto lower = [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c - 'A' + 'a') : c; };
  const auto found = std::ranges::find_if(targetMappings, [&](const TargetMapping& mapping) {
    return std::ranges::equal(mapping.name, targetName, {}, lower, lower);
  });
  if (found != targetMappings.end()) return found->sprite;
  return targetMappings.empty() ? std::string() : targetMappings.front().sprite;
}
