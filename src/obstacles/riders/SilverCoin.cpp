#include "obstacles/riders/SilverCoin.h"

#include "core/sound/SoundManager.h"
#include "hud/bar/FlyTargetControl.h"
#include "obstacles/Kinds.h"
#include "obstacles/ObstacleCollect.h"
#include "obstacles/throwers/ThrownPiece.h"
#include "pieces/EffectBuild.h"
#include "play/GameManager.h"
#include "state/save/GameData.h"

void SilverCoin::OnHit() {
  if (GameManager::current->GameMode != GameModes::Quit) ++GameData::instance()->silverCoinCount;
  SoundManager::current()->PlayOnAudioSource("CoinSound");
  ReportCleared(Object(), "SilverCoin");
}

void AddSilverCoins(Kinds& kinds) {
  kinds.templates.Add("Pieces/SilverCoin", [](SceneObject& object) {
    AddLayer(BuildThrownPiece(object, "SilverCoin", "Effects/SilverCoinBreak"), "obstacles/silver_coin");
    object.Get<ObstacleCollect>()->countedByKind = true;
    object.Add<SilverCoin>();
  });
  AddCrumbs(kinds.templates, "Effects/SilverCoinBreak", {engine::Emitter::Sparks});
  kinds.templates.Add("Effects/SilverCoinEffect", [](SceneObject& object) {
    BuildOwnToken(object, "obstacles/silver_coin", "SilverCoin", 0);
  });
  kinds.items.Add({.name = "SilverCoin"});
  kinds.objectives.Add({.name = "SilverCoin",
                        .icon = "obstacles/silver_coin",
                        .token = {.clip = "SilverCoin", .effect = "SilverCoinEffect"},
                        .countsUp = true});
}
