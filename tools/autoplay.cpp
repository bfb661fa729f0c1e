// Lets the pilot play levels without a window, on all cores: a line for each try, or for each level. The same
// arguments print the same lines.

#include <fmt/format.h>
#include <fmt/ranges.h>

#include <algorithm>
#include <charconv>
#include <cstdint>
#include <cstdio>
#include <string>
#include <string_view>
#include <thread>
#include <vector>

#include "InParallel.h"
#include "app/Rooms.h"
#include "board/LevelData.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Assets.h"
#include "engine/outside/Cloud.h"
#include "levels/Catalogue.h"
#include "play/Pilot.h"
#include "state/config/Configure.h"

namespace {

constexpr const char* kHelp =
    R"(Plays levels and tells how each try has ended. Levels without a board are left out.

  --from N       the first level (1)
  --to N         the last one (the first)
  --tries N      how often each is played (1)
  --until-won N  a level without a win gets more tries, up to N in all, and fails without one
  --seed N       of the first try; each further one has the next (1)
  --losses N     as a player plays who has lost the level N times (0): the board may help
  --jobs N       levels at a time (all cores)
  --summary      a line for each level; of the tries only those that went wrong
  --built-in     watch the game's own automatic play instead
  --trouble      tell more about what went wrong

The result is 0 unless a level got stuck or an error was logged.
)";

struct Options {
  int from = 1, to = 0, tries = 1, untilWon = 0, losses = 0;
  int jobs = static_cast<int>(std::thread::hardware_concurrency());
  std::uint64_t seed = 1;
  bool summary = false, builtIn = false, trouble = false;
};

template <class Number>
bool Read(std::string_view text, Number& number) {
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  return error == std::errc() && end == text.data() + text.size();
}

bool Read(const std::vector<std::string_view>& arguments, Options& options) {
  for (std::size_t i = 0; i < arguments.size(); ++i) {
    const std::string_view name = arguments[i];
    const auto flag = [&](std::string_view wanted, bool& value) { return name == wanted && (value = true); };
    const auto number = [&](std::string_view wanted, auto& value) {
      return name == wanted && ++i < arguments.size() && Read(arguments[i], value);
    };
    if (!flag("--summary", options.summary) && !flag("--built-in", options.builtIn) &&
        !flag("--trouble", options.trouble) && !number("--from", options.from) &&
        !number("--to", options.to) && !number("--tries", options.tries) &&
        !number("--until-won", options.untilWon) && !number("--losses", options.losses) &&
        !number("--seed", options.seed) && !number("--jobs", options.jobs))
      return false;
  }
  if (options.to == 0) options.to = options.from;
  return options.tries > 0 && options.jobs > 0 && options.to >= options.from;
}

// What the game knows of a player who has lost a level, and what it makes of that.
void RememberLosses(int level, int losses) {
  constexpr const char* kRule = "s5_level_protection";
  const engine::Json remote = engine::Json::Parse(engine::assets().Text("remote").value_or(""));
  engine::services().cloud->SetDefaults(engine::Json::Object({{kRule, remote[kRule]}}));
  Configure& settings = *Configure::instance();
  settings.GetCloudRemoteConfig();
  settings.OneLevelFailId = level;
  settings.OneLevelFailCur = losses;
}

// In a world and a data folder of its own: a level that is won opens the next one.
Pilot::Result Try(const LevelData& record, std::uint64_t seed, const Options& options) {
  const int level = record.LevelNumber;
  std::string errors;
  engine::Log::Listen([&errors](const engine::LogLine& line) {
    if (line.level == engine::LogLevel::Error) errors += fmt::format("  {}\n", line.text);
  });
  engine::World world({.seed = seed, .templates = AddRooms});
  LevelFactory::Add({.first = level, .last = level, .GetLevel = [&](int) { return record; }});
  if (options.losses > 0) RememberLosses(level, options.losses);
  Pilot pilot(world);
  Pilot::Result result = options.builtIn ? pilot.Watch(level) : pilot.Play(level);
  if (!errors.empty() && result.end != Pilot::End::Stuck) result.end = Pilot::End::Error;
  const bool tells = !result.trouble.empty() && (options.trouble || result.end == Pilot::End::Error);
  result.trouble = errors + (tells ? fmt::format("  {}\n", result.trouble) : "");
  return result;
}

std::string LineOf(int level, std::uint64_t seed, const Pilot::Result& result) {
  constexpr const char* kEnds[] = {"won", "lost", "stuck", "error"};
  return fmt::format(
      "level {:4}  seed {:4}  {:5}  moves {:2}  score {:6}  left {:3}  reshuffles {}  empty {:2.0f} %  dark "
      "{:2}  "
      "idle {:2}  asleep {:2}  vain {:2}  lingering {:2}  narrow {:2}  early {}  frames {}\n{}",
      level, seed, kEnds[static_cast<int>(result.end)], result.moves, result.score, result.objectives,
      result.reshuffles, 100 * result.gaps, result.dark, result.idle, result.asleep, result.vain,
      result.lingering, result.narrow, result.early, result.frames, result.trouble);
}

// Once for all its tries. None: it has no board. Throws what is wrong with its entry.
std::optional<LevelData> ReadLevel(int level) {
  const engine::World world({.templates = AddRooms});
  LevelData record = Catalogue::instance().Mended(level);
  if (!LevelFactory::HasLayout(level)) return std::nullopt;
  return record;
}

// The first letter of a level's lines says whether all was well.
constexpr char kFine = '+', kFailed = '-';

std::string PlayLevel(int level, const Options& options) {
  std::optional<LevelData> record;
  try {
    record = ReadLevel(level);
  } catch (const std::exception& error) {
    return kFailed + fmt::format("{}\n", error.what());
  }
  if (!record) return {kFine};
  std::string lines;
  int tries = 0, won = 0, wrong = 0, spare = 0, left = 0;
  for (; tries < options.tries || (won == 0 && wrong == 0 && tries < options.untilWon); ++tries) {
    const std::uint64_t seed = options.seed + tries;
    const Pilot::Result result = Try(*record, seed, options);
    const bool isWon = result.end == Pilot::End::Won, isFine = isWon || result.end == Pilot::End::Lost;
    won += isWon;
    wrong += !isFine;
    (isWon ? spare : left) += isWon ? result.moves : result.objectives;
    if (!options.summary || !isFine) lines += LineOf(level, seed, result);
  }
  if (options.summary) {
    lines += fmt::format(
        "level {:4}  won {:3} of {:3}  {:3} %  moves to spare {:2}  left when lost {:3}  wrong {}\n", level,
        won, tries, 100 * won / tries, spare / std::max(won, 1), left / std::max(tries - won, 1), wrong);
  }
  return (wrong > 0 || (options.untilWon > 0 && won == 0) ? kFailed : kFine) + lines;
}

}  // namespace

int main(int count, char** arguments) {
  Options options;
  if (!Read({arguments + 1, arguments + count}, options)) {
    std::fputs(kHelp, stderr);
    return 2;
  }
  const int levels = options.to - options.from + 1;
  const bool showsProgress = isatty(STDERR_FILENO) && !isatty(STDOUT_FILENO);
  std::vector<int> failed;
  InParallel::Run(
      levels, options.jobs, [&](int index) { return PlayLevel(options.from + index, options); },
      [&](int index, std::optional<std::string> lines) {
        const int level = options.from + index;
        fmt::print("{}", lines ? lines->substr(1) : fmt::format("level {:4}  crashed\n", level));
        if (!lines || lines->front() == kFailed) failed.push_back(level);
        if (showsProgress)
          fmt::print(stderr, "\r{} of {} levels{}", index + 1, levels, index + 1 == levels ? "\n" : "");
      });
  if (!failed.empty()) fmt::print("failed: {}\n", fmt::join(failed, " "));
  return failed.empty() ? 0 : 1;
}
