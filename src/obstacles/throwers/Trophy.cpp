#include "obstacles/throwers/Trophy.h"

#include "board/Level.h"
#include "board/ObstacleBuilder.h"
#include "board/PoolManager.h"
#include "core/sound/SoundManager.h"
#include "engine/draw/Sprite.h"
#include "engine/motion/Tween.h"
#include "factory/MapCodes.h"
#include "factory/PlacePiece.h"
#include "obstacles/BoardHold.h"
#include "obstacles/throwers/Ejection.h"
#include "pieces/Jewel.h"
#include "pieces/JewelColors.h"
#include "play/GameManager.h"

namespace {

// Darts hit the trophy that has thrown them, and without a limit the player's turn might never come.
constexpr int kMostVolleys = 5;

struct Throw {
  Look<SceneObject> picture;
  Ref<Jewel> target;
  int code;
  std::string color;
  bool spreadsLeaves;
};

// A special that has come to the cell meanwhile is left alone.
Steps Transform(Throw shot) {
  const BoardHold hold;
  const Cell cell{shot.target->column, shot.target->row};
  if (shot.picture) {
    co_await FlyTo(shot.picture, cell);
    shot.picture->SetActive(false);
  }
  GameManager& game = *GameManager::current;
  if (shot.target) shot.target->IsButterflyAttack = false;
  const Ref<Jewel> there = game.level->GetJewel(cell.Column, cell.Row);
  if ((!there || there->PowerUp == Jewel::kPlain) && Vacate(cell, true)) {
    if (const Ref<Jewel> piece = TakePiece(*FindPieceOfCode(shot.code), shot.code, shot.color))
      PutPiece(*piece, cell);
    ShowLanding(cell);
  }
  if (shot.spreadsLeaves && !game.level->GetLeavesSpreadAtLocation(cell.Column, cell.Row))
    game.AddItem({.name = "LeavesSpread", .position = cell});
}

}  // namespace

void TrophyJewel::SetPic(std::string_view color) {
  if (tints) {
    icon->color = JewelTint(color);
  } else {
    icon->picture = JewelPicture(color);
  }
}

bool Trophy::Takes(const Hit&) { return !WaitEjectJewel && _volleys < kMostVolleys; }

void Trophy::Strike(const Hit&) {
  const std::string clip = "TrophyHit" + std::to_string(curhitLevel++);
  ShowLevel();
  Jolt(clip, curhitLevel < hitLevel ? HitSound : CrackSound);
  if (curhitLevel == hitLevel) Start(EjectJewel(), "EjectJewel");
}

void Trophy::InitHitLevel() {
  curhitLevel = 0;
  ShowLevel();
}

void Trophy::ShowLevel() {
  for (int lamp = 0; lamp < static_cast<int>(holeObj.size()); ++lamp)
    holeObj[lamp]->SetActive(lamp < curhitLevel);
  if (TrophyGrey)
    engine::Tween::Fill(TrophyGrey, 1 - static_cast<float>(curhitLevel) / static_cast<float>(hitLevel), 0.4);
}

Steps Trophy::EjectJewel() {
  const BoardHold hold;
  WaitEjectJewel = true;
  ++_volleys;
  co_await Seconds(hitTime);
  anim->Play("TrophyEject");
  SoundManager::current()->PlayOnAudioSource("ThrowSound");
  Volley();
  InitHitLevel();
  co_await Seconds(kEjectTime);
  co_await NextFrame();
  WaitEjectJewel = false;
}

void Trophy::Volley() { ThrowAll(GameManager::current->level->GetLeavesSpreadAtLocation(column, row)); }

void Trophy::ThrowAll(bool spreadsLeaves) {
  for (int i = 0; i < ejectNum; ++i) {
    const Ref<Jewel> target = PickTarget();
    if (!target) return;
    const std::string color = Object().tag.empty() ? target->Object().tag : Object().tag;
    const Look<SceneObject> picture = TakePicture(color);
    picture->SetPosition(Object().Position());
    picture->SetActive(true);
    GameManager::current->Start(Transform({picture, target, PieceCode(), color, spreadsLeaves}),
                                "TrophyThrow");
  }
}

Ref<Jewel> Trophy::PickTarget() const {
  return GameManager::current->level->GetRandomNonePowerUpJewelList2(1, Object().tag).front();
}

Look<SceneObject> Trophy::TakePicture(const std::string& color) const {
  PoolManager& pools = *PoolManager::current;
  const Look<SceneObject> picture = IsButterfly == kColor       ? pools.GetTrophyJewelEffect()
                                    : IsButterfly == kButterfly ? pools.GetTrophyButterflyFlyEffect()
                                                                : pools.GetTrophyDartsFlyEffect();
  if (const Ref<TrophyJewel> jewel = picture->Get<TrophyJewel>()) jewel->SetPic(color);
  return picture;
}

int Trophy::PieceCode() const {
  constexpr int kCodes[] = {1, 2041, 2141};
  return kCodes[IsButterfly];
}

// --- The pufferfish ---

void TrophyPufferfish::ShowLevel() {
  Trophy::ShowLevel();
  const float size = kSlim + 0.1f * static_cast<float>(curhitLevel);
  engine::Tween::Scale(fish, {size, size, 1}, 0.25).Ease(engine::Ease::OutBack);
}

void TrophyPufferfish::Volley() {
  EjectWithHit();
  ThrowAll(false);
}

void TrophyPufferfish::EjectWithHit() {
  ShowWreck(debris, Object().Position(), 2);
  for (const Cell cell : {Cell{column, row - 1}, {column, row + 1}, {column - 1, row}, {column + 1, row}}) {
    if (const Ref<Jewel> piece = PoolManager::current->GetJewelAtLocation(cell.Column, cell.Row)) {
      piece->OnHit({.is_effect_hit = true, .powerup = Hit::kLine});
    } else {
      GameManager::current->OnHit(
          {.column = cell.Column, .row = cell.Row, .powerup = Hit::kLine, .is_effect_hit = true});
    }
  }
}

Ref<Jewel> TrophyPufferfish::PickTarget() const {
  return GameManager::current->level->GetRandomNonePowerUpJewelList3(1, "").front();
}

Look<SceneObject> TrophyPufferfish::TakePicture(const std::string&) const {
  return PoolManager::current->GetTrophyPufferfishFlyEffect();
}
