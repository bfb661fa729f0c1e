// Every few wins of a long streak, a boss takes some of the next level's moves and guards a reward.
#include "board/Level.h"
#include "board/LevelFactory.h"
#include "core/tables/ActivityRow.h"
#include "engine/base/Text.h"
#include "play/GameManager.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/reports/UserData.h"
#include "state/save/GameData.h"

namespace {
constexpr int kReportedAbove = 30000;  // the log server knows a boss level by its number and this
}  // namespace

// For the sign on the map he is only seen. Else his level is the chosen one from now on.
bool GameDataChallenges::IsPirateBossOpen(const Level* level, bool isMapShow) {
  constexpr int kWinsBefore = 3;
  GameData& player = *GameData::current;
  Configure& settings = *Configure::instance();
  if (!player.ActivityIsOpen(ActivityRow::Boss) || settings.AutoRunLevelTestPass) return false;
  if (!level || level->LevelNumber != player.openedLevel || level->ShowHint) return false;
  const ActivityRow boss(*player.GetActivityInfo(ActivityRow::Boss));
  const int every = engine::ToInt(boss.other1);
  if (every < 1 || winbuffCoin <= kWinsBefore || (winbuffCoin - kWinsBefore) % every != 0) return false;
  if (isMapShow) return true;
  settings.BossDecayMove = static_cast<float>(engine::ToDouble(boss.other2));
  ChooseLevel({.kind = LevelKind::Boss,
               .number = level->LevelNumber,
               .name = boss.name,
               .reportedAs = level->LevelNumber + kReportedAbove,
               .bossAward = boss.award,
               .bossStep = settings.BossDecayMove});
  return true;
}

void GameDataChallenges::CheckIsWinBuffBossLevel(bool isWin) {
  if (!IsWinBuffBossLevel() || !GameManager::current) return;
  UserEndData& record = *GameManager::current->UserLevelEnd;
  record.SetLevel(GameManager::current->level->LevelNumber + kReportedAbove);
  record.first = isWin ? "3" : "1";
  GameData::current->SendUserEndDataToWeb(record);
}
