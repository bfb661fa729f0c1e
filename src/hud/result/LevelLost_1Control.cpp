#include "hud/result/LevelLost_1Control.h"

#include <algorithm>

#include "board/LevelFactory.h"
#include "board/PoolManager.h"
#include "core/text/LocalizationText.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/SceneTransition.h"
#include "engine/ui/Image.h"
#include "hud/LevelTitle.h"
#include "play/GameManager.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/reports/UserData.h"
#include "state/save/GameData.h"

void LevelLost_1Control::Started() {
  const GameData& player = *GameData::instance();
  LevelNumber->Say(LevelTitle(LevelFactory::CurrentLevel));
  InfiniteLifeObj->SetActive(Configure::instance()->timerInfinite > 0);
  const int streak = std::min(player.winbuffCoin, 3);
  winbuffObj->SetActive(streak > 0);
  nowinbuffObj->SetActive(streak < 1);
  if (streak > 0)
    WinBuffPic->sprite = WinBuffPic2->sprite = WinBuffRes.at(static_cast<std::size_t>(streak - 1));
}

void LevelLost_1Control::SenData() {
  GameManager& game = *GameManager::current;
  game.UserLevelEnd->SetUserEndData("Quit", "0", "0", "0", std::array{0, 0, 0, 0}, game.UseItemNum,
                                    Configure::instance()->level_is_first_int);
  GameData::instance()->SendUserEndDataToWeb(*game.UserLevelEnd);
}

void LevelLost_1Control::PlayAgain() {
  if (_leaves) return;
  GameData::instance()->LoseWinbuff();
  SenData();
  const Configure& settings = *Configure::instance();
  if (settings.life > 0 || settings.timerInfinite > 0) {
    OpenWindow(Configure::ObjectivesNew());
    return;
  }
  _leaves = true;
  GameData& player = *GameData::instance();
  if (KindOfLevel() == LevelKind::Hard) player.IsGoToHardLevel = 1;
  toMap->scene = player.GetLevelMapName(player.ChooseMap);
  toMap->PerformTransition("ShopLife");
}

void LevelLost_1Control::GameQuit() {
  GameData& player = *GameData::instance();
  if (player.IsLoadingShow || _leaves) return;
  _leaves = true;
  GameData::instance()->LoseWinbuff();
  SenData();
  GameManager::current->EndPlay(GameModes::Quit);
  Start(LeaveWhenLanded(), "LeaveWhenLanded");
}

Steps LevelLost_1Control::LeaveWhenLanded() {
  co_await NextFrame();
  while (PoolManager::current->IsHaveShowFlyTarget()) co_await Seconds(1.5);
  co_await NextFrame();
  const GameData& player = *GameData::instance();
  toMap->scene = player.GetLevelMapName(player.ChooseMap);
  toMap->PerformTransition();
}
