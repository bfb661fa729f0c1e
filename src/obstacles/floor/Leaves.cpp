#include "obstacles/floor/Leaves.h"

#include "board/Level.h"
#include "board/ObstacleBuilder.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/draw/Sprite.h"
#include "obstacles/Block.h"
#include "obstacles/ObstacleCollect.h"
#include "pieces/Jewel.h"
#include "play/GameManager.h"

// --- Onto the floor ---

void Leaves::SetLocation(int _column, int _row) {
  column = _column;
  row = _row;
  const GameManager& game = *GameManager::current;
  if (iceEffect.empty() || !game.level->IsLevelType("Penguin")) return;
  DestroyEffect = iceEffect;
  const std::size_t picture = HitLives + 2;
  const Ref<engine::Sprite> sprite = Get<engine::Sprite>();
  if (sprite && picture < game.LeaveSprite.size()) sprite->picture = game.LeaveSprite[picture];
}

void Leaves::SetDepth() {
  engine::Vec3 place = Object().Position();
  place.z = static_cast<float>(GameManager::current->depth++);
  Object().SetPosition(place);
}

// --- Hits ---

void Leaves::OnHit(const Ref<Jewel>& jewel, int powerup, bool iseffecthit) {
  if (Object().IsLeaving() || (powerup == Hit::kMatch && !iseffecthit && !Matches(jewel))) return;
  ShowTorn();
  if (HitLives != 2 && HitLives != 3) return Leave();
  GameManager::current->AddItem(
      {.name = HitLives == 3 ? "BrownLeaves" : "Leaves", .position = {column, row}});
  Object().Destroy();
}

bool Leaves::Matches(const Ref<Jewel>& jewel) const {
  static constexpr const char* kColors[] = {"", "red", "blue", "pink", "green", "yellow", ""};
  return iceColor == IceColor::None || !jewel || jewel->Object().tag == kColors[static_cast<int>(iceColor)];
}

void Leaves::ShowTorn() const {
  constexpr engine::Vec3 kBelow{0, -0.2f};
  SoundManager::current()->PlayLeafDestroySound();
  if (!DestroyEffect.empty()) PoolManager::current->ShowEffect(DestroyEffect, Object().Position() + kBelow);
}

void Leaves::Leave() {
  GameManager& game = *GameManager::current;
  game.level->SetLeavesAtLocationNull(column, row);
  game.CheckPenguin(column, row);
  if (FlySelf) {
    SelfPic->SetActive(true);
    OtherPic->SetActive(false);
    return ReportCleared(Object(), "Carpet", {.FlySelf = true});
  }
  if (const Ref<ObstacleCollect> collect = Get<ObstacleCollect>()) collect->Collect();
  Object().Destroy();
}
