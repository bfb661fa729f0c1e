#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "board/Cell.h"
#include "engine/Engine.h"

class Grass;
class Jewel;
class SucculentLand;
class WeederEnd;
class WeederStart;

// A cell of a path, and the shape of the path there.
struct MapPathData {
  int column = -1, row = -1;
  int Type = 0;

  bool operator==(const MapPathData&) const = default;
};

// What obstacles of one level know of each other when they live on more than a cell: the paths that weeders
// mow, the grounds that succulents grow on, the cells that feathers fly to.
class PathDataManager : public Component {
 public:
  using PathObjects = std::map<int, Ref<SceneObject>>;  // by row + column * 100

  static Ref<PathDataManager> Instance();  // of the running level

  void Init();         // for a new level
  void OnStartGame();  // everything stands: weeders start

  // --- Weeders and their grass ---
  std::map<int, std::vector<MapPathData>> Weeder_pathDataDic;
  std::map<int, PathObjects> PathObjs;
  std::map<int, std::vector<Cell>> GrassPathDatas;
  std::vector<std::string> WaitDelectWeeder;
  void AddWeederHeard(int pathId, const Ref<WeederStart>& head);
  void AddWeederEnd(int pathId, const Ref<WeederEnd>& end);
  Ref<WeederEnd> GetWeederEnd(int pathId) const;
  std::vector<Ref<WeederStart>> weederHeards() const;
  std::vector<Ref<WeederEnd>> weederEnds() const;
  void AddGrass(int grassId, const Ref<Grass>& grassData);
  std::vector<Ref<Grass>> GetGrassList(const std::vector<int>& pathIds) const;

  // --- Succulents ---
  std::map<int, Ref<SucculentLand>> succulentLandDic;  // by row + column * 100
  int IsHaveSucculentHitCount = 0;                     // in this move
  void AddSucculentLand(int pathId, const Ref<SucculentLand>& succulentLand);
  void SetSucclentLandState(int id, bool state);
  void RandomLandCteate();
  Steps SucculentMoveSpread();

  // --- Feathers: a cell is taken once a move ---
  std::vector<Cell> FeatherMovePosList;
  bool IsFeatherCanMove(Cell pos);  // true once
  bool IsFeatherHave(int col, int row) const;
  bool IsAllHave(const std::vector<Ref<Jewel>>& poslist) const;
  void InitFeather();

 private:
  bool _spreading = false;
  std::map<int, std::vector<Ref<Grass>>> _grassDic;
  std::map<int, Ref<WeederStart>> _weederHeards;
  std::map<int, Ref<WeederEnd>> _weederEnds;

 public:
  // --- Neither the game nor a tool calls these ---
  void AddWeederPathData(int pathId, MapPathData mapPathData);
  std::vector<MapPathData> GetHeadPathData(int pathId) const;
  std::vector<MapPathData> GetTailPathData(int pathId) const;
  Ref<WeederStart> GetWeederHeard(int pathId) const;
  PathObjects GetWeederPathObj(int pathId) const;
  bool IsGrassPathNotUsed(int pathId, Cell pathPos);  // true once
  bool IsHeadWeederPath(int pathId) const;            // nobody has found this path yet
  void AddWeederPathData(int pathId, std::vector<MapPathData> mapPathDatas, PathObjects pathObjs);
  bool IsDelected(std::string_view weederName);  // false once
};
