#include "core/sound/SoundManager.h"
#include "core/windows/PopupOpener.h"
#include "engine/ui/Canvas.h"
#include "hud/bar/Bars.h"
#include "hud/bar/Header.h"
#include "hud/windows/PauseControl.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"

void Header::ShowPauseMenu() {
  if (MaskBgObj->ActiveInScene()) return CancelBoosters();
  if (!_pausing) _pausing = Start(ShowPauseMenuWait(), "ShowPauseMenuWait");  // a double click is one
}

Steps Header::ShowPauseMenuWait() {
  co_await Seconds(0.2);
  GameManager& game = *GameManager::current;
  game.IsLevelCompleted(false);
  if (pauseWinObject) {
    pauseWinObject->Get<PauseControl>()->GameContinue();
  } else if (game.GameMode == GameModes::Play) {
    CancelBoosters();
    SoundManager::current()->PlayClickSound();
    pauseWinObject = OpenWindow(Configure::Pause());
    if (!pauseWinObject) co_return;
    pauseWinObject->Get<PauseControl>()->Show(isShowAds);
    game.OnGamePause(true);
    LiftPauseButton(true);
    PauseBtnAnim->Play("Push_Gear\u200C");
    PauseBtnAnim1->Play("Push_Gear\u200C");
  }
}

// The gear turns back: the pause is over.
void Header::PauseBtnIe() {
  PauseBtnAnim->Play("Push_Gear\u200C 1");
  PauseBtnAnim1->Play("Push_Gear\u200C 1");
  LiftPauseButton(false);
}

// While the level is paused the gear lies above the window, as it closes that, too.
void Header::LiftPauseButton(bool above) {
  const Look<engine::Canvas> sheet = PauseBtn ? PauseBtn->Get<engine::Canvas>() : nullptr;
  if (!sheet) return;
  sheet->overrides = above;
  sheet->layer = engine::SortingLayer::UILayer;
  sheet->order = kWindowsOfLevel + 1;
}
