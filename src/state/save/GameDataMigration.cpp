/*
 * Carries the save file of an older game over into the store. The file is read and unpacked, its
 * fields and level results are written to the store, and the player is then filled from what the
 * store holds. The new version number is written last, so an exception on the way leaves the old
 * number in the store and the work is repeated.
 */
#include <fmt/format.h>

#include "core/tables/JsonLoader.h"
#include "engine/World.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Store.h"
#include "state/cloud/MergedCopy.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/LegacySave.h"
#include "state/save/SavedFields.h"
#include "state/save/ScoreManager.h"

using engine::Json;
using engine::store;

// One that cannot be read stays as it is, and so does the version: the next start tries again.
void GameData::TakeOverOldSave() {
  try {
    Json save = LegacySave::Read();
    // The file's own version wins over the store's; a file without one keeps the store's number.
    FileVersionCur = save[Configure::file_version].Int(FileVersionCur);
    RestData(UpdateGameDate(FileVersionCur, std::move(save)));
    // A file newer than this game has set "update_version" by now, and a lower number must not be
    // stored for it.
    if (!MayWriteSave()) return;
    FileVersionCur = FileVersion;
    store().SetInt(Configure::file_version, FileVersion);
    store().Flush();
  } catch (const std::exception& error) {
    engine::Log::Error("致命错误！启动时存储读取出错！{}", error.what());
    LogEventError("LoadGameDataNew", error.what());
  }
}

Json GameData::UpdateGameDate(int version, Json save) {
  if (version > FileVersion) {
    FileVersionType = "update_version";
    return {};
  }
  FileVersionType = version < FileVersion ? "update_ok" : "";
  if (save.IsNull()) return GetPrefsToDict();

  // From version 3 on, the save may be packed as text in one field; what is unpacked then replaces
  // the outer record.
  if (version >= 3 && save.Has(Configure::game_info)) {
    save = LegacySave::Unpack(save[Configure::game_info].Text());
  }
  // Fields and results go in before the final GetPrefsToDict, which builds the level list from
  // ScoreManager for levels 1 to openedLevel and would otherwise show the old state.
  SaveToPrefs_Base1To4(save);
  TakeResults(save);
  if (version == 1 || version == 2) {
    SaveToPrefs_Levels1To4();
  } else {
    SaveToPrefs_Levels3To4();
  }
  return GetPrefsToDict();
}

void GameData::SaveToPrefs_Base1To4(const Json& save) {
  for (const SavedField& field : SavedFields()) {
    if (field.storeOnly || !save.Has(field.key)) continue;
    ReadFrom(save, field);
    WriteToStore(field);
  }
  UpdateHardLevelData(hardLevelData, false);
  MergedCopy::Take(save);
}

void GameData::TakeResults(const Json& save) {
  ScoreManager& results = *ScoreManager::instance();
  results.ReadStore();
  for (const auto& [level, result] : ReadLevelStatistics(save[Configure::level_statistics])) {
    results.KeepBest(level, result.level_score, result.level_star);
  }
}

void GameData::SaveToPrefs_Levels1To4() { ScoreManager::instance()->Update1To4(); }
void GameData::SaveToPrefs_Levels3To4() { ScoreManager::instance()->Update3To4(); }

// --- Neither the game nor a tool calls these ---

std::string_view GameData::GetFileName() {
  return engine::dataFolder().Exists(Configure::game_data) ? Configure::game_data : Configure::game_data_new;
}
