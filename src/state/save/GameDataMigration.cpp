#include <fmt/format.h>

#include "core/tables/JsonLoader.h"
#include "engine/World.h"
#include "engine/base/Json.h"
#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/files/DataFolder.h"
#include "engine/files/Store.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/LegacySave.h"
#include "state/save/SavedFields.h"
#include "state/save/ScoreManager.h"

using engine::Json;
using engine::store;

namespace {

// The album's cards stand in the store one by one. A card that the player has is never taken away.
void KeepAlbum(GameData& player, const Json& album) {
  constexpr int kMostCards = 1000;
  for (const auto& [name, row] : JsonLoader::instance()->CollectDict) {
    const Json& saved = album[name];
    if (saved.IsNull()) continue;
    const int cards = saved["cardType"].Int(-1);
    if (cards < 0 || cards > kMostCards) {
      engine::Log::Warning("The save has a set {} of {} cards", name, cards);
      continue;
    }
    GameDataAlbum::PuzzleSet& set = player.puzzleCollectDict[name];
    set.id = row[0].Int();
    set.cardType = std::max(set.cardType, cards);
    set.puz.clear();
    for (int card = 0; card <= set.cardType; ++card) {
      const std::string key = fmt::format("puz_{}_{}", name, card);
      set.puz.push_back(saved[key].Int() > 0 || store().GetInt(key) > 0 ? 1 : 0);
      store().SetInt(key, set.puz.back());
    }
  }
}

}  // namespace

// One that cannot be read stays as it is, and so does the version: the next start tries again.
void GameData::TakeOverOldSave() {
  try {
    Json save = LegacySave::Read();
    FileVersionCur = save[Configure::file_version].Int(FileVersionCur);
    RestData(UpdateGameDate(FileVersionCur, std::move(save)));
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

  if (version >= 3 && save.Has(Configure::game_info)) {
    save = LegacySave::Unpack(save[Configure::game_info].Text());
  }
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
  const Json& album = save[Configure::puzzle_collect];
  KeepAlbum(*this, album.IsText() ? Json::Parse(album.Text()) : album);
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

std::string_view GameData::GetFileName() {
  return engine::dataFolder().Exists(Configure::game_data) ? Configure::game_data : Configure::game_data_new;
}
