#include "workshop/Tune.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "app/Rooms.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "play/Pilot.h"

namespace workshop {
namespace {

constexpr std::uint64_t kFirstSeed = 1'000'000;  // far from those on which levels are measured
constexpr int kBatch = 4, kMostTries = 24;

struct Trial {
  int tries = 0, won = 0, wrong = 0;
  float shortfall = 0;  // of the lost ones, in shares of what was asked

  float Rate() const { return static_cast<float>(won) / tries; }
};

Pilot::Result Play(const LevelData& board, std::uint64_t seed) {
  bool erred = false;
  engine::Log::Listen(
      [&erred](const engine::LogLine& line) { erred |= line.level == engine::LogLevel::Error; });
  engine::World world({.seed = seed, .templates = AddRooms});
  LevelFactory::Add(
      {.first = board.LevelNumber, .last = board.LevelNumber, .GetLevel = [&](int) { return board; }});
  Pilot::Result result = Pilot(world).Play(board.LevelNumber);
  if (erred) result.end = Pilot::End::Error;
  return result;
}

// How far a rate lies outside the band; below 0 inside.
float Outside(float rate, Band band) {
  return std::max(band.least - rate, band.most < 1 ? rate - band.most : -1);
}

// Stops as soon as more tries would hardly change the verdict.
Trial Try(const LevelData& board, Band band, std::uint64_t seed) {
  int asked = 0;
  for (const Goal& goal : GoalsOf(board)) asked += goal.count;
  Trial trial;
  while (trial.tries < kMostTries && trial.wrong == 0) {
    const Pilot::Result result = Play(board, kFirstSeed * seed + trial.tries++);
    trial.won += result.end == Pilot::End::Won;
    trial.wrong += result.end != Pilot::End::Won && result.end != Pilot::End::Lost;
    if (result.end != Pilot::End::Won)
      trial.shortfall += std::min(1.0f, static_cast<float>(result.objectives) / std::max(asked, 1));
    if (trial.won == 0 && trial.tries >= 2 && trial.shortfall > 0.7f) break;
    if (trial.tries % kBatch != 0 || trial.tries < 2 * kBatch) continue;
    const float outside = Outside(trial.Rate(), band),
                doubt = 0.42f / std::sqrt(static_cast<float>(trial.tries));
    if (outside > 0.8f * doubt || (outside < -1.4f * doubt && trial.tries >= 3 * kBatch)) break;
  }
  return trial;
}

// Too hard is worse than too easy, and of boards that are never won the one that comes closest is best.
float Miss(const Trial& trial, Band band) {
  if (trial.wrong > 0) return 10;
  const float outside = Outside(trial.Rate(), band);
  if (trial.Rate() >= band.least) return outside;
  return 2 * outside + (trial.Rate() < 0.15f ? 0.3f + trial.shortfall / trial.tries : 0);
}

}  // namespace

Band BandOf(const LevelData& level) {
  if (level.LevelNumber <= 20 || level.ShowHint) return {0.75f, 1};
  if (level.DifficultyLevelGrade == 1) return {0.15f, 0.5f};
  return level.LevelNumber <= 100 ? Band{0.5f, 0.95f} : Band{0.3f, 0.85f};
}

Tuned Tune(const Brief& brief, const Taste& taste, const std::optional<LevelData>& present, int candidates,
           std::uint64_t seed) {
  constexpr float kWellInside = -0.06f;
  const Band band = BandOf(brief.level);
  Tuned tuned;
  std::optional<Trial> best;
  float ease = 0.5f, step = 0.3f;
  for (int candidate = present ? 0 : 1;
       candidate <= candidates && !(best && Miss(*best, band) <= kWellInside); ++candidate) {
    const std::optional<LevelData> board =
        candidate == 0 ? present : Draw(brief, taste, ease, seed * 1000 + candidate).board;
    if (!board) continue;
    const Trial trial = Try(*board, band, seed);
    tuned.report += fmt::format(" {}/{}{}", trial.won, trial.tries, trial.wrong > 0 ? "!" : "");
    if (!best || Miss(trial, band) < Miss(*best, band)) {
      best = trial;
      if (candidate > 0) tuned.board = board;
    }
    if (trial.wrong == 0)
      ease = std::clamp(ease + (trial.Rate() < (band.least + band.most) / 2 ? step : -step), 0.0f, 1.0f);
    step = std::max(0.12f, step * 0.7f);
  }
  if (!best) return {.board = {}, .report = "no board could be drawn"};
  const char* verdict = best->wrong > 0                    ? "wrong"
                        : Outside(best->Rate(), band) <= 0 ? "in"
                        : best->Rate() < band.least        ? "hard"
                                                           : "easy";
  tuned.report = fmt::format("{:5} {:3.0f} %  won{}", verdict, 100 * best->Rate(), tuned.report);
  return tuned;
}

}  // namespace workshop
