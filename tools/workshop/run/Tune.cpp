#include "workshop/run/Tune.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numeric>

#include "app/Rooms.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "play/Pilot.h"
#include "workshop/draw/Outlook.h"
#include "workshop/run/Contest.h"

namespace workshop {
namespace {

constexpr std::uint64_t kFirstSeed = 1'000'000;  // far from those on which levels are measured

// A try that got stuck or logged an error.
struct Mishap {
  LevelData board;
  std::uint64_t seed;
};

Pilot::Result Play(const LevelData& board, std::uint64_t seed) {
  bool erred = false;
  engine::Log::Listen(
      [&erred](const engine::LogLine& line) { erred |= line.level == engine::LogLevel::Error; });
  engine::World world({.seed = seed, .templates = AddRooms});
  LevelFactory::Add(
      {.first = board.LevelNumber, .last = board.LevelNumber, .GetLevel = [&](int) { return board; }});
  const Pilot::Result result = Pilot(world).PlayToDecision(board.LevelNumber);
  if (erred || result.end == Pilot::End::Stuck || result.end == Pilot::End::Error) throw Mishap{board, seed};
  return result;
}

// It says more than won or lost.
float MarginOf(const Pilot::Result& result, const LevelData& board) {
  if (result.end == Pilot::End::Won) return result.moves;
  int asked = 1;
  for (const Goal& goal : GoalsOf(board)) asked += goal.count;
  return -2 - 28 * std::sqrt(std::clamp(static_cast<float>(result.objectives) / asked, 0.0f, 1.0f));
}

void AddTry(const LevelData& board, Trial& trial, const Effort& effort) {
  const Pilot::Result result = Play(board, kFirstSeed * effort.seed + trial.tries++);
  trial.won += result.end == Pilot::End::Won;
  trial.deadEnds += result.end == Pilot::End::Lost && result.moves > 0;
  trial.margins += MarginOf(result, board);
  trial.reshuffles += result.reshuffles;
  trial.gaps += result.gaps;
  trial.dark += result.dark;
  trial.early += result.early > 0;
  const auto made = static_cast<float>(std::max(board.MaxMoves - result.moves, 1));
  trial.idle += static_cast<float>(result.idle) / made;
  trial.asleep += static_cast<float>(result.asleep) / made;
  trial.vain += static_cast<float>(result.vain) / made;
  trial.lingering += static_cast<float>(result.lingering) / made;
  trial.narrow += static_cast<float>(result.narrow) / made;
}

// For a level that no board makes fair: with so many moves about four tries in ten would be won.
std::string MovesNeeded(LevelData board, const Effort& effort) {
  constexpr int kPlenty = 100, kTries = 12, kWon = 5;
  board.MaxMoves = kPlenty;
  std::vector<int> used;
  for (int i = 0; i < kTries; ++i) {
    const Pilot::Result result = Play(board, kFirstSeed * effort.seed + i);
    used.push_back(result.end == Pilot::End::Won ? kPlenty - result.moves : kPlenty);
  }
  std::ranges::sort(used);
  const int needed = used[kWon - 1];
  return needed < kPlenty ? fmt::format("; it needs {} moves", needed) : "; more moves don't help";
}

std::string Report(const Trial& best, const std::vector<Trial>& all, Band band) {
  const char* verdict = best.IsDreary()            ? "dreary"
                        : best.Rate() < band.least ? "hard"
                        : best.Rate() > band.most  ? "easy"
                                                   : "in";
  std::string report = fmt::format("{:5} {:3.0f} %  won", verdict, 100 * best.Rate());
  for (const Trial& trial : all)
    report +=
        fmt::format(" {}{}/{}({:+.0f})", &trial == &best ? "*" : "", trial.won, trial.tries, trial.Margin());
  if (best.IsDreary())
    report += fmt::format(
        "; dealt anew {:.1f} times a game, {} without a move in the end, {:.0f} % empty, {:.0f} % idle, "
        "{:.0f} % asleep, {:.0f} % in vain, {:.0f} % for the last ones, {:.0f} % without a choice, "
        "{:.1f} cells dark, {:.0f} % reach a goal at once",
        best.Reshuffles(), best.deadEnds, 100 * best.Gaps(), 100 * best.Idle(), 100 * best.Asleep(),
        100 * best.Vain(), 100 * best.Lingering(), 100 * best.Narrow(), best.Dark(), 100 * best.Early());
  return report;
}

// Each board that was played moves the aim; less far, each time that it has overshot.
class Steering {
 public:
  explicit Steering(float ease) : aim{.ease = ease} {}

  void Correct(float outlook, float lacking) {
    if (lacking * _lacked < 0) _gain *= 0.65f;
    _lacked = lacking;
    aim.outlook = std::midpoint(aim.outlook.value_or(outlook), outlook) + _gain * lacking;
    aim.ease = std::clamp(aim.ease + _gain * lacking / 45, 0.0f, kEasiest);
  }

  Aim aim;

 private:
  float _gain = 0.55f, _lacked = 0;
};

Tuned Search(const Brief& brief, const Taste& taste, const std::optional<LevelData>& present,
             const Effort& effort) {
  const Band band = BandOf(brief.level);
  std::vector<LevelData> boards;
  Contest contest(band, effort.tries, [&](int board, Trial& trial) { AddTry(boards[board], trial, effort); });
  Steering steering(effort.ease);
  bool isFound = false;
  for (int candidate = present ? 0 : 1; candidate <= effort.candidates && !isFound; ++candidate) {
    const std::optional<LevelData> board =
        candidate == 0 ? present : Draw(brief, taste, steering.aim, effort.seed * 1000 + candidate).board;
    if (!board) continue;
    boards.push_back(*board);
    isFound = contest.Enter(1 - static_cast<float>(candidate) / effort.candidates);
    steering.Correct(Outlook(*board, Survey(*board, brief.site), brief),
                     MarginFor(band) - contest.Trials().back().Margin());
  }
  if (boards.empty()) return {.board = {}, .report = "no board could be drawn"};

  const int best = isFound ? std::ssize(boards) - 1 : contest.Decide();
  const Trial& trial = contest.Trials()[best];
  Tuned tuned{.board = {}, .report = Report(trial, contest.Trials(), band)};
  if (best > 0 || !present) tuned.board = boards[best];
  if (trial.Rate() < kLeastRate) tuned.report += MovesNeeded(boards[best], effort);
  return tuned;
}

}  // namespace

Tuned Tune(const Brief& brief, const Taste& taste, const std::optional<LevelData>& present,
           const Effort& effort) {
  try {
    return Search(brief, taste, present, effort);
  } catch (const Mishap& mishap) {
    return {.board = mishap.board,
            .report = fmt::format("wrong with {} moves: autoplay --from {} --seed {} --trouble",
                                  mishap.board.MaxMoves, brief.level.LevelNumber, mishap.seed)};
  }
}

}  // namespace workshop
