#include "play/LevelLoss.h"

#include <utility>

#include "board/Level.h"
#include "board/LevelFactory.h"
#include "engine/World.h"
#include "engine/files/Store.h"
#include "events/volcano/VolcanoData.h"
#include "hud/windows/AtStake.h"
#include "play/GameManager.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

void CountLoss(Configure& settings) {
  const bool another = settings.OneLevelFailId != 0 && settings.OneLevelFailId != LevelFactory::CurrentLevel;
  settings.OneLevelFailCur = another ? 1 : settings.OneLevelFailCur + 1;
  settings.OneLevelFailId = LevelFactory::CurrentLevel;
  engine::store().SetInt(Configure::string_OneLevelFailId, settings.OneLevelFailId);
  engine::store().SetInt(Configure::string_OneLevelFailCur, settings.OneLevelFailCur);
}

}  // namespace

bool LevelLoss::IsStillPossible() {
  const Ref<GameManager> game = GameManager::current;
  if (!game || !game->level) return false;
  const GameModes mode = game->GameMode;
  const bool isPlayed = mode == GameModes::Hint || mode == GameModes::Play || mode == GameModes::Paused;
  return isPlayed && !(game->gameHeader && game->level->IsLevelCompleted());
}

void LevelLoss::Take() {
  if (std::exchange(_isTaken, true)) return;
  GameData& player = *GameData::instance();
  Configure& settings = *Configure::instance();
  GameManager::current->SendEnd("Loser", 0, settings.level_is_first_int);
  engine::store().Flush();  // at the end of this frame, with all that follows
  player.CheckIsWinBuffBossLevel(false);
  if (AtStake::IsChallenge()) return AtStake::CountLostChallenge();
  if (IsOnTheRoad()) CountLoss(settings);
  player.ResetWinBoss();
  player.LevelEvent(11);
  VolcanoData& volcano = *VolcanoData::Instance();
  _endsRace = volcano.IsRacing();
  if (_endsRace) volcano.LoseLevel();
}
