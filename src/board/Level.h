#pragma once

#include <array>
#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "board/Cell.h"
#include "board/LevelData.h"
#include "board/Match.h"

class BananaArrowControl;
class Block;
class Curtain;
class CurtainFe;
class EleBlueBerryJam;
class EleTile;
class Ghost;
class Jewel;
class Leaves;
class Penguin;
class RocketGun;
class Teleporter;
class Torch;
class TorchSwitch;
struct MapPathData;

// Tells, for a cell that a penguin covers, in which cell the penguin has its lower left corner.
struct PenguinLocation {
  int column = 0, row = 0;
  int isSet = 0;  // 0: no penguin

  bool operator==(const PenguinLocation&) const = default;
};

// The board of the level that is played: its cells, what stands on them, and the objectives. Pieces are no
// part of it; the pools know which one stands on a cell.
class Level : public LevelSettings {
 public:
  static constexpr int kMostColumns = 11;  // layers of objects are as large as the largest board

  explicit Level(const LevelData& data = {});
  Level(const Level&) = delete;

  // --- Settings that the record names otherwise ---
  std::vector<int> ObstacleLev;
  int RealColums = 0;
  float FixColums = 0;

  // --- What stands on the cells ---
  Grid<Ref<Block>> BlockMap;
  Grid<Ref<Block>> BlockMapTop;  // covers
  Grid<Ref<Ghost>> GhostMap;
  Grid<Ref<Leaves>> LeaveMap;
  Grid<bool> LeavesSpreadMap;
  Grid<Ref<Penguin>> PenguinMap;  // each penguin is entered at its lower left cell only
  Grid<PenguinLocation> PenguinCoverMap;
  Grid<Ref<EleTile>> TileMap;
  Grid<Ref<EleBlueBerryJam>> BlueBerryJamMap;
  Grid<bool> ButterflyAttackMap;

  std::vector<Ref<Teleporter>> teleporters;
  std::vector<Ref<Curtain>> curtains;
  std::vector<Ref<CurtainFe>> CurtainFes;
  std::vector<Ref<RocketGun>> rocketguns;
  std::vector<Ref<BananaArrowControl>> ArrowEffects;
  std::vector<Ref<Torch>> torches;
  std::vector<Ref<TorchSwitch>> torchSwitches;
  std::vector<Cell> EleIcepos;     // where grass may still grow
  std::vector<Cell> AllEleIcepos;  // where grass was sent already

  // --- Counters ---
  bool IsGameStart = false;
  int MovesLeft = 0;  // the moves that were left when the level ended
  int TimeLeft = 0;
  int BananaLeft = 0;     // fruits that have yet to fall onto the board
  int BananaLeftAll = 0;  // fruits that the player has yet to collect
  int LilipadDropCur = 0;
  int ButterflyDropCur = 0;
  int DartsDropCur = 0;
  int TimeBonusLeft = 0;     // new pieces until the next one that brings more moves
  int TimeBounsCurDrop = 0;  // pieces that brought more moves, so far
  int LeavesSpreadNum = 0;   // cells with spreading leaves
  int BlocksLeft = 0, PuzzleLeft = 0, RubberDuckLeft = 0;
  int RubberDuckFly = 0, GrassBallFly = 0, ParrotFly = 0;
  int DuckNum = 0;    // ducks above the water
  int DuckInNum = 0;  // ducks that have dived in this move
  int SunflowerNum = 0, SunflowerTotalNum = 0;
  bool BananaTargetOpen = false, PuzzleTargetOpen = false;

  // The four objectives: what is asked for, how much of it is left, and how much it was at first. The level
  // counts them, and the top bar only shows them.
  std::string ObstacleName1, ObstacleName2, ObstacleName3, ObstacleName4;
  int ObstacleNum = 0, ObstacleNum2 = 0, ObstacleNum3 = 0, ObstacleNum4 = 0;
  int ObstacleNumMax = 0, ObstacleNum2Max = 0, ObstacleNum3Max = 0, ObstacleNum4Max = 0;
  struct Objective {
    const std::string& name;
    int left, all;
  };
  std::array<Objective, 4> Objectives() const;
  void SetObjectives();  // takes the objectives from `ObstacleName`, with nothing counted yet
  int Left(std::string_view objective) const;  // what is left to do; 0 if the level doesn't ask for it
  // Obstacles and pieces call `ReportCleared` and `Recount`, which tell the top bar, too.
  void Count(std::string_view objective, int units);
  void SetLeft(std::string_view objective, int left);

  // What the obstacles of a kind share for the length of a level, in a type of their own:
  // `++level.State<Volleys>().inFlight`. It is made when first asked for.
  template <class T>
  T& State() {
    std::shared_ptr<void>& state = _states[typeid(T)];
    if (!state) state = std::make_shared<T>();
    return *static_cast<T*>(state.get());
  }

  void InitLevel();  // pairs teleporters, torches and switches, once all of them stand
  int getGridLength() const { return Columns > Rows ? Columns : Rows; }
  bool Has(int column, int row) const { return column >= 0 && row >= 0 && column < Columns && row < Rows; }

  // --- What is on a cell ---
  Ref<Jewel> GetJewel(int column, int row) const;
  // The cover of the cell if it has one, else its obstacle.
  Ref<Block> GetBlockAtLocation(int column, int row) const;
  Ref<Ghost> GetGhostAtLocation(int column, int row) const;
  Ref<Leaves> GetLeavesAtLocation(int column, int row) const;
  Ref<Leaves> GetLeavesColorAtLocation(int column, int row) const;  // only leaves that have a colour
  bool CheckLeavesHitLiveAtLocation(int column, int row, int checkMinLev) const;
  Ref<Penguin> GetPenguinAtLocation(int column, int row) const;
  PenguinLocation GetPenguinCoverAtLocation(int column, int row) const;
  bool GetTileAtLocation(int column, int row) const;
  bool GetBlueBerryJamAtLocation(int column, int row) const;
  Ref<EleBlueBerryJam> GetBlueBerryJamLocation(int column, int row) const;
  Ref<Teleporter> GetTeleporterAtLocation(int column, int row) const;
  Ref<BananaArrowControl> GetBananaAtLocation(int column, int row) const;
  bool IsButterflyAttacking(int column, int row) const;

  // --- Codes of a cell ---
  // The code of the cell in the level's map, or that of the teleporter which lets pieces out there.
  int getLevelMapItemAtLocation(int column, int row) const;
  int getLevelMapCodeAtLocation(int column, int row) const;   // -1 outside the board
  int getLevelMapCodeAtLocation2(int column, int row) const;  // -2 outside the board
  void setLevelMapCodeAtLocation(int code, int column, int row);
  int GetTopReinforceLevel(int column, int row) const;
  int GetDownReinforceLevel(int column, int row) const;
  bool GetTopReinforceLevelBool(int column, int row) const;
  void SetTopReinforceLevel(int column, int row, int id);
  void setTopMapCodeAtLocation(int code, int column, int row);
  int GetMapPathNum(int column, int row) const;
  std::vector<MapPathData> GetMapPathList(const std::vector<int>& GrassIds) const;
  bool IsID_Cell(int id, int column, int row) const;
  bool IsNullCell(int column, int row) const;  // true where the board has no cell, or a hole
  bool IsPuzzleId(int column, int row) const;
  bool IsLockJewel(int column, int row) const;
  bool IsClouds(int column, int row) const;
  bool IsUnrivaled(int column, int row) const;  // true if nothing may aim at the cell
  bool getMapIsUnbreakable(int column, int row) const;
  bool isSeamlessByLocation(int column, int row, int type) const;
  MapPathData GetEndObjPos(int IdType) const;  // the column is -1 if there is none

  // --- May a piece move here ---
  bool IsCellLocked(int column, int row) const;
  bool IsCellEmpty(int column, int row) const;  // a piece may fall into the cell now
  // A piece may slide in from the side, because none comes from above.
  bool AllowSideMove(int column, int row) const;
  bool IsFallenThrough(int column, int row) const;  // a piece is on its way across it, to a cell below
  bool GetVerticalHaveMoveJewel(int column, int row) const;
  bool TeleportersLanded() const;

  // --- Obstacles come and go ---
  void SetBlockLocation(const Ref<Block>& block, int column, int row);
  void SetBlockMapTopLocation(const Ref<Block>& block, int column, int row);
  void SetGhostLocation(const Ref<Ghost>& ghost, int column, int row);
  void SetLeavesLocation(const Ref<Leaves>& leaves, int column, int row);
  void SetLeavesAtLocationNull(int column, int row);
  void SetTileLocation(const Ref<EleTile>& tile, int column, int row);
  void SetTileAtLocationNull(int column, int row);
  void SetBlueBerryJamLocation(const Ref<EleBlueBerryJam>& jam, int column, int row);
  void SetBlueBerryJamAtLocationNull(int column, int row);
  void SetPenguinAtLocation(const Ref<Penguin>& penguin, int column, int row);
  void SetPenguinLocation(const Ref<Penguin>& penguin, int column, int row, int Width, int Height);
  void AddTeleporter(const Ref<Teleporter>& teleporter);
  void AddCurtain(const Ref<Curtain>& curtain);
  void AddCurtainFe(const Ref<CurtainFe>& curtain);
  void AddSuperCell(const Ref<RocketGun>& rocketgun);
  void AddArrowEffect(const Ref<BananaArrowControl>& arrow);
  void AddTorch(const Ref<Torch>& torch);
  void AddTorchSwitch(const Ref<TorchSwitch>& torchSwitch);
  Ref<Torch> GetTorchByCode(int code) const;
  std::vector<Ref<Torch>> GetTorchIsOn() const;

  // --- Leaves, jam and leaves that spread ---
  bool CanLeavesAtLocation(int column, int row) const;
  bool GetBlueBerryJamAtLocationNull(int column, int row) const;  // true if jam may spread to the cell
  void SetLeavesSpreadLocation(bool have, int column, int row);
  bool GetLeavesSpreadAtLocation(int column, int row) const;
  bool CanLeavesSpreadAtLocation(int column, int row) const;  // FALSE where spreading leaves may come
  // True where a blast along a line goes on carrying leaves, or takes some along.
  bool GetLeavesSpreadAtLocationOne(int column, int row) const;
  bool GetLeavesSpreadCanMove(int column, int row) const;
  bool GetLeavesSpreadAtLocationBomb(int column, int row, bool big) const;

  // --- Objectives ---
  bool IsLevelCompleted() const;
  bool MapContainsBlocks() const;  // true while some objective is open
  bool IsLevelType(std::string_view name) const;
  // What is left of the objective; 999 if the level has none of that name.
  int IsLevelTypeOutNum(std::string_view name) const;
  const std::vector<std::string>& GetObstacleNameList() const { return ObstacleName; }
  bool IsObstacleCrateList(std::string_view obs) const;
  bool IsObstacleJewelList(const Ref<Jewel>& jewel) const;
  bool IsObstacleLeavesList() const;
  int GetMapColorCrateNum() const;
  int GetTopMapContains() const;
  // Sends what was cleared at `place` to a curtain or a gun that waits for it.
  void CurtainsCollect(std::string_view breakName, engine::Vec3 place);
  void CurtainFesCollect(std::string_view breakName, engine::Vec3 place);

  bool IsPuzzleSolved() const;
  bool IsPuzzle2Solved() const;
  bool IsPuzzle3Solved() const;
  bool IsPuzzle4Solved() const;
  void RevealPuzzles();
  void RevealPuzzles2();
  void RevealPuzzles3();
  void RevealPuzzles4();
  int GetMapContainsPuzzle() const;  // pieces of all puzzles that are not solved yet

  // --- Matches ---
  const MatchList& FindAllMatches();                       // the answer is valid until the next search
  Match FindBestMatch(int startId = 0, int targetId = 0);  // with the ids of two swapped pieces, or 0
  void ClearStaleMergerFlags();
  bool JewelParticipatesInColorMatch(const Ref<Jewel>& j) const;
  static void AddCrossMatch(Match& bestMatch, const Match& crossMatch);
  // The id of the piece that both matches share; 0: none.
  static int GetCrossMatchId(const Match& match1, const Match& match2);

  // --- Possible moves ---
  std::vector<Match> PossibleMoves() const;
  Match GetHintList();  // any possible move, drawn by its worth and chance; empty if there is none
  void AppendMovesOf(const Ref<Jewel>& jewel, std::vector<Match>& moves) const;
  void getdPossibeMovesList(const Ref<Jewel>& jewel, std::vector<Match>& HintList) const;
  void AppendManualPowerUpTapHints(std::vector<Match>& hintList) const;
  bool checkPossibleMove(Match& chain) const;
  bool checkPossibleMoveByTwoJewel(const Ref<Jewel>& MoveOne, const Ref<Jewel>& MoveTwo) const;
  bool WouldSwapCreateValidColorMatch(const Ref<Jewel>& moveOne, const Ref<Jewel>& moveTwo) const;
  int CountColorLineAfterSwap(const Ref<Jewel>& moveOne, const Ref<Jewel>& moveTwo, int col, int row,
                              std::string_view tag, bool horizontal) const;
  Ref<Jewel> GetJewelAfterSwap(int col, int row, const Ref<Jewel>& moveOne, const Ref<Jewel>& moveTwo) const;
  bool IsHintColorCell(const Ref<Jewel>& j, std::string_view tag) const;
  bool IsSameTagForHint(const Ref<Jewel>& baseJewel, const Ref<Jewel>& other) const;
  Match getNeighbors(int column, int row, bool cross) const;

  // --- Cells around a cell, in random order ---
  // The cells of 5 x 5 around it, or of 7 x 7.
  std::vector<Cell> GetNeighborCellsBomb(int column, int row, bool big) const;
  std::vector<Cell> GetNeighborCells(int column, int row, bool cross) const;
  static void ShuffleNeighbors(std::vector<Cell>& neighbors);  // no cell keeps its place in the list

  // --- Random picks. A list has `number` entries; where there are too few pieces, the last ones are none ---
  std::string GetRandomJewelColor() const;
  int GetColorCrateIndex() const;
  Ref<Jewel> GetRandomNonePowerUpJewel() const;
  Ref<Jewel> GetRandomNonePowerUpJewel(bool NotUnrivaled) const;
  // A plain jewel that nothing holds and that carries nothing. Marks it as the target of a flyer.
  Ref<Jewel> GetRandomNonePowerUpJewelWithoutChain() const;
  Ref<Jewel> GetRandomPowerUpJewelIf(const std::function<bool(const Jewel&)>& accepts) const;
  std::vector<Ref<Jewel>> GetRandomNonePowerUpJewelList(int number) const;
  // The next three mark the pieces that they pick as targets of a flyer.
  std::vector<Ref<Jewel>> GetRandomNonePowerUpJewelList2(int number, std::string_view outColor) const;
  std::vector<Ref<Jewel>> GetRandomNonePowerUpJewelList3(int number, std::string_view outColor) const;
  std::vector<Ref<Jewel>> GetRandomNonePowerUpJewelListTop(int number, std::string_view outColor) const;
  std::vector<Cell> GetRandomGrassBall(int number);
  std::vector<Cell> GetAllValidPositions() const;

 private:
  struct Slot {
    std::string& name;
    int &left, &all;
  };
  std::array<Slot, 4> Slots();

  MatchList matchListNew;
  std::map<std::type_index, std::shared_ptr<void>> _states;

 public:
  // --- Neither the game nor a tool calls these ---
  void PrintMap() const;  // writes the pieces on the cells to the log
  bool isSeamlessByLocation2(int column, int row, int type, int type2) const;
  bool isSeamlessByLocation_Puzzle(int column, int row, int type) const;
  int GetMapContainsLeaves() const;
  Cell GetRandomEmptyCell() const;
  Ref<Jewel> GetRandomPowerUpJewel() const;
  bool IsObstacleLastOne(std::string_view obs) const;
  bool IsNotSameTagForHint(const Ref<Jewel>& baseJewel, const Ref<Jewel>& other) const {
    return !IsSameTagForHint(baseJewel, other);
  }
  Ref<Jewel> GetRandomPowerUpJewel(bool NotUnrivaled) const;
};
