#include "play/LevelScene.h"

#include "board/PoolManager.h"
#include "engine/Camera.h"
#include "play/GameManager.h"

GameManager& AddLevel(engine::Camera& camera) {
  SceneObject::Make("PoolManager").Add<PoolManager>();
  GameManager& game = SceneObject::Make("GameManager").Add<GameManager>();
  game.GameCamera = camera;
  return game;
}
