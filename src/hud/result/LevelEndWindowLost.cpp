#include <algorithm>
#include <array>

#include "board/Level.h"
#include "core/windows/Popup.h"
#include "hud/bar/HeaderScore.h"
#include "hud/result/LevelEndWindow.h"
#include "map/developer/AutoRun.h"
#include "play/GameManager.h"
#include "services/adverts/MyAdRotator.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/reports/SessionManager.h"
#include "state/save/GameData.h"

namespace {

// A loss counts towards the next advert. True: it is due now.
bool IsAdvertDue() {
  GameData& player = *GameData::instance();
  const Configure& settings = *Configure::instance();
  const int from = settings.s5_ab_show_banner != 0 ? 5 : player.AdOpenLevel;
  if (player.openedLevel <= from) return false;
  const bool newest = IsRoadLevel(player.openedLevel);
  if (newest && player.openedLevel >= settings.maxLevel) return false;
  player.AdScore += newest ? player.FirstFial : player.OldFial;
  return player.AdScore >= player.ScoreNeed && (!newest || player.openedLevel >= player.AdOpenLevelIVedio);
}

}  // namespace

void LevelEndWindow::endShow(int _type) {
  if (_type == 1) return;
  GameData& player = *GameData::instance();
  SucceedPic->SetActive(false);
  button_next->SetActive(false);
  button_retry->SetActive(true);
  player.SendLevelEndData();
  Start(FailRunning(), "FailRunning");
  allowClick = true;
}

Steps LevelEndWindow::DropMissionFailedBoard() {
  endShow(2);
  SessionManager::current()->OnMissionFailed();
  const Ref<MyAdRotator> adverts = MyAdRotator::current;
  if (!AutoRun::PlaysItself() && IsAdvertDue() && adverts) {
    if (Configure::instance()->CanShowIVedio() && adverts->IsInterstitialVideoLoaded()) {
      Start(GameManager::current->ShowInterstitialVideoWait(), "ShowInterstitialVideoWait");
    } else if (adverts->IsInterstitialsLoaded()) {
      adverts->ShowInterstitials(true);
    }
  }
  co_await Seconds(1);
  co_await NextFrame();
}
