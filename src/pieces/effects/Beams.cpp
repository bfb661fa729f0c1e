#include "pieces/effects/Beams.h"

#include <cmath>
#include <numbers>

#include "board/Level.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "pieces/Jewel.h"
#include "pieces/effects/BarEffectOrb2Control.h"
#include "pieces/effects/JewelBombForwardShakeControl.h"
#include "pieces/effects/RocketPair.h"
#include "play/GameManager.h"

void ShowLineBeam(engine::Vec3 place, bool isHorizontal, std::string_view color) {
  GameManager& game = *GameManager::current;
  const auto along = static_cast<float>(isHorizontal ? game.level->Columns : game.level->Rows),
             across = static_cast<float>(isHorizontal ? game.level->Rows : game.level->Columns);
  const float line = (isHorizontal ? place.y : place.x) + 0.5f;
  if (game.IsQuickEnd || line < 0 || line > across) return;
  const Look<SceneObject> beam = PoolManager::current->GetPooledSilverExplosion();
  if (!beam) return;
  beam->SetPosition(place);
  beam->SetRotation(isHorizontal ? 0 : 90);
  beam->SetActive(true);
  const float before = (isHorizontal ? place.x : place.y) + 0.5f;
  Look<RocketPair>(beam->Get<RocketPair>())->Begin(before, along - before, color);
  game.BarEffectTempList.push_back(beam);
}

void ShowBombBlast(engine::Vec3 place, std::string_view color, bool isBig) {
  const Look<SceneObject> explosion = PoolManager::current->GetPooledGoldExplosionEffect();
  if (!explosion) return;
  explosion->SetPosition(place);
  explosion->SetActive(true);
  Look<JewelBombForwardShakeControl>(explosion->Get<JewelBombForwardShakeControl>())->Init(color, isBig);
}

Look<SceneObject> ShowOrbBeam(engine::Vec3 from, const Jewel& piece, bool isSecondColor) {
  const Look<SceneObject> beam = PoolManager::current->GetPooledSilverEffect();
  if (!beam) return nullptr;
  const engine::Vec3 way = piece.Object().Position() - from;
  beam->SetPosition(from);
  // Its picture lies to the left of its place.
  beam->SetRotation(std::atan2(-way.y, -way.x) * 180 / std::numbers::pi_v<float>);
  beam->SetLocalScale({std::hypot(way.x, way.y), 1, 1});
  beam->SetActive(true);
  if (const Ref<BarEffectOrb2Control> end = beam->Get<BarEffectOrb2Control>()) {
    end->column = piece.column;
    end->row = piece.row;
    end->SetColor(isSecondColor);
  }
  SoundManager::current()->PlayOrbExplosionSound();
  return beam;
}
