#pragma once

#include <fmt/core.h>

#include <functional>
#include <string>

namespace engine {

enum class LogLevel { Debug, Info, Warning, Error };

struct LogLine {
  LogLevel level;
  std::string text;
};

// Everything the program has to say to those who maintain it. A level that is switched off costs nothing.
class Log {
 public:
  template <class... Args>
  static void Debug(fmt::format_string<Args...> format, Args&&... args) {
    if (Shows(LogLevel::Debug)) Write(LogLevel::Debug, fmt::format(format, std::forward<Args>(args)...));
  }
  template <class... Args>
  static void Info(fmt::format_string<Args...> format, Args&&... args) {
    if (Shows(LogLevel::Info)) Write(LogLevel::Info, fmt::format(format, std::forward<Args>(args)...));
  }
  template <class... Args>
  static void Warning(fmt::format_string<Args...> format, Args&&... args) {
    if (Shows(LogLevel::Warning)) Write(LogLevel::Warning, fmt::format(format, std::forward<Args>(args)...));
  }
  template <class... Args>
  static void Error(fmt::format_string<Args...> format, Args&&... args) {
    if (Shows(LogLevel::Error)) Write(LogLevel::Error, fmt::format(format, std::forward<Args>(args)...));
  }

  static bool Shows(LogLevel level);
  static void ShowFrom(LogLevel level);
  static void Write(LogLevel level, std::string text);

  // Who listens gets every line instead of the terminal: tests and the developer's log window.
  using Listener = std::function<void(const LogLine&)>;
  static void Listen(Listener listener);
};

}  // namespace engine
