#include "state/save/ScoreManager.h"

#include <fmt/format.h>

#include <algorithm>
#include <climits>
#include <utility>

#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/files/Store.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/SavedFields.h"

using engine::store;

namespace {

constexpr int kMostStars = 3;

std::string ScoreKey(int level) { return fmt::format("level{}-score", level); }
std::string StarsKey(int level) { return fmt::format("level{}-stars", level); }

int Stored(const std::string& key, int most) {
  const int value = store().GetInt(key);
  if (value >= 0 && value <= most) return value;
  engine::Log::Warning("The save has {} for \"{}\"; it counts as 0", value, key);
  return 0;
}

// The last level that somebody with this opened level has passed. Nothing opens after the last one.
int LastPassed() {
  const int opened = std::clamp(store().GetInt(Configure::opened_level, 1), 1, ScoreManager::LastLevel);
  return opened == Configure::instance()->maxLevel ? opened : opened - 1;
}

// Thousands of levels were never played: nothing is kept for them.
void Note(const std::string& key, int value) {
  if (!MayWriteSave()) return;
  if (value != 0) {
    store().SetInt(key, value);
  } else {
    store().Delete(key);
  }
  store().Flush();
}

}  // namespace

ScoreManager* ScoreManager::instance() {
  ScoreManager* only = Instance();
  only->init();
  return only;
}

void ScoreManager::init() {
  if (!std::exchange(IsInit, true)) ReadStore();
}

void ScoreManager::ReadStore() {
  levelScores = {};
  levelStars = {};
  const int last = std::min(LastPassed() + 1, LastLevel);
  for (int level = 1; level <= last; ++level) {
    levelScores[level] = Stored(ScoreKey(level), INT_MAX);
    levelStars[level] = Stored(StarsKey(level), kMostStars);
  }
}

int ScoreManager::GetBestScore(int level) const { return levelScores[std::clamp(level, 0, LastLevel)]; }

int ScoreManager::GetLevelStars(int level) const {
  return level >= 0 && level <= LastLevel ? levelStars[level] : 0;
}

void ScoreManager::SetLevelScore(int level, int score) {
  if (level < 1 || level > LastLevel) return;
  levelScores[level] = score;
  Note(ScoreKey(level), score);
}

void ScoreManager::SetLevelStars(int level, int stars) {
  if (level < 1 || level > LastLevel) return;
  levelStars[level] = stars;
  Note(StarsKey(level), stars);
}

void ScoreManager::KeepBest(int level, int score, int stars) {
  if (level < 1 || level > LastLevel) return;
  if (score > levelScores[level]) SetLevelScore(level, score);
  if (stars > levelStars[level]) SetLevelStars(level, stars);
}

int ScoreManager::GetLastUnlockedLevel() const { return GameData::instance()->openedLevel; }

void ScoreManager::Update1To4() {
  ReadStore();
  for (int level = LastPassed(); level >= 1; --level) KeepBest(level, 1000, kMostStars);
}

void ScoreManager::Update3To4() {
  ReadStore();
  for (int level = LastPassed(); level >= 1; --level) {
    if (levelScores[level] == 0) SetLevelScore(level, 1000);
    if (levelStars[level] == 0) SetLevelStars(level, kMostStars);
  }
}

void ScoreManager::ResetAll() {
  levelScores = {};
  levelStars = {};
  SaveData();
}

void ScoreManager::SaveData() {
  for (int level = 1; level <= LastLevel; ++level) {
    SetLevelScore(level, levelScores[level]);
    SetLevelStars(level, levelStars[level]);
  }
}

// --- Neither the game nor a tool calls these ---

void ScoreManager::RestoreProgress(std::string_view text) {
  for (const std::string& entry : engine::Split(text, '-')) {
    const std::vector<std::string> parts = engine::Split(entry, ',');
    if (parts.size() != 3) continue;
    const int level = engine::ToInt(parts[0]);
    const int stars = engine::ToInt(parts[1]);
    const int score = engine::ToInt(parts[2]);
    if (level < 1 || level > LevelFactory::TotalLevels || stars < 1 || stars > kMostStars || score < 1)
      continue;
    if (std::pair(levelStars[level], levelScores[level]) >= std::pair(stars, score)) continue;
    levelStars[level] = stars;
    levelScores[level] = score;
  }
  SaveData();
}
