#include "workshop/run/Trial.h"

#include <algorithm>
#include <cmath>

#include "board/LevelData.h"

// Rates are reckoned as the logarithm of their odds: the margin grows about evenly with that, and it still
// tells boards apart that are never or always won.
namespace workshop {
namespace {

constexpr int kMeasured = 20;  // tries
constexpr double kWidestOdds = 8, kStep = 0.125;
constexpr double kEvenMargin = -2, kMarginOfOdds = 4.5;
constexpr double kSpreadOfTries = 9, kSpreadOfLevels = 3;  // of the margin

double RateOf(double odds) { return 1 / (1 + std::exp(-odds)); }
double OddsOf(double rate) { return std::log(rate / (1 - rate)); }
double MiddleOf(Band band) { return OddsOf(band.most < 1 ? (band.least + band.most) / 2 : 0.96); }

double ChanceInBand(double rate, Band band) {
  double inside = 0, chance = std::pow(1 - rate, kMeasured);
  for (int won = 0; won <= kMeasured; ++won) {
    const float share = static_cast<float>(won) / kMeasured;
    if (share >= band.least && share <= band.most) inside += chance;
    chance *= rate / (1 - rate) * (kMeasured - won) / (won + 1);
  }
  return inside;
}

// Too hard is worse than too easy, and hardly ever won is worst.
double MeritOf(double odds, Band band) {
  const double tooHard = std::max(0.0, OddsOf(band.least) - odds);
  const double tooEasy = band.most < 1 ? std::max(0.0, odds - OddsOf(band.most)) : 0;
  const double unfair = std::max(0.0, OddsOf(kLeastRate) - odds);
  return ChanceInBand(RateOf(odds), band) - 0.1 * tooHard - 0.03 * tooEasy - 0.5 * unfair;
}

// Over all rates that the board may have, each by how well it explains the trial.
float Expect(const Trial& trial, auto valueOf) {
  const double variance = kSpreadOfTries * kSpreadOfTries / trial.tries + kSpreadOfLevels * kSpreadOfLevels;
  double sum = 0, weights = 0;
  for (double odds = -kWidestOdds; odds <= kWidestOdds; odds += kStep) {
    const double rate = RateOf(odds), surprise = trial.Margin() - kEvenMargin - kMarginOfOdds * odds;
    const double weight = std::pow(rate, trial.won) * std::pow(1 - rate, trial.tries - trial.won) *
                          std::exp(-surprise * surprise / (2 * variance));
    sum += weight * valueOf(odds);
    weights += weight;
  }
  return static_cast<float>(sum / weights);
}

}  // namespace

Band BandOf(const LevelData& level) {
  if (level.LevelNumber <= 20 || level.ShowHint) return {0.75f, 1};
  // Hard rocks want blasts. The pilot plans these ahead, as few players do.
  const bool wantsBlasts = std::ranges::count(level.ObstacleName, "HardRock") > 0;
  if (level.DifficultyLevelGrade == 1) return wantsBlasts ? Band{0.35f, 0.75f} : Band{0.15f, 0.5f};
  return level.LevelNumber <= 100 || wantsBlasts ? Band{0.5f, 0.95f} : Band{0.3f, 0.85f};
}

float Trial::Merit(Band band) const {
  const float tooMany = std::max(0.0f, Reshuffles() - kMostReshuffles);
  const float dreariness = IsDreary() ? 0.5f + 0.1f * tooMany + DeadEnds() + Gaps() + 0.1f * Dark() + Idle() +
                                            Asleep() + Vain() + Lingering() + Narrow() + Early()
                                      : 0;
  return Expect(*this, [band](double odds) { return MeritOf(odds, band); }) - dreariness;
}

float Trial::ChanceOfMerit(float merit, Band band) const {
  if (IsDreary()) return 0;
  return Expect(*this, [=](double odds) { return MeritOf(odds, band) >= merit; });
}

float MostMerit(Band band) { return static_cast<float>(MeritOf(MiddleOf(band), band)); }

float MarginFor(Band band) { return static_cast<float>(kEvenMargin + kMarginOfOdds * MiddleOf(band)); }

}  // namespace workshop
