#pragma once

#include <optional>
#include <string>

#include "board/Cell.h"

// What shall be placed on the board, and how:
// `GameManager::current->AddItem({.name = "Leaves", .position = {column, row}});`
struct ObstacleConfig {
  struct ObstacleTarget {
    std::string targetName{};
    int targetNum = 0;
  };

  std::string name;
  Cell position{};
  int id = -1;
  std::optional<ObstacleTarget> target{};  // what a curtain or gun collects
  int direction = 1;
  bool playAdmissionAnimation = false;
  Cell curFePos{2, 2};          // width and height of a curtain
  bool IsSucculentDie = false;  // grows where another one has gone
};

// Puts such a wish together step by step.
class ObstacleBuilder {
 public:
  ObstacleBuilder(std::string name, int column, int row, int id = -1);

  ObstacleBuilder& WithTarget(std::string targetName, int targetNum);
  ObstacleBuilder& WithCurtainSize(int width, int height);
  void Create();

 private:
  ObstacleConfig _config;

 public:
  // --- Neither the game nor a tool calls these ---
  ObstacleBuilder& WithID(int id);
};
