#include "state/events/GameDataActivities.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/save/SavedFields.h"

namespace {
int Opened() { return GameData::current->openedLevel; }
}  // namespace

bool GameDataActivities::IsInOpenLevel(int level) const { return Opened() >= level; }

bool GameDataActivities::IsMaxLevel() const { return Opened() <= Configure::instance()->maxLevel - 10; }

bool GameDataActivities::IsTasksOpen() const { return Opened() > 24; }

bool GameDataActivities::IsDailySignOpen() const { return Opened() > 15; }

bool GameDataActivities::IsPuzzleCollectOpen() const {
  return Opened() >= Configure::instance()->puzzle_level;
}

bool GameDataActivities::IsPreItemOpen(int index) const {
  return Opened() >= BeginBoosterUnlockLevels.at(static_cast<std::size_t>(index));
}

bool GameDataActivities::ActivityCanGet(int id) const {
  return std::ranges::count(engine::Split(activityIds, ':'), std::to_string(id)) == 0;
}

void GameDataActivities::SaveActivityIds(std::string_view ids) { Save(&GameData::activityIds, ids); }

int GameDataActivities::GetActivityRedNumDic(int key) const {
  const auto found = ActivityRedNumDic.find(key);
  return found == ActivityRedNumDic.end() ? 0 : found->second;
}

// --- Neither the game nor a tool calls these ---

bool GameDataActivities::IsOpenLaser() const { return Opened() >= openedLaserLevel; }
