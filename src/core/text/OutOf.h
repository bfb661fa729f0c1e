#pragma once

#include <string>

// "3/7". What has grown past its goal stands alone.
inline std::string OutOf(int count, int goal) {
  return std::to_string(count) + (count > goal ? "" : "/" + std::to_string(goal));
}
