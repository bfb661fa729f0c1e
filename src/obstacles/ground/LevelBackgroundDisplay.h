#pragma once

#include <array>
#include <string>
#include <vector>

#include "board/Grid.h"
#include "engine/Engine.h"

class Level;

// The ground of a board: a tile under each cell, and a rim that closes round any shape and round its holes.
// All of it lies below this object.
class LevelBackgroundDisplay : public Component {
 public:
  std::array<std::string, 3> cellBackground = {"UI/TileLayer/cell_even", "UI/TileLayer/cell_odd",
                                               "UI/TileLayer/passage"};
  Grid<Ref<SceneObject>> backgroundNodeList;  // none where no piece can stand

  // Answers all tiles, column by column: passages, too, around which the rim runs.
  std::vector<Ref<SceneObject>> CreateBackGround(const Level& level);
  // Unseen teleporters carry pieces across gaps in the board: these look like passages, too.
  void ShowUnseenWays(const Level& level);
  Ref<SceneObject> GetNode(int row, int column) const { return backgroundNodeList.Get(column, row); }

 private:
  std::vector<Ref<SceneObject>> CreateMain(const Level& level);
  void CreateBorder(const Level& level);
  Ref<SceneObject> AddTile(const std::string& tile, int column, int row);
  void AddSides(int column, int row);
  void AddCorner(int column, int row);
  void AddRim(const std::string& piece, engine::Vec2 place, int quarterTurns);
};
