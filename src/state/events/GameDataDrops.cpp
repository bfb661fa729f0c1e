#include "state/events/GameDataDrops.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/tables/ActivityRow.h"
#include "core/tables/JsonLoader.h"
#include "engine/World.h"
#include "engine/base/Random.h"
#include "engine/files/Store.h"
#include "events/tasks/TaskManager.h"
#include "events/volcano/VolcanoData.h"
#include "play/GameManager.h"
#include "state/ChosenLevel.h"
#include "state/config/ActivityManager.h"
#include "state/config/Configure.h"
#include "state/events/TaskKinds.h"
#include "state/save/GameData.h"

using engine::Vec2;
using engine::Vec3;

// --- What levels drop ---

int GameDataDrops::GetCollectItemNumByType(int type) {
  if (std::exchange(firstGetCollect, false)) collect01 = engine::store().GetInt(Configure::collect01);
  if (std::exchange(firstGetCollect2, false)) collect02 = engine::store().GetInt(Configure::collect02);
  return type == 1 ? collect01 : type == 2 ? collect02 : 0;
}

void GameDataDrops::addCollectItenNum(int type, int num) {
  ActivityCollectStateId = type;
  const int held = GetCollectItemNumByType(type) + num;
  if (type == 1) engine::store().SetInt(Configure::collect01, collect01 = held);
  if (type == 2) engine::store().SetInt(Configure::collect02, collect02 = held);
}

bool GameDataDrops::IsShowDropIconByLevel(int passLevel, int start1, int end1, int start2, int end2) {
  const auto within = [passLevel](int start, int end) {
    return passLevel >= start && (end < 1 || passLevel <= end);
  };
  return within(start1, end1) || ((start2 != 0 || end2 != 0) && within(start2, end2));
}

namespace {

bool HasOpenEvent(std::string_view kind) {
  return kind.empty() ||
         std::ranges::any_of(ActivityManager::instance()->GetActivityOpenList(), [kind](int id) {
           const Row* row = GameData::current->GetActivityInfo(id);
           return row && ActivityRow(*row).Is(kind);
         });
}

}  // namespace

bool GameDataDrops::updateDropItemNum(int passLevel, int passType, int levelType, bool justShowIcon) {
  enum Cell : std::size_t {
    Kind,
    PassType,
    Event,
    Start1,
    End1,
    Start2,
    End2,
    Chance,
    Plain,
    Difficult,
    Hard,
    Most
  };
  constexpr int kPirateKing = 3;
  if (GameData::current->SeasonTimeOver) return false;
  DropId = -1;
  for (const Row& rule : JsonLoader::instance()->LevelDropList) {
    const auto cell = [&rule](Cell place) { return rule[place].Int(); };
    const bool inRange = levelType == kPirateKing ||
                         IsShowDropIconByLevel(passLevel, cell(Start1), cell(End1), cell(Start2), cell(End2));
    const int amount = cell(levelType == 1 ? Difficult : levelType == 2 ? Hard : Plain);
    const bool lucky = RandomNum(1, 101) <= cell(Chance);
    if (cell(PassType) != passType || !inRange || amount < 1 || !lucky || !HasOpenEvent(rule[Event].Text()))
      continue;
    DropNum = std::clamp(cell(Most) - GetCollectItemNumByType(cell(Kind)), 0, amount);
    DropId = DropNum > 0 ? cell(Kind) : -1;
    if (!justShowIcon) addCollectItenNum(DropId, DropNum);
  }
  return DropId != -1;
}

// --- The daily tasks ---

void GameDataDrops::AddTasksWithQuit() {
  for (int id = 1; id < std::ssize(TasksNumList); ++id) {
    if (TasksNumList[id] == 0) continue;
    TaskManager::Instance()->UpdateTask(id, std::exchange(TasksNumList[id], 0), false);
  }
}

void GameDataDrops::AddTasksNumList(int index, int num) {
  if (GameData::current->IsTasksOpen()) TasksNumList.at(static_cast<std::size_t>(index)) += num;
}

std::string_view GameDataDrops::TaskIdToName(int id) {
  return id >= 1 && id <= kTaskKindNumber ? kTaskKinds[id - 1].name : "no task";
}

// --- The level that is played ---

int GameDataDrops::GetRealLevelNumber() const {
  if (GameData::current->HardLevelId > 0) return GameData::current->HardLevelId;
  return KindOfLevel() == LevelKind::Silver ? kSilverCoinLevel : LevelFactory::CurrentLevel.get();
}

bool GameDataDrops::IsHardLevelType() const {
  const GameManager* game = GameManager::current.get();
  return game && game->level && game->level->DifficultyLevelGrade == 1;
}

std::string GameDataDrops::GetBackgroundInfo(int) const {
  const LevelKind kind = KindOfLevel();
  const bool isAnotherRace = kind == LevelKind::Snail || kind == LevelKind::Pirate;
  return VolcanoData::Instance()->IsRacing() && !isAnotherRace ? "Chapter1/game_8" : "Chapter1/game_1";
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

const std::map<int, Row>* GameDataDrops::GetActivityListInfo(std::string_view kind) const {
  const auto& lists = JsonLoader::instance()->ActivityInfoList;
  const auto found = lists.find(std::string(kind));
  return found == lists.end() ? nullptr : &found->second;
}

const Row* GameDataDrops::GetTaskInfo(std::string_view id) const {
  const NamedRows& tasks = JsonLoader::instance()->TasksDict;
  const auto found = std::ranges::find(tasks, id, &NamedRows::value_type::first);
  return found == tasks.end() ? nullptr : &found->second;
}

const Row* GameDataDrops::GetCollectShopList(int index) const {
  return WithId(JsonLoader::instance()->CollectShopList, index + 1);
}

std::string GameDataDrops::GetCollectShopGift(int index) const {
  const int place = GetCollectShopGiftNeedNum(index);
  return place == 0 ? "" : JsonLoader::instance()->CollectShopList[place - 1][3].Text();
}

int GameDataDrops::GetCollectShopGiftNeedNum(int index) const {
  int place = 0;
  for (const Row& row : JsonLoader::instance()->CollectShopList) {
    ++place;
    if (!row[3].Text().empty() && index-- == 0) return place;
  }
  return 0;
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

// --- Neither the game nor a tool calls these ---

std::string GameDataDrops::getLevelType(int level) const {
  if (level > 9999) return "elite";
  return IsHardLevelType() ? "difficulty" : "ordinary";
}
