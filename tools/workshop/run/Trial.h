#pragma once

struct LevelData;

namespace workshop {

// The share of its tries that the pilot should win.
struct Band {
  float least, most;
};
Band BandOf(const LevelData& level);

// A game. Where the board is dealt anew more often, it leaves the player hardly a choice.
inline constexpr int kMostReshuffles = 2;
// Of its tries. No deal finds a move any more, and the level is lost whatever the player has done.
inline constexpr float kMostDeadEnds = 0.05f;
// Of its cells, on average. Below a roof that keeps new pieces away a board runs empty.
inline constexpr float kMostGaps = 0.07f;
// Cells that lie empty for more than half of a game, on average. A pocket that nothing falls into looks
// broken.
inline constexpr float kMostDark = 2;
// Of its moves, on average. Until then nothing that is asked for counts, and the player sees no aim.
inline constexpr float kMostIdle = 0.3f;
// And before the last of its goals began to count: the player waits for something that never comes.
inline constexpr float kMostAsleep = 0.6f;
// Of its moves: no possible one hits anything that is wanted or in the way, and the player can only wait for
// luck.
inline constexpr float kMostVain = 0.35f;
// Of its moves, with one or two things left of many: these stand where hardly any line passes.
inline constexpr float kMostLingering = 0.25f;
// Of its moves, that left at most two to choose from.
inline constexpr float kMostNarrow = 0.2f;
// Of its tries: a goal that is reached at once is none.
inline constexpr float kMostEarly = 0.4f;

inline constexpr float kLeastRate = 0.15f;  // of any board, with room for bad luck above one in ten

// How the pilot has done on one board, and what follows from that for its true rate.
struct Trial {
  int tries = 0, won = 0;
  float margins = 0;    // moves to spare; below 0 a guess at how many were lacking
  int reshuffles = 0;   // for want of a move
  int deadEnds = 0;     // tries that were lost for want of one
  int dark = 0;         // cells that stayed empty for long
  int early = 0;        // tries that reached a goal within three moves
  float gaps = 0;       // of each try, added up,
  float idle = 0;       // and the share of its moves before anything counted
  float asleep = 0;     // or the last of its goals began to,
  float vain = 0;       // in which none could have helped,
  float lingering = 0;  // and in which the last ones were left
  float narrow = 0;     // or hardly a choice

  float Rate() const { return static_cast<float>(won) / tries; }
  float Margin() const { return margins / tries; }
  float Reshuffles() const { return static_cast<float>(reshuffles) / tries; }
  float DeadEnds() const { return static_cast<float>(deadEnds) / tries; }
  float Gaps() const { return gaps / tries; }
  float Dark() const { return static_cast<float>(dark) / tries; }
  float Idle() const { return idle / tries; }
  float Asleep() const { return asleep / tries; }
  float Vain() const { return vain / tries; }
  float Lingering() const { return lingering / tries; }
  float Narrow() const { return narrow / tries; }
  float Early() const { return static_cast<float>(early) / tries; }
  bool IsDreary() const {
    return Reshuffles() > kMostReshuffles || DeadEnds() > kMostDeadEnds || Gaps() > kMostGaps ||
           Dark() > kMostDark || Idle() > kMostIdle || Asleep() > kMostAsleep || Vain() > kMostVain ||
           Lingering() > kMostLingering || Narrow() > kMostNarrow || Early() > kMostEarly;
  }

  // Near 1: twenty other tries will fall into the band. Lower, the further from it the board is likely to
  // lie, and the more often it is dealt anew or runs dry beyond what a player bears.
  float Merit(Band band) const;
  float ChanceOfMerit(float merit, Band band) const;  // that it has at least so much, if all were known
};

float MostMerit(Band band);  // of a board that is known to lie in the middle
float MarginFor(Band band);  // of such a board

}  // namespace workshop
