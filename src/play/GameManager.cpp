#include "play/GameManager.h"

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "board/PoolManager.h"
#include "core/ControlKit.h"
#include "engine/Camera.h"
#include "engine/Clock.h"
#include "engine/Tween.h"
#include "engine/World.h"
#include "hud/Header.h"
#include "state/Configure.h"
#include "state/GameData.h"

void GameManager::Created() {
  current = this;
  if (GameHeaderObj) gameHeader = GameHeaderObj->Get<Header>();
}

void GameManager::Started() {
  if (ControlKit* hand = ControlKit::current.get())
    hand->OnSwipe = [this](Actions action) { OnSwipe(action); };
  StartGame();
}

void GameManager::StartGame() {
  const Ref<GameData> player = GameData::instance();
  const Ref<Configure> settings = Configure::instance();
  PoolManager& pool = *PoolManager::current;
  pool.JewelLockIds.clear();

  level = LevelFactory::GetLevel(player->GetRealLevelNumber());
  if (static_cast<int>(level->Colors.size()) > level->JewelTypes) level->Colors.resize(level->JewelTypes);
  pool.UpdateColor(level->Colors, level->ObstacleName);
  adjustCamera();

  testMode = settings->AutoRunLevel || settings->AutoRunLevelTestPass;
  hintDelay = testMode ? testModeHintDelay : player->openedLevel == 1 ? 3 : 5;
  GameRunning = allowHint = true;
  SetIsLanded(false);
  GameMode = GameModes::Play;
}

// The board fills the width of a tall screen and the height of a broad one.
void GameManager::adjustCamera() {
  cameraLocation = {static_cast<float>(level->Columns) * 0.5f - 0.5f, static_cast<float>(level->Rows) * 0.5f,
                    -9};
  if (!GameCamera) return;
  const float aspect = GameCamera->Aspect();
  int cells = level->RealColums != 0 ? level->RealColums : level->Columns;
  float size = (static_cast<float>(cells) + 0.4f) * 0.5f / aspect;
  if (aspect > 0.67f) {
    if (level->Rows >= 10) cells = level->Rows;
    size = (static_cast<float>(cells) + 0.4f) / 1.32f;
  }
  GameCamera->size = size / ShowScale;
  engine::Tween::Zoom(GameCamera, size, ShowMoveTime);

  const bool banner = Configure::instance()->banner_inlevel == 1 && GameData::instance()->firstPay == 0;
  const float height = level->Rows == 9 || level->Rows == 10 ? (banner ? 3.6f : 4)
                       : level->Rows == 11                   ? (banner ? 4.4f : 4.5f)
                                                             : (banner ? 3.1f : 3.5f);
  GameCamera->Object().SetPosition({cameraLocation.x + level->FixColums, height, -9});
}

void GameManager::Update() {
  const double now = engine::clock().Now();
  if (IsButterflyFly != 0 && now > ButterflyLastTime + ButterflyTravelTime) IsButterflyFly = 0;
  if (lastIsFlyTime > 0 && now - lastIsFlyTime >= curIsFlyTime && IsLanded) {
    lastIsFlyTime = -1;
    IsFly = false;
    CheckProcessMatch();
  }
  if (GameMode == GameModes::Paused) return;
  shakeWaitTime += engine::clock().Delta();
  if (GameRunning) DropJewels();
}
