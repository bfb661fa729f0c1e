#include "play/LevelScene.h"

#include "board/PoolManager.h"
#include "core/ShakeByTween.h"
#include "engine/Camera.h"
#include "obstacles/LevelBackgroundDisplay.h"
#include "pieces/MessageFeedback.h"
#include "play/GameManager.h"
#include "tutorial/HintHand.h"

GameManager& AddLevel(engine::Camera& camera) {
  SceneObject::Make("PoolManager").Add<PoolManager>();
  GameManager& game = SceneObject::Make("GameManager").Add<GameManager>();
  game.GameCamera = camera;
  game.ShakeScreen = camera.Object().Add<ShakeByTween>();
  game.levelBackgroundDisplay = SceneObject::Make("CellBackgroundContainer").Add<LevelBackgroundDisplay>();
  AddMessageFeedback();
  SceneObject& hand = SceneObject::Make("HintHand");
  hand.Add<HintHand>();
  hand.SetActive(false);
  game.HintHandObj = hand;
  return game;
}
