#include "state/save/GameDataDrops.h"

#include <algorithm>
#include <cmath>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/tables/JsonLoader.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "events/volcano/VolcanoData.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using engine::Vec2;
using engine::Vec3;

void GameDataDrops::AddTasksNumList(int index, int num) {
  if (GameData::current->IsTasksOpen()) TasksNumList.at(static_cast<std::size_t>(index)) += num;
}

// --- The level that is played ---

int GameDataDrops::GetRealLevelNumber() const {
  constexpr int kSilverCoinLevel = 126;
  const GameData& player = *GameData::current;
  if (player.HardLevelId > 0) return player.HardLevelId;
  return player.SilverCoinId == kSilverCoinLevel ? kSilverCoinLevel : LevelFactory::CurrentLevel.get();
}

std::string GameDataDrops::getLevelType(int level) const {
  if (level > 9999) return "elite";
  return IsHardLevelType() ? "difficulty" : "ordinary";
}

bool GameDataDrops::IsHardLevelType() const {
  const GameManager* game = GameManager::current.get();
  return game && game->level && game->level->DifficultyLevelGrade == 1;
}

std::string GameDataDrops::GetBackgroundInfo(int) const {
  return VolcanoData::Instance()->state == 1 ? "Chapter1/game_8" : "Chapter1/game_1";
}

// --- Rows of tables ---

namespace {

const Row* WithId(const std::vector<Row>& rows, int id) {
  const auto found = std::ranges::find_if(rows, [id](const Row& row) { return row[0].Int() == id; });
  return found == rows.end() ? nullptr : &*found;
}

}  // namespace

const Row* GameDataDrops::GetCurBuyMoveInfo() const {
  return GetCurBuyMoveInfo(Configure::instance()->BuyMoveTimesCur);
}

const Row* GameDataDrops::GetCurBuyMoveInfo(int index) const {
  const std::vector<Row>& rows = JsonLoader::instance()->BuyMoveList;
  if (rows.empty()) return nullptr;
  return &rows[static_cast<std::size_t>(std::clamp(index, 0, static_cast<int>(rows.size()) - 1))];
}

const Row* GameDataDrops::GetActivityInfo(int id) const {
  return WithId(JsonLoader::instance()->ActivityList, id);
}

const Row* GameDataDrops::GetBuyItemInfo(int itemid) const {
  return WithId(JsonLoader::instance()->BuyItemList, itemid);
}

// --- Flights and chance ---

Vec3 GameDataDrops::GetBezierPoint(float t, Vec3 start, Vec3 center, Vec3 end) {
  const float rest = 1 - t;
  return start * (rest * rest) + center * (2 * t * rest) + end * (t * t);
}

Vec2 GameDataDrops::GetBezierControllPoint(Vec2 start, Vec2 end, float along, float aside) {
  const Vec2 way = end - start;
  const Vec2 middle = start + way * along;
  const float bow = engine::Length(way) * aside;
  if (way.x == 0) return {start.x + bow, middle.y};
  if (way.y == 0) return {middle.x, start.y + bow};
  const float across = -way.x / way.y;  // the slope of a line that crosses the way at a right angle
  const float step = bow / std::sqrt(1 + across * across);
  return middle + Vec2{step, across * step};
}

int GameDataDrops::RandomNum(int from, int below) { return engine::random().rewards.Range(from, below); }
