#include "hud/windows/PauseControl.h"

#include "board/Level.h"
#include "core/bus/EventSystem.h"
#include "core/sound/SoundManager.h"
#include "core/widgets/AnimatedButton.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "core/windows/SceneTransition.h"
#include "core/windows/WindowFrame.h"
#include "engine/World.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Build.h"
#include "events/volcano/VolcanoData.h"
#include "hud/Templates.h"
#include "hud/bar/Header.h"
#include "hud/windows/AtStake.h"
#include "map/developer/AutoRun.h"
#include "play/GameManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

namespace {

void TellBoss(int what) {
  if (GameData::instance()->IsWinBuffBossLevel())
    EventSystem::PushDelayEvent(EventNameConfig::EVENT_OPEN_EVILTIPS, what);
}

void StopAutomaticPlay() {
  const Configure& settings = *Configure::instance();
  if (settings.AutoRunLevelTestPass || settings.AutoRunLevel) AutoRun::End();
}

}  // namespace

void PauseControl::Activated() {
  GameManager::current->GameMode = GameModes::Paused;
  if (GameData::instance()->IsHardLevelType()) panel->sprite = kHardPanel;
}

void PauseControl::Show(bool isShowAds) {
  constexpr float kBanner = 200;
  if (!isShowAds) return;
  for (const Ref<engine::UiRect>& button : ButRects) button->place.at.y += kBanner;
}

bool PauseControl::OnBack() {
  GameContinue();
  return true;
}

void PauseControl::GameContinue() {
  const Ref<Popup> popup = Get<Popup>();
  if (popup->IsClosing() || GameManager::current->GameMode == GameModes::Quit) return;
  popup->Close();
  TellBoss(0);
  Header::current->PauseBtnIe();
  GameManager::current->ResumePlay();
}

void PauseControl::GameQuit() {
  GameManager& game = *GameManager::current;
  if (Get<Popup>()->IsClosing() || game.GameMode == GameModes::Quit) return;
  StopAutomaticPlay();
  SoundManager::current()->PlayClickSound();
  if (game.level->IsLevelCompleted()) return GameContinue();  // what fell behind the window has won it
  if (stake->Warn()) return;
  game.GameMode = GameModes::Quit;
  TellBoss(2);
  GameData::instance()->SendUserQuitLevelToWeb();  // it also ends the streak, and the boss with it
  if (!AtStake::IsChallenge()) return LoseLevel();
  AtStake::LoseChallenge();
}

void PauseControl::LoseLevel() {
  GameData& player = *GameData::instance();
  SoundManager::current()->PlayMusic(SoundManager::LevelLoseMusic);
  Configure::instance()->CurLevelCollect = 0;
  player.LevelEvent(6);
  Start(OpenAgainWinObject(), "OpenAgainWinObject");
}

Steps PauseControl::OpenAgainWinObject() {
  co_await NextFrame();
  Get<Popup>()->Close();
  Header::current->PauseBtnIe();
  VolcanoData& race = *VolcanoData::Instance();
  if (race.IsRacing()) {
    race.LoseLevel();
    OpenWindow(Configure::VolcanoPanel());
  } else {
    GameManager::current->OpenAgainWinObject();
  }
}

void PauseControl::SetupSpeedGuide() { SetUpSpeedObj->SetActive(true); }

void PauseControl::ButtonClickAudio() {
  SoundManager::current()->ButtonClickAudio();
  SetUpSpeedObj->SetActive(false);
}

void BuildPause(SceneObject& window) {
  PauseControl& pause = window.Add<PauseControl>();
  engine::Image& panel = BuildWindow(
      window, {.title = "IDS_PAUSE_TITLE", .size = {820, 870}, .hasCross = false, .backCloses = false});
  constexpr ui::Place kMiddle{.at = {0, 138}, .size = {700, 290}};
  pause.panel = panel;
  pause.stake = AddAtStake(panel, kMiddle);
  SceneObject& dragon =
      ui::AddImage(panel, "Dragon", {.at = {0, 130}, .size = {320, 320}}, "ui/dragon_doze").Object();
  pause.stake->otherwise = dragon;

  AnimatedButton& play = AddGoldButton(
      panel, "PlayBtn", {.anchor = ui::kBottom, .at = {0, 300}, .size = {620, 170}}, "IDS_COMMON_CONTINUE");
  play.onClick.Add(&pause, &PauseControl::GameContinue);
  AnimatedButton& quit = AddVioletButton(
      panel, "QuitBtn", {.anchor = ui::kBottom, .at = {0, 130}, .size = {460, 130}}, "IDS_PAUSE_QUIT");
  quit.onClick.Add(&pause, &PauseControl::GameQuit);
  pause.ButRects = {play.Get<engine::UiRect>(), quit.Get<engine::UiRect>()};
}
