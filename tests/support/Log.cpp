#include "support/Log.h"

#include <utility>

#include "engine/base/Log.h"

namespace support {
namespace {

std::vector<std::string> lines;
std::vector<std::string> errors;

}  // namespace

std::vector<std::string>& LogLines() { return lines; }

std::vector<std::string> TakeErrors() { return std::exchange(errors, {}); }

void LogWatch::OnTestStart(const testing::TestInfo&) {
  lines.clear();
  errors.clear();
  engine::Log::Listen([](const engine::LogLine& line) {
    lines.push_back(line.text);
    if (line.level >= engine::LogLevel::Warning) errors.push_back(line.text);
  });
}

void LogWatch::OnTestEnd(const testing::TestInfo&) {
  for (const std::string& error : TakeErrors()) ADD_FAILURE() << "unexpected in the log: " << error;
}

}  // namespace support
