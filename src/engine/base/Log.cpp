#include "engine/base/Log.h"

#include <cstdio>

namespace engine {
namespace {

LogLevel lowest = LogLevel::Info;
Log::Listener listening;

}  // namespace

bool Log::Shows(LogLevel level) { return level >= lowest; }

void Log::ShowFrom(LogLevel level) { lowest = level; }

void Log::Write(LogLevel level, std::string text) {
  if (listening) return listening({level, std::move(text)});
  static constexpr const char* kNames[] = {"debug", "info", "warning", "error"};
  std::fprintf(stderr, "%s: %s\n", kNames[static_cast<int>(level)], text.c_str());
}

void Log::Listen(Listener listener) { listening = std::move(listener); }

}  // namespace engine
