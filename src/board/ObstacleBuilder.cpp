#include "board/ObstacleBuilder.h"

#include <utility>

#include "engine/base/Log.h"
#include "play/GameManager.h"

ObstacleBuilder::ObstacleBuilder(std::string name, int column, int row, int id)
    : _config{.name = std::move(name), .position = {column, row}, .id = id} {}

ObstacleBuilder& ObstacleBuilder::WithTarget(std::string targetName, int targetNum) {
  _config.target = {std::move(targetName), targetNum};
  return *this;
}

ObstacleBuilder& ObstacleBuilder::WithCurtainSize(int width, int height) {
  _config.curFePos = {width, height};
  return *this;
}

void ObstacleBuilder::Create() {
  if (_config.name.empty()) {
    engine::Log::Error("an obstacle for ({}, {}) has no name", _config.position.Column, _config.position.Row);
    return;
  }
  GameManager::current->AddItem(_config);
}

// --- Neither the game nor a tool calls these ---

ObstacleBuilder& ObstacleBuilder::WithID(int id) {
  _config.id = id;
  return *this;
}
