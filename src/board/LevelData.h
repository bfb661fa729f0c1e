#pragma once

#include <string>
#include <vector>

#include "board/Grid.h"
#include "engine/Engine.h"

// A cell with a special part: pieces enter or leave there, a rope hangs there, something stands there.
struct DropLocation {
  int column = 0, row = 0;
  std::string dropName{};  // what is placed there
  int num = 0;             // 1: the entry hands over to the next one above it

  bool operator==(const DropLocation&) const = default;
};

// A dropper feeds its cell from a list of its own, over and over.
struct DropperLocation {
  int column = 0, row = 0;
  int isShow = 0;                 // 1: the player sees it, one row above its cell
  std::vector<int> dropList{};    // codes of what it gives
  std::vector<int> dropMax{};     // pairs: a group of codes, and how many of it at most
  Ref<SceneObject> dropperObj{};  // while the level runs
  int dropIndex = 0;              // in dropList: the next one
  std::vector<int> dropNumList = std::vector<int>(dropMax.size() / 2);  // how many of each group it gave
};

// What a rocket gun collects, and where it shoots.
struct SC {
  int column = 0, row = 0;
  std::string templateName{};
  int direction = 0;
  std::string targetName{};  // a colour
  int targetNum = 0;
  int show = 0;
};

// What a level's record and its running board have in common. Cells are codes: the tables of the item factory
// say what each of them stands for.
struct LevelSettings {
  int LevelNumber = 0;
  int Columns = 9;
  int Rows = 9;
  Grid<int> Map;                 // 0: no cell, -2: a hole
  Grid<int> MapTop;              // covers over the pieces
  Grid<int> MapDown;             // layers under them
  Grid<int> MapPath;             // paths of obstacles that walk
  bool ShowHint = false;         // the level opens with a lesson
  int DifficultyLevelGrade = 0;  // 1: a hard level
  bool IsAB = false;             // the other variant of this level
  bool PreSpawnLevel = true;
  bool HideSend = false;  // teleporters are not seen

  // --- How it ends ---
  int MaxMoves = 30;
  int TimeLimit = 0;  // seconds; 0: none
  int TargetScore = 0;
  int Score2Star = 5000;
  int Score3Star = 10000;
  std::vector<std::string> ObstacleName = {"blue", "20", "red",
                                           "20"};  // objectives: name, count, name, count

  // --- What falls in ---
  int JewelTypes = 5;
  std::vector<std::string> Colors = {"blue", "green", "red", "pink", "yellow"};
  std::vector<DropLocation> DropLocations;  // entries inside the board
  std::vector<DropperLocation> DropperLocations;
  int BombDropInterval = -1;  // every so many pieces; below 1: never
  int BombPhase = 0;          // where the countdown of a bomb starts
  int ButterflyDropInterval = -1;
  int ButterflyDropMax = -1;  // -1: no limit
  int DartsDropInterval = -1;
  int DartsDropMax = -1;
  int LilipadDropInterval = -1;
  int LilipadDropLevel = 1;
  int LilipadDropMax = -1;
  int GiftboxDropInterval = -1;
  int GiftboxDropType = 1;
  int GiftboxDropLevel = 1;
  int TimeBonusInterval = 0;
  int TimeBonusType = 0;
  int TimeBonusMax = 0;

  // --- Fruit ---
  int BananaCount = 0;
  int BananaHaveMax = 1;  // at once
  bool BananaDrop = true;
  std::vector<DropLocation> FruitDrop;  // where it leaves the board

  // --- What stands on the board besides the maps ---
  std::vector<DropLocation> HorizontalRopes;
  std::vector<DropLocation> VerticalRopes;
  std::vector<DropLocation> Chrocodiles;
  std::vector<DropLocation> LeavesSpreadDrop;
  std::vector<DropLocation> AllDrop;  // items by name
  std::vector<SC> SuperCell;

  // --- Puzzles: picture (-1: none), 1 chained or 2 locked, turn of all pieces ---
  int PuzzleType = -1, PuzzleLock = 0, PuzzleDegree = 0;
  int PuzzleType2 = -1, PuzzleLock2 = 0, PuzzleDegree2 = 0;
  int PuzzleType3 = -1, PuzzleLock3 = 0, PuzzleDegree3 = 0;
  int PuzzleType4 = -1, PuzzleLock4 = 0, PuzzleDegree4 = 0;
  bool PuzzleHide = false;

  // --- Obstacles ---
  int SwitchLock = 0;  // of torches: 1 chained, 2 locked
  int DuckMaxNum = 10;
  int DuckTotalNum = 0;
  std::string DuckType;  // what ducks, sunflowers and thickets give
  int ArrowHitMax = 999;
  int FortHitMax = 999;
  std::string Lottery;
  int GrassBallTotalNum = 999;

  // --- Carried along; no rule reads them ---
  bool IsBlocks = true;
  float LaserRatio = 1;
  int TrophyNum = 9999;
  int SpreadCountLossCondition = 0;
  std::string PType1, PType2, PType3;
  int CurtainX = 0, CurtainY = 0;
};

// A level as the catalogue describes it.
struct LevelData : LevelSettings {
  std::vector<int> ObstacleLevel;  // which objective rockets fly to first; the lowest wins
  int RealColumns = 8;             // width that the camera shows; 0: that of the board
  float FixColumns = -0.5f;        // how far the camera stands aside, in cells
};
