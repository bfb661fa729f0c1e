#include "support/Log.h"

#include <utility>

#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/scene/Missing.h"
#include "engine/scene/Templates.h"

namespace support {
namespace {

std::vector<std::string> lines;
std::vector<std::string> errors;

// Tests of the board's rules put pieces together by hand, without their looks.
bool PlaysAsAPlayer(const testing::TestInfo& test) {
  const std::string_view file = test.file();
  for (const char* room : {"/events/", "/hud/", "/map/", "/services/", "/shop/", "/state/", "/tutorial/"}) {
    if (file.find(std::string("tests") + room) != file.npos) return true;
  }
  return false;
}

// Small worlds do without much on purpose. One with all rooms has no excuse.
void FailOnMissing(const engine::Missing& missing) {
  const engine::Templates& templates = engine::templates();
  if (templates.FindScene("LevelMap 1") && templates.Has("UI/Pause/pause"))
    ADD_FAILURE() << "the game does without: " << missing.Describe();
}

}  // namespace

std::vector<std::string>& LogLines() { return lines; }

std::vector<std::string> TakeErrors() { return std::exchange(errors, {}); }

void LogWatch::OnTestStart(const testing::TestInfo& test) {
  lines.clear();
  errors.clear();
  engine::Missing::Listen(PlaysAsAPlayer(test) ? FailOnMissing : nullptr);
  engine::Log::Listen([](const engine::LogLine& line) {
    lines.push_back(line.text);
    if (line.level >= engine::LogLevel::Warning) errors.push_back(line.text);
  });
}

void LogWatch::OnTestEnd(const testing::TestInfo&) {
  for (const std::string& error : TakeErrors()) ADD_FAILURE() << "unexpected in the log: " << error;
}

}  // namespace support
