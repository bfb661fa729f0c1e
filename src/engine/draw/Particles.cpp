/*
 * Draws bursts, streams and trails of small sprites as a pure function of time. Play and Stop only
 * note a beginning and an end; ForEach works out from them which particles are in the air and how
 * old each one is. Draw then rolls the same dice for a particle in every frame and computes its
 * place, size, angle and fading from its age. The one thing that is gathered while drawing is the
 * path of a trail, since its particles stay where the emitter was when they were born.
 */
#include "engine/draw/Particles.h"

#include <cmath>
#include <limits>

#include "engine/World.h"
#include "engine/draw/Brush.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Objects.h"

namespace engine {
namespace {

struct Range {
  float from, to;
  float At(float share) const { return Lerp(from, to, share); }
};

// One row for each emitter. Lengths are in cells, times in seconds, angles in turns from straight up.
struct Recipe {
  // A row fills either one or all three: Draw looks at the second alone to choose between one kind
  // and three.
  const char* sprites[3];
  int count;
  float life;
  float during;  // over this time they are sent out; 0: all at once
  Range speed;
  float width;    // of the fan in which they fly, in turns
  // Below zero they rise, as smoke does.
  float gravity;  // cells per second and second, downward
  float drag;     // how soon the air stops them
  Range size;     // differs from one to the next
  float grows;    // its size at the end for one at the start
  float spin;     // turns per second, at most
  float around;   // how far from the middle they begin
  bool light;
  float opacity = 1;
};
// In the order of Emitter, whose value is the index here: a new emitter needs its row at the same
// position.
constexpr Recipe kRecipes[] = {
    {{"effects/spark"}, 14, 0.6f, 0, {1.5f, 5}, 1, 2, 3, {0.15f, 0.4f}, 0.2f, 0.5f, 0.1f, true},
    {{"effects/star_burst"}, 10, 0.8f, 0, {1, 4}, 1, 1, 2.5f, {0.2f, 0.5f}, 0.3f, 0.4f, 0.2f, true},
    {{"effects/shard_1", "effects/shard_2", "effects/shard_3"},
     9,
     0.7f,
     0,
     {2, 5},
     1,
     12,
     1,
     {0.18f, 0.34f},
     0.6f,
     1.5f,
     0.2f,
     false},
    {{"effects/splinter"}, 10, 0.7f, 0, {2, 5}, 0.7f, 14, 1, {0.25f, 0.5f}, 0.8f, 1.5f, 0.25f, false},
    {{"effects/stone"}, 8, 0.7f, 0, {2, 4.5f}, 0.6f, 16, 0.5f, {0.18f, 0.4f}, 0.8f, 1, 0.25f, false},
    {{"effects/leaf"}, 9, 1.1f, 0, {1.5f, 4}, 0.8f, 4, 2.5f, {0.25f, 0.45f}, 0.8f, 0.8f, 0.25f, false},
    {{"effects/feather"}, 7, 1.3f, 0, {1, 3}, 0.8f, 2, 2.5f, {0.3f, 0.5f}, 0.9f, 0.5f, 0.2f, false},
    {{"effects/drop"}, 10, 0.6f, 0, {2, 4.5f}, 0.5f, 14, 0.5f, {0.12f, 0.28f}, 0.7f, 0, 0.2f, false},
    {{"effects/smoke"},
     7,
     0.9f,
     0.1f,
     {0.3f, 1.2f},
     1,
     -1.2f,
     2,
     {0.5f, 0.9f},
     1.8f,
     0.15f,
     0.2f,
     false,
     0.5f},
    {{"effects/confetti_strip", "effects/confetti_dot", "effects/confetti_curl"},
     40,
     2.2f,
     0.3f,
     {4, 11},
     0.3f,
     5,
     1.6f,
     {0.16f, 0.32f},
     1,
     1.5f,
     0.4f,
     false},
    {{"effects/glow"}, 8, 2.4f, 2.4f, {0.05f, 0.25f}, 1, -0.1f, 0, {0.12f, 0.3f}, 0.8f, 0, 0.45f, true},
    {{"effects/spark"}, 24, 0.5f, 0.5f, {0.1f, 0.5f}, 1, 1, 2, {0.15f, 0.35f}, 0.2f, 0.3f, 0.08f, true},
};
const Recipe& RecipeOf(Emitter emitter) { return kRecipes[static_cast<std::size_t>(emitter)]; }

constexpr Color kConfetti[] = {Color::Rgb(0xff5a6e), Color::Rgb(0xffc81f), Color::Rgb(0x37c95a),
                               Color::Rgb(0x2f9bff), Color::Rgb(0xe24bf0)};

// The same numbers for the same particle in every frame.
class Dice {
 public:
  // The 1 at the end keeps the state from being 0 when all three numbers are 0; Next would turn 0
  // into 0 for ever.
  Dice(unsigned long object, int particle, int turn)
      : _state(static_cast<std::uint32_t>(object) * 7919u + static_cast<std::uint32_t>(particle) * 104729u +
               static_cast<std::uint32_t>(turn) * 1299709u + 1) {}
  float Next() {
    _state ^= _state >> 16;
    _state *= 0x7feb352du;
    _state ^= _state >> 15;
    _state *= 0x846ca68bu;
    _state ^= _state >> 16;
    // The upper 24 bits fit into a float exactly, so the result is at least 0 and stays below 1.
    return static_cast<float>(_state >> 8) / static_cast<float>(1 << 24);
  }

 private:
  std::uint32_t _state;
};

constexpr double kForever = std::numeric_limits<double>::infinity();

// ForEach and Draw both count on this clock, so that the time of birth that Draw derives from an
// age fits the times noted in _way.
double NowOf(const Particles& particles) {
  return clock().Now() - objects().standstill.MissedBy(particles.Object());
}

}  // namespace

void Particles::Activated() {
  if (playsAtOnce) Play();
}

void Particles::Play() {
  _from = clock().Now();
  _until = kForever;
  // The path of an earlier run would give new particles of a trail an old place.
  _way.clear();
}

// The earlier end wins: a second Stop lets no more out, and before the first Play the end stays 0.
void Particles::Stop() { _until = std::min(_until, clock().Now()); }

// Calls `visit(number, turn, age, life)` for each that is in the air.
template <class Visit>
void Particles::ForEach(const Visit& visit) const {
  if (_from == 0) return;
  const Recipe& recipe = RecipeOf(emitter);
  const int all = count > 0 ? count : recipe.count;
  const double each = life > 0 ? life : recipe.life, now = NowOf(*this);
  // A loop spreads the births over one whole life, so the stream is even: 8 that live 2.4 seconds
  // start 0.3 seconds apart.
  const double during = loops ? each : recipe.during;
  for (int i = 0; i < all; ++i) {
    // With those numbers, 3 seconds after the start, number 1 has an age of 2.7: that is turn 1 at
    // an age of 0.3.
    double age = now - _from - during * i / all;
    if (age < 0) continue;
    const int turn = loops ? static_cast<int>(age / each) : 0;
    age -= turn * each;
    // `now - age` is the moment of birth in this turn. Comparing that with the end, rather than
    // the present time, lets those already in the air finish after Stop.
    if (age < each && now - age <= _until) visit(i, turn, static_cast<float>(age), static_cast<float>(each));
  }
}

int Particles::Alive() const {
  int alive = 0;
  ForEach([&](int, int, float, float) { ++alive; });
  return alive;
}

// Searches from the newest place backwards; a time before all of them gets the oldest. The path
// must not be empty, which Draw sees to before it asks.
Vec2 Particles::EmitterAt(double time) const {
  for (auto way = _way.rbegin(); way != _way.rend(); ++way) {
    if (way->time <= time) return way->pixel;
  }
  return _way.front().pixel;
}

void Particles::Draw(Brush& brush) const {
  const Recipe& recipe = RecipeOf(emitter);
  const Affine place = brush.place;
  const Ink ink = brush.ink;
  const double now = NowOf(*this);
  if (emitter == Emitter::Trail) {
    // Keeps the path short: beyond 200 places the oldest 100 go, and at least 101 remain.
    if (_way.size() > 200) _way.erase(_way.begin(), _way.begin() + 100);
    // Drawing twice at the same moment notes the place once.
    if (_way.empty() || _way.back().time < now) _way.push_back({now, place.p.xy()});
  }
  brush.ink.additive = ink.additive || recipe.light;
  ForEach([&](int number, int turn, float age, float whole) {
    // The turn is part of the seed, so a looping particle flies another way each time. The rolls
    // below are told apart only by their order: one more in between changes all that follow.
    Dice dice(Object().Id(), number, turn);
    // The fan lies evenly around straight up: a width of 0.3 turns gives at most 0.15 turns, or 54
    // degrees, to either side.
    const float way = (dice.Next() - 0.5f) * recipe.width * 6.2831853f,
                speed = recipe.speed.At(dice.Next()) * spread;
    // The root spreads the starts evenly over the disc; without it they would crowd in the middle.
    const float start = dice.Next() * 6.2831853f, away = std::sqrt(dice.Next()) * recipe.around;
    const float size = recipe.size.At(dice.Next()) * Lerp(1, recipe.grows, age / whole);
    const float angle = (dice.Next() + (dice.Next() - 0.5f) * 2 * recipe.spin * age) * 6.2831853f;
    // The way covered at a speed that decays with the drag; it never gets beyond speed / drag,
    // such as 5 / 3 cells for the fastest spark at a spread of 1. Without drag the formula would
    // divide by zero, so the way is then plain speed times age.
    const float flown = speed * (recipe.drag > 0 ? (1 - std::exp(-recipe.drag * age)) / recipe.drag : age);
    const Vec2 at{std::sin(way) * flown + std::cos(start) * away,
                  std::cos(way) * flown + std::sin(start) * away - recipe.gravity * age * age / 2};

    Affine from = place;
    // Only the position is that of the time of birth; scale and rotation are those of now.
    if (emitter == Emitter::Trail) from.p = EmitterAt(now - static_cast<double>(age));
    const bool spins = recipe.spin > 0;
    const float cosine = spins ? std::cos(angle) : 1, sine = spins ? std::sin(angle) : 0;
    brush.place = from * Affine{.a = cosine, .b = sine, .c = -sine, .d = cosine, .p = at};
    // Fades in over the first tenth of its life and out over the last two fifths: at a share of
    // 0.8 half is left.
    const float share = age / whole, fadeIn = std::min(1.f, share * 10),
                fadeOut = std::min(1.f, (1 - share) * 2.5f);
    // Starts anew from the caller's tint, as the alpha of the particle before has been multiplied
    // into the brush.
    brush.ink.tint = ink.tint;
    // The 5 is the length of kConfetti. As there are three shapes, a pair of shape and colour
    // comes back only after 15 particles.
    if (emitter == Emitter::Confetti) brush.ink.tint = ink.tint * kConfetti[number % 5];
    brush.ink.tint.a *= fadeIn * fadeOut * recipe.opacity;
    const int kinds = recipe.sprites[1] ? 3 : 1;
    brush.Picture(recipe.sprites[number % kinds], {-size / 2, -size / 2, size, size});
  });
  // The caller goes on with the brush, so its place and ink are put back.
  brush.place = place;
  brush.ink = ink;
}

}  // namespace engine
