#include "board/PathDataManager.h"

#include <algorithm>

#include "board/Level.h"
#include "board/ObstacleBuilder.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"
#include "obstacles/BoardHold.h"
#include "obstacles/floor/Succulent.h"
#include "obstacles/floor/SucculentLand.h"
#include "obstacles/walkers/Grass.h"
#include "obstacles/walkers/WeederEnd.h"
#include "obstacles/walkers/WeederStart.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"

namespace {

constexpr int kSucculentId = 28;

template <class List, class Value>
bool Contains(const List& list, const Value& value) {
  return std::ranges::find(list, value) != list.end();
}

// Answers true the first time only.
template <class List, class Value>
bool Claim(List& list, const Value& value) {
  if (Contains(list, value)) return false;
  list.emplace_back(value);
  return true;
}

template <class T>
Ref<T> Find(const std::map<int, Ref<T>>& registered, int id) {
  const auto found = registered.find(id);
  return found == registered.end() ? nullptr : found->second;
}

template <class T>
std::vector<Ref<T>> Standing(const std::map<int, Ref<T>>& registered) {
  std::vector<Ref<T>> all;
  for (const auto& [id, each] : registered) {
    if (each) all.push_back(each);
  }
  return all;
}

}  // namespace

Ref<PathDataManager> PathDataManager::Instance() {
  static constexpr Current<PathDataManager> running;
  if (running || !GameManager::current) return running;
  PathDataManager& made = GameManager::current->Object().Add<PathDataManager>();
  running = &made;
  return made;
}

void PathDataManager::Init() {
  Weeder_pathDataDic.clear();
  PathObjs.clear();
  GrassPathDatas.clear();
  WaitDelectWeeder.clear();
  _grassDic.clear();
  _weederHeards.clear();
  _weederEnds.clear();
  succulentLandDic.clear();
  IsHaveSucculentHitCount = 0;
  InitFeather();
}

void PathDataManager::OnStartGame() {
  for (const Ref<WeederStart>& head : weederHeards()) head->StartGame();
}

// --- Weeders and their grass ---

void PathDataManager::AddWeederHeard(int pathId, const Ref<WeederStart>& head) {
  _weederHeards.emplace(pathId, head);
}

void PathDataManager::AddWeederEnd(int pathId, const Ref<WeederEnd>& end) {
  _weederEnds.emplace(pathId, end);
}

Ref<WeederEnd> PathDataManager::GetWeederEnd(int pathId) const { return Find(_weederEnds, pathId); }

std::vector<Ref<WeederStart>> PathDataManager::weederHeards() const { return Standing(_weederHeards); }

std::vector<Ref<WeederEnd>> PathDataManager::weederEnds() const { return Standing(_weederEnds); }

void PathDataManager::AddGrass(int grassId, const Ref<Grass>& grassData) {
  grassData->PathId = grassId;
  Claim(_grassDic[grassId], grassData);
}

std::vector<Ref<Grass>> PathDataManager::GetGrassList(const std::vector<int>& pathIds) const {
  if (pathIds.empty()) engine::Log::Error("grass was asked for without a path");
  std::vector<Ref<Grass>> all;
  for (const int id : pathIds) {
    const auto grass = _grassDic.find(id);
    if (grass != _grassDic.end()) all.insert(all.end(), grass->second.begin(), grass->second.end());
  }
  return all;
}

// --- Succulents ---

void PathDataManager::AddSucculentLand(int pathId, const Ref<SucculentLand>& succulentLand) {
  if (!succulentLandDic.emplace(pathId, succulentLand).second) return;
  const Ref<Block> block = GameManager::current->level->GetBlockAtLocation(pathId / 100, pathId % 100);
  if (block && block->Object().Get<Succulent>()) succulentLand->isHaveBlock = true;
}

void PathDataManager::SetSucclentLandState(int id, bool state) {
  if (const Ref<SucculentLand> land = Find(succulentLandDic, id)) land->isHaveBlock = state;
}

// Grows one plant on a free piece of its ground.
void PathDataManager::RandomLandCteate() {
  const Level& level = *GameManager::current->level;
  std::vector<int> free;
  for (const auto& [id, land] : succulentLandDic) {
    if (!land || !land->Object().ActiveInScene() || land->isHaveBlock || land->ishit) continue;
    if (level.GetBlockAtLocation(id / 100, id % 100) || level.GetTopReinforceLevelBool(id / 100, id % 100))
      continue;
    const Ref<Jewel> jewel = level.GetJewel(id / 100, id % 100);
    if (!jewel || (!jewel->isBlock() && !jewel->IsFruit)) free.push_back(id);
  }
  if (free.empty()) return;
  const int id = free[engine::random().board.Range(0, static_cast<int>(free.size()))];
  const Ref<SucculentLand> land = succulentLandDic[id];
  land->CurrentJewelOnHit();
  if (const Ref<Jewel> stays = level.GetJewel(id / 100, id % 100); stays && !stays->IsDestroyed) return;
  GameManager::current->AddItem(
      {.name = "Succulent", .position = {id / 100, id % 100}, .id = kSucculentId, .IsSucculentDie = true});
  land->isHaveBlock = true;
}

Steps PathDataManager::SucculentMoveSpread() {
  const Ref<Configure> settings = Configure::instance();
  if (_spreading || (settings && settings->AutoRunLevelTestPass)) co_return;
  _spreading = true;
  struct Guard {
    bool& flag;
    ~Guard() { flag = false; }
  } const guard{_spreading};
  const TurnHold turn;
  co_await Until([] { return GameManager::current->IsLanded && GameManager::current->AllowMove; });
  if (IsHaveSucculentHitCount < 1) {
    RandomLandCteate();
    GameManager::current->SetIsLanded(false);  // pieces may slide in below the new plant
    GameManager::current->CheckProcessMatch();
  }
  IsHaveSucculentHitCount = 0;
}

// --- Feathers ---

bool PathDataManager::IsFeatherCanMove(Cell pos) { return Claim(FeatherMovePosList, pos); }

bool PathDataManager::IsFeatherHave(int col, int row) const {
  return Contains(FeatherMovePosList, Cell{col, row});
}

bool PathDataManager::IsAllHave(const std::vector<Ref<Jewel>>& poslist) const {
  return !poslist.empty() && std::ranges::all_of(poslist, [this](const Ref<Jewel>& jewel) {
    return IsFeatherHave(jewel->column, jewel->row);
  });
}

void PathDataManager::InitFeather() { FeatherMovePosList.clear(); }

// --- Neither the game nor a tool calls these ---

void PathDataManager::AddWeederPathData(int pathId, MapPathData mapPathData) {
  Claim(Weeder_pathDataDic[pathId], mapPathData);
}

std::vector<MapPathData> PathDataManager::GetHeadPathData(int pathId) const {
  const auto path = Weeder_pathDataDic.find(pathId);
  if (path != Weeder_pathDataDic.end()) return path->second;
  engine::Log::Error("the weeder's path {} has no cells", pathId);
  return {};
}

std::vector<MapPathData> PathDataManager::GetTailPathData(int pathId) const {
  std::vector<MapPathData> path = GetHeadPathData(pathId);
  std::ranges::reverse(path);
  return path;
}

Ref<WeederStart> PathDataManager::GetWeederHeard(int pathId) const { return Find(_weederHeards, pathId); }

PathDataManager::PathObjects PathDataManager::GetWeederPathObj(int pathId) const {
  const auto objects = PathObjs.find(pathId);
  if (objects != PathObjs.end()) return objects->second;
  engine::Log::Error("the weeder's path {} has no grass", pathId);
  return {};
}

bool PathDataManager::IsGrassPathNotUsed(int pathId, Cell pathPos) {
  return Claim(GrassPathDatas[pathId], pathPos);
}

bool PathDataManager::IsHeadWeederPath(int pathId) const { return !Weeder_pathDataDic.contains(pathId); }

void PathDataManager::AddWeederPathData(int pathId, std::vector<MapPathData> mapPathDatas,
                                        PathObjects pathObjs) {
  if (!IsHeadWeederPath(pathId) || mapPathDatas.empty() || pathObjs.empty()) return;
  Weeder_pathDataDic.emplace(pathId, std::move(mapPathDatas));
  PathObjs.emplace(pathId, std::move(pathObjs));
}

bool PathDataManager::IsDelected(std::string_view weederName) { return !Claim(WaitDelectWeeder, weederName); }
