// Plays levels by their hints, without a window: a line for each try. The same arguments print the same
// lines.

#include <fmt/core.h>

#include <charconv>
#include <cstdint>
#include <cstdio>
#include <string>
#include <string_view>
#include <vector>

#include "app/Rooms.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "play/Pilot.h"

namespace {

constexpr const char* kHelp = R"(Plays levels by their hints and tells how each try has ended.

  --from N      the first level (1)
  --to N        the last one (the first)
  --tries N     how often each is played (1)
  --seed N      of the first try; each further one has the next (1)
  --built-in    watch the game's own automatic play instead
  --trouble     tell more about what went wrong

The result is 0 unless a level got stuck or an error was logged.
)";

struct Options {
  int from = 1, to = 0, tries = 1;
  std::uint64_t seed = 1;
  bool builtIn = false, trouble = false;
};

template <class Number>
bool Read(std::string_view text, Number& number) {
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size();
}

bool Read(const std::vector<std::string_view>& arguments, Options& options) {
  for (std::size_t i = 0; i < arguments.size(); ++i) {
    const std::string_view name = arguments[i];
    const std::string_view value = i + 1 < arguments.size() ? arguments[i + 1] : "";
    if (name == "--built-in") {
      options.builtIn = true;
    } else if (name == "--trouble") {
      options.trouble = true;
    } else if ((name == "--from" && Read(value, options.from)) ||
               (name == "--to" && Read(value, options.to)) ||
               (name == "--tries" && Read(value, options.tries)) ||
               (name == "--seed" && Read(value, options.seed))) {
      ++i;
    } else {
      return false;
    }
  }
  if (options.to == 0) options.to = options.from;
  return true;
}

// In a world and a data folder of its own: a level that is won opens the next one.
bool Try(int level, std::uint64_t seed, const Options& options) {
  std::vector<std::string> errors;
  engine::Log::Listen([&errors](const engine::LogLine& line) {
    if (line.level == engine::LogLevel::Error) errors.push_back(line.text);
  });
  engine::World world({.seed = seed, .templates = AddRooms});
  Pilot pilot(world);
  Pilot::Result result = options.builtIn ? pilot.Watch(level) : pilot.Play(level);
  if (!errors.empty() && result.end != Pilot::End::Stuck) result.end = Pilot::End::Error;

  constexpr const char* kEnds[] = {"won", "lost", "stuck", "error"};
  fmt::print("level {:4}  seed {:4}  {:5}  moves {:2}  score {:6}  left {:3}  reshuffles {}  frames {}\n",
             level, seed, kEnds[static_cast<int>(result.end)], result.moves, result.score, result.objectives,
             result.reshuffles, result.frames);
  const bool isFine = result.end == Pilot::End::Won || result.end == Pilot::End::Lost;
  if (!isFine) {
    for (const std::string& error : errors) fmt::print("  {}\n", error);
    if (options.trouble || result.end == Pilot::End::Error) fmt::print("  {}\n", result.trouble);
  }
  std::fflush(stdout);
  return isFine;
}

}  // namespace

int main(int count, char** arguments) {
  Options options;
  if (!Read({arguments + 1, arguments + count}, options)) {
    std::fputs(kHelp, stderr);
    return 2;
  }
  bool isFine = true;
  for (int level = options.from; level <= options.to; ++level) {
    for (int i = 0; i < options.tries; ++i) isFine &= Try(level, options.seed + i, options);
  }
  return isFine ? 0 : 1;
}
