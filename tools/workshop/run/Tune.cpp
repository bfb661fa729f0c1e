#include "workshop/run/Tune.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "app/Rooms.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "play/Pilot.h"
#include "workshop/draw/Outlook.h"

namespace workshop {
namespace {

constexpr std::uint64_t kFirstSeed = 1'000'000;  // far from those on which levels are measured
constexpr int kBatch = 4;
constexpr float kLeastRate = 0.15f;

struct Trial {
  int tries = 0, won = 0, wrong = 0;
  float margins = 0;

  float Rate() const { return static_cast<float>(won) / tries; }
  float Margin() const { return margins / tries; }
};

Pilot::Result Play(const LevelData& board, std::uint64_t seed) {
  bool erred = false;
  engine::Log::Listen(
      [&erred](const engine::LogLine& line) { erred |= line.level == engine::LogLevel::Error; });
  engine::World world({.seed = seed, .templates = AddRooms});
  LevelFactory::Add(
      {.first = board.LevelNumber, .last = board.LevelNumber, .GetLevel = [&](int) { return board; }});
  Pilot::Result result = Pilot(world).PlayToDecision(board.LevelNumber);
  if (erred) result.end = Pilot::End::Error;
  return result;
}

// The moves to spare; below 0 a guess at how many were lacking. It says more than won or lost.
float MarginOf(const Pilot::Result& result, const LevelData& board) {
  if (result.end == Pilot::End::Won) return result.moves;
  int asked = 1;
  for (const Goal& goal : GoalsOf(board)) asked += goal.count;
  return -2 - 28 * std::sqrt(std::min(1.0f, static_cast<float>(result.objectives) / asked));
}

// The margin of boards that are won as often as the middle of the band.
float MarginFor(Band band) { return band.most < 1 ? 20 * ((band.least + band.most) / 2 - 0.55f) : 11; }

// How far a rate lies outside the band; below 0 inside.
float Outside(float rate, Band band) {
  return std::max(band.least - rate, band.most < 1 ? rate - band.most : -1);
}

// Stops as soon as more tries would hardly change the verdict.
Trial Try(const LevelData& board, Band band, const Effort& effort) {
  Trial trial;
  while (trial.tries < effort.tries && trial.wrong == 0) {
    const Pilot::Result result = Play(board, kFirstSeed * effort.seed + trial.tries++);
    trial.won += result.end == Pilot::End::Won;
    trial.wrong += result.end != Pilot::End::Won && result.end != Pilot::End::Lost;
    trial.margins += MarginOf(result, board);

    const float root = std::sqrt(static_cast<float>(trial.tries));
    const bool isOneSided = trial.won == 0 || (trial.won == trial.tries && band.most < 1);
    if (isOneSided && trial.tries >= 2 && std::abs(trial.Margin() - MarginFor(band)) > 24 / root) break;
    if (trial.tries % kBatch != 0 || trial.tries < 2 * kBatch) continue;
    const float outside = Outside(trial.Rate(), band);
    if (outside > 0.25f / root || (outside < -0.55f / root && 2 * trial.tries >= effort.tries)) break;
  }
  return trial;
}

// Too hard is worse than too easy, and of boards that are never won the one that comes closest is best.
float Miss(const Trial& trial, Band band) {
  if (trial.wrong > 0) return 10;
  const float outside = Outside(trial.Rate(), band);
  if (trial.Rate() >= band.least) return outside + (trial.won == trial.tries ? trial.Margin() / 300 : 0);
  const float mayBeWorse = trial.won > 0 ? 0.6f / trial.tries : 0.15f;
  return 2 * outside + mayBeWorse + (trial.Rate() < kLeastRate ? 0.5f - trial.Margin() / 30 : 0);
}

// For a level that no board makes fair: with so many moves about four tries in ten would be won.
std::string MovesNeeded(LevelData board, const Effort& effort) {
  constexpr int kPlenty = 150, kTries = 7;
  board.MaxMoves = kPlenty;
  std::vector<int> used;
  for (int i = 0; i < kTries; ++i) {
    const Pilot::Result result = Play(board, kFirstSeed * effort.seed + i);
    used.push_back(result.end == Pilot::End::Won ? kPlenty - result.moves : kPlenty);
  }
  std::ranges::sort(used);
  return used[2] < kPlenty ? fmt::format("; it needs {} moves", used[2]) : "; more moves don't help";
}

std::string_view Verdict(const Trial& trial, Band band) {
  if (trial.wrong > 0) return "wrong";
  return Outside(trial.Rate(), band) <= 0 ? "in" : trial.Rate() < band.least ? "hard" : "easy";
}

// Each board that was played corrects the guess at the outlook that the level needs; the later, the more.
void Correct(Aim& aim, float outlook, const Trial& trial, Band band) {
  constexpr float kTrust = 0.7f;  // in a few tries
  const float lacking = kTrust * (MarginFor(band) - trial.Margin());
  aim.outlook = std::lerp(aim.outlook.value_or(outlook + lacking), outlook + lacking, 0.6f);
  aim.ease = std::clamp(aim.ease + lacking / 45, 0.0f, kEasiest);
}

}  // namespace

Band BandOf(const LevelData& level) {
  if (level.LevelNumber <= 20 || level.ShowHint) return {0.75f, 1};
  if (level.DifficultyLevelGrade == 1) return {0.15f, 0.5f};
  return level.LevelNumber <= 100 ? Band{0.5f, 0.95f} : Band{0.3f, 0.85f};
}

Tuned Tune(const Brief& brief, const Taste& taste, const std::optional<LevelData>& present,
           const Effort& effort) {
  const Band band = BandOf(brief.level);
  const float wellInside = -0.17f * (band.most - band.least);
  Aim aim{.ease = effort.ease};
  Tuned tuned;
  std::optional<Trial> best;
  for (int candidate = present ? 0 : 1; candidate <= effort.candidates; ++candidate) {
    const std::optional<LevelData> board =
        candidate == 0 ? present : Draw(brief, taste, aim, effort.seed * 1000 + candidate).board;
    if (!board) continue;
    const Trial trial = Try(*board, band, effort);
    tuned.report += fmt::format(" {}/{}{}", trial.won, trial.tries, trial.wrong > 0 ? "!" : "");
    if (!best || Miss(trial, band) < Miss(*best, band)) {
      best = trial;
      if (candidate > 0) tuned.board = board;
    }
    if (Miss(*best, band) <= (candidate < effort.candidates / 2 ? wellInside : wellInside / 2)) break;
    if (trial.wrong == 0) Correct(aim, Outlook(*board, Survey(*board, brief.site), brief), trial, band);
  }
  if (!best) return {.board = {}, .report = "no board could be drawn"};
  tuned.report = fmt::format("{:5} {:3.0f} %  won{}", Verdict(*best, band), 100 * best->Rate(), tuned.report);
  if (best->wrong == 0 && best->Rate() < kLeastRate)
    tuned.report += MovesNeeded(tuned.board ? *tuned.board : *present, effort);
  return tuned;
}

}  // namespace workshop
