#include "core/text/Languages.h"
#include "engine/World.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/files/Store.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/SavedFields.h"
#include "state/save/ScoreManager.h"

using engine::Json;

// --- The language ---

bool GameData::ReadLanguage() {
  if (!Languages::Knows(engine::store().GetText("Language"))) {
    engine::store().SetText("Language", Languages::OfDevice().code);
  }
  return false;  // there is no edition for China alone
}

// --- The save ---

// What the player has stands in the store. The save of an older game is written into it first; the one of a
// newer game is neither read nor changed.
void GameData::LoadGameDataNew() {
  FileVersionCur = engine::store().GetInt(Configure::file_version, 1);
  FileVersionType = FileVersionCur > FileVersion ? "update_version" : "";
  ScoreManager::instance();
  if (FileVersionCur > FileVersion) {
    openedLevel = 1;
    return RestData({});
  }
  RestData(GetPrefsToDict());
  if (FileVersionCur < FileVersion) TakeOverOldSave();
}

Json GameData::GetPrefsToDict() {
  for (const SavedField& field : SavedFields()) ReadFromStore(field);
  const ScoreManager& results = *ScoreManager::instance();
  levelStatistics.clear();
  for (int level = 1; level <= openedLevel; ++level) {
    levelStatistics[level] = {level, results.GetBestScore(level), results.GetLevelStars(level)};
  }
  InitPuzzleCollect();
  Json save;
  SetBasicParameters(save, false);
  return save;
}

void GameData::RestData(const Json& save) {
  if (!save.Has(Configure::first_pay)) firstPay = engine::store().GetInt(Configure::first_pay);
  for (const SavedField& field : SavedFields()) ReadFrom(save, field);
  UpdateHardLevelData(hardLevelData, true);
  const Json& results = save[Configure::level_statistics];
  if (results.IsObject()) levelStatistics = ReadLevelStatistics(results);
}

// Old games kept them as a list, newer ones as a map by level.
std::map<int, GameData::LevelStatistics> GameData::ReadLevelStatistics(const Json& entries) {
  std::map<int, LevelStatistics> results;
  int strange = 0;
  const auto take = [&](const Json& entry) {
    const int level = entry[Configure::level_number].Int();
    const int score = entry[Configure::level_score].Int();
    const int stars = entry[Configure::level_star].Int();
    const bool sound =
        level >= 1 && level <= ScoreManager::LastLevel && score >= 0 && stars >= 0 && stars <= 3;
    if (!sound || !results.try_emplace(level, LevelStatistics{level, score, stars}).second) ++strange;
  };
  for (const Json& entry : entries.Items()) take(entry);
  for (const engine::JsonMember& entry : entries.Members()) take(entry.value);
  if (strange > 0) engine::Log::Warning("The save has {} results that fit no level", strange);
  return results;
}

// --- Neither the game nor a tool calls these ---

bool GameData::IsRussianLanguage() const {
  const std::string language = GetSystemLanguage();
  return language == "Russian" || language == "Russia";
}

std::string GameData::GetSystemLanguage() const {
  return engine::store().GetText("Language", Languages::OfDevice().system);
}
