#pragma once

#include <string>
#include <vector>

#include "engine/Log.h"

// Collects what is logged while it lives.
class LogLines {
 public:
  LogLines() {
    engine::Log::Listen([this](const engine::LogLine& line) { texts.push_back(line.text); });
  }
  ~LogLines() { engine::Log::Listen({}); }
  LogLines(const LogLines&) = delete;
  LogLines& operator=(const LogLines&) = delete;

  std::vector<std::string> texts;
};
