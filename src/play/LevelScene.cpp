#include "play/LevelScene.h"

#include <algorithm>

#include "board/PoolManager.h"
#include "core/effects/ShakeByTween.h"
#include "engine/World.h"
#include "engine/device/Screen.h"
#include "engine/draw/Camera.h"
#include "obstacles/ground/LevelBackgroundDisplay.h"
#include "pieces/feedback/MessageFeedback.h"
#include "play/GameManager.h"
#include "play/LevelLoss.h"
#include "tutorial/guide/HintHand.h"

namespace {

// A level ends when the board has slid out of the picture. In the same time it also leaves a wide window, and
// whoever makes the window wider afterwards doesn't meet it there.
class WayOut : public Component, private engine::Posing {
 protected:
  void Created() override { Object().posing = this; }
  void Destroyed() override { Object().posing = nullptr; }

 private:
  void PoseFor(engine::Pose& pose) const override {
    const Ref<GameManager> game = GameManager::current;
    if (!game || !game->level) return;
    const float home = game->cameraLocation.x + game->level->FixColums;
    const float end = game->cameraLocation.x + static_cast<float>(game->level->getGridLength()) + 4;
    const float share = std::clamp((Object().Position().x - home) / (end - home), 0.f, 1.f);
    const float beside = static_cast<float>(engine::screen().margins.left) / game->GameCamera->ToPixels().d;
    pose.offset.x += share * beside;
  }
};

}  // namespace

GameManager& AddLevel(engine::Camera& camera) {
  SceneObject::Make("PoolManager").Add<PoolManager>();
  GameManager& game = SceneObject::Make("GameManager").Add<GameManager>();
  game.Object().Add<LevelLoss>();
  game.GameCamera = camera;
  camera.Object().Add<WayOut>();
  game.ShakeScreen = camera.Object().Add<ShakeByTween>();
  game.levelBackgroundDisplay = SceneObject::Make("CellBackgroundContainer").Add<LevelBackgroundDisplay>();
  AddMessageFeedback();
  game.HintHandObj = HintHand::Make();
  return game;
}
