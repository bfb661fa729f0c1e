#include "play/LevelScene.h"

#include "board/PoolManager.h"
#include "core/effects/ShakeByTween.h"
#include "engine/draw/Camera.h"
#include "obstacles/ground/LevelBackgroundDisplay.h"
#include "pieces/feedback/MessageFeedback.h"
#include "play/GameManager.h"
#include "play/LevelLoss.h"
#include "tutorial/guide/HintHand.h"

GameManager& AddLevel(engine::Camera& camera) {
  SceneObject::Make("PoolManager").Add<PoolManager>();
  GameManager& game = SceneObject::Make("GameManager").Add<GameManager>();
  game.Object().Add<LevelLoss>();
  game.GameCamera = camera;
  game.ShakeScreen = camera.Object().Add<ShakeByTween>();
  game.levelBackgroundDisplay = SceneObject::Make("CellBackgroundContainer").Add<LevelBackgroundDisplay>();
  AddMessageFeedback();
  game.HintHandObj = HintHand::Make();
  return game;
}
