#include "shop/lives/Lives.h"

#include <algorithm>

#include "board/LevelFactory.h"
#include "core/sound/SoundManager.h"
#include "engine/scene/WorldValue.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

using EnumAll::ITEM_ID;
using EnumAll::OutputType;

namespace {

// Not stored: a level that the game was closed in is not won.
engine::WorldValue<bool> lifeAtStake;

const Configure& UpToDate() {
  GameData::instance()->CatchUpLives();
  return *Configure::instance();
}

// The snail race has lives of its own.
ITEM_ID LifeOfLevel() { return KindOfLevel() == LevelKind::Snail ? ITEM_ID::LifeAct : ITEM_ID::Life; }

bool IsFreeLevel() {
  const Configure& settings = *Configure::instance();
  return settings.AutoRunLevel || settings.AutoRunLevelTestPass || KindOfLevel() == LevelKind::Snail;
}

}  // namespace

bool Lives::IsUnlimited() { return UpToDate().timerInfinite > 0; }

int Lives::Missing() {
  const Configure& settings = UpToDate();
  return std::max(0, settings.GetMaxLife() - settings.life);
}

bool Lives::CanPlay() { return IsFreeLevel() || IsUnlimited() || Configure::instance()->life > 0; }

bool Lives::PayForLevel() {
  lifeAtStake = false;
  if (!CanPlay()) return false;
  if (LifeOfLevel() == ITEM_ID::Life && (IsFreeLevel() || IsUnlimited())) return true;
  GameData::instance()->ItemsUpdate(LifeOfLevel(), OutputType::none, -1);
  lifeAtStake = true;
  return true;
}

bool Lives::IsAtStake() { return lifeAtStake; }

void Lives::LevelWon() {
  if (std::exchange(lifeAtStake.get(), false))
    GameData::instance()->ItemsUpdate(LifeOfLevel(), OutputType::none, 1);
}

void Lives::LevelOver() { lifeAtStake = false; }

bool Lives::RefillForCoins(int cost) {
  GameData& player = *GameData::instance();
  const int missing = Missing();
  if (missing == 0) return true;
  if (player.playerCoin < cost) return false;
  player.SendConsume(4, LevelFactory::CurrentLevel, ITEM_ID::Gold, cost);
  player.SpendPlayerCoin(cost);
  player.ItemsUpdate(ITEM_ID::Life, OutputType::goldShop, missing, 0, LevelFactory::CurrentLevel, true);
  SoundManager::current()->CoinPayAudio();
  return true;
}
