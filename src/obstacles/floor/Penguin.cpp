#include "obstacles/floor/Penguin.h"

#include <algorithm>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/draw/Visual.h"
#include "engine/motion/Tween.h"
#include "hud/bar/flyTarget_2Control.h"
#include "obstacles/FlySelfCollect.h"
#include "play/GameManager.h"

void Penguin::SetLocation(int _column, int _row) {
  column = _column;
  row = _row;
}

bool Penguin::IsFree() const {
  const Level& level = *GameManager::current->level;
  for (int x = column; x < column + penguinWidth; ++x) {
    for (int y = row; y < row + penguinHeight; ++y) {
      if (level.GetBlockAtLocation(x, y) || level.GetLeavesAtLocation(x, y) ||
          level.GetTopReinforceLevelBool(x, y))
        return false;
    }
  }
  return true;
}

void Penguin::CollectCheck() {
  if (Object().IsLeaving() || !IsFree()) return;
  Object().Destroy();  // first, as the pieces that it hits will ask again
  GameManager& game = *GameManager::current;
  game.level->SetPenguinAtLocation(nullptr, column, row);
  SoundManager::current()->PlayOnAudioSource(HitSound);
  for (int x = column; x < column + penguinWidth; ++x) {
    for (int y = row; y < row + penguinHeight; ++y)
      PoolManager::current->ShowEffect(Break, {static_cast<float>(x), static_cast<float>(y)});
  }
  if (penguinPic) Fly();
  game.PenguinCollect(column, row, penguinWidth, penguinHeight, ButterflyBuff);
}

void Penguin::Fly() {
  GameManager::current->SetIsFly(true, 0.83f);
  penguinPic->SetParent(Object().Parent());
  engine::SetSorting(*penguinPic, engine::SortingLayer::Effect);
  penguinPic->Get<flyTarget_2Control>()->PenguinAni();
  engine::Tween::Scale(penguinPic, 1 / static_cast<float>(std::max(penguinWidth, penguinHeight)), 1)
      .Ease(engine::Ease::InQuad);
  penguinPic->Get<FlySelfCollect>()->FlyPenguinToHeader();
}
