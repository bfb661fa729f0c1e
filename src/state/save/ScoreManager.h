#pragma once

#include <array>
#include <string_view>

#include "core/Singleton.h"

// The player's best result of every level: score and stars.
class ScoreManager : private Singleton<ScoreManager> {
 public:
  static ScoreManager* instance();

  static constexpr int LastLevel = 7999;  // results of later ones are not kept
  std::array<int, LastLevel + 1> levelScores{};
  std::array<int, LastLevel + 1> levelStars{};  // 0 to 3
  bool IsInit = false;

  void init();
  void ReadStore();                   // again, when the opened level has risen there
  int GetBestScore(int level) const;  // past the last one: its score
  int GetLevelStars(int level) const;
  void SetLevelScore(int level, int score);
  void SetLevelStars(int level, int stars);
  void KeepBest(int level, int score, int stars);  // each only if it is better
  int GetLastUnlockedLevel() const;

  // Old saves have no results: their passed levels get 1000 points and three stars.
  void Update1To4();
  void Update3To4();  // only where something is missing
  void ResetAll();
  void SaveData();

  // --- Neither the game nor a tool calls these ---
  // "5,2,900-6,3,800": level, stars and score of what the player reached elsewhere.
  void RestoreProgress(std::string_view text);
};
