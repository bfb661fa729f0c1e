#pragma once

// What a level costs: it takes a life when it begins, and a win gives that back.
class Lives {
 public:
  static bool CanPlay();

  // For Play in the window before a level. False: there is no life, and nothing was taken. Unlimited lives,
  // the snail race and a developer's runs pay none.
  static bool PayForLevel();
  static bool IsAtStake();  // the level that is played took one, and only its win gives it back
  static void LevelWon();
  static void LevelOver();  // what was not won back is gone

  static constexpr int kOfSeason = 3;  // so many more at most, with the season's pass
  static int Missing();
  static bool IsUnlimited();
  static bool RefillForCoins(int cost);  // false: too few coins
};
