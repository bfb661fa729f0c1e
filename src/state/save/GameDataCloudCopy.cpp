#include "state/save/GameDataCloudCopy.h"

#include "engine/base/Json.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/SavedFields.h"

using engine::Json;

void GameDataCloudCopy::SetBasicParameters(Json& save, bool forCloud) const {
  const GameData& player = *GameData::current;
  for (const SavedField& field : SavedFields()) {
    if (field.text) {
      save.Set(field.key, player.*field.text);
    } else {
      const int number = player.*field.number;
      save.Set(field.key, field.asNumber ? Json(number) : Json(std::to_string(number)));
    }
  }
  if (forCloud) return;

  std::vector<engine::JsonMember> results;
  for (const auto& [level, result] : player.levelStatistics) {
    results.push_back({std::to_string(level), Json::Object({{"level_number", result.level_number},
                                                            {"level_score", result.level_score},
                                                            {"level_star", result.level_star}})});
  }
  save.Set(Configure::level_statistics, Json::Object(std::move(results)));
}
