#include "hud/windows/PauseControl.h"

#include "board/Level.h"
#include "core/sound/SoundManager.h"
#include "core/text/Label.h"
#include "core/widgets/AnimatedButton.h"
#include "core/widgets/Ornaments.h"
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
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace ui = engine::ui;

void PauseControl::Activated() {
  _pause.emplace();
  if (GameData::instance()->IsHardLevelType()) panel->sprite = kHardPanel;
}

void PauseControl::Show(bool isShowAds) {
  constexpr float kBanner = 200;
  if (!isShowAds) return;
  for (const Ref<engine::UiRect>& button : ButRects) button->place.at.y += kBanner;
}

bool PauseControl::OnBack() {
  Get<Popup>()->MenuCloseClickAudio();
  GameContinue();
  return true;
}

void PauseControl::GameContinue() {
  const Ref<Popup> popup = Get<Popup>();
  if (popup->IsClosing() || GameManager::current->GameMode == GameModes::Quit) return;
  popup->Close();
  Header::current->PauseBtnIe();
  _pause.reset();
}

void PauseControl::GameQuit() {
  GameManager& game = *GameManager::current;
  if (Get<Popup>()->IsClosing() || game.GameMode == GameModes::Quit) return;
  if (AutoRun::PlaysItself()) AutoRun::End();
  SoundManager::current()->PlayClickSound();
  if (game.level->IsLevelCompleted()) return GameContinue();  // what fell behind the window has won it
  if (stake->Warn()) return;
  game.EndPlay(GameModes::Quit);
  AtStake::TellBoss(AtStake::Choice::GivesUp);
  GameData::instance()->SendUserQuitLevelToWeb();  // it also ends the streak, and the boss with it
  if (!AtStake::IsChallenge()) return LoseLevel();
  AtStake::LoseChallenge();
}

void PauseControl::LoseLevel() {
  GameData& player = *GameData::instance();
  SoundManager::current()->PlayMusic(SoundManager::LevelLoseMusic);
  Configure::instance()->CurLevelCollect = 0;
  player.silverCoinCount = 0;  // a coin level that is left doesn't count, and so doesn't pay
  player.LevelEvent(6);
  VolcanoData& race = *VolcanoData::Instance();
  const bool losesRace = race.IsRacing();
  if (losesRace) race.LoseLevel();
  Start(OpenAgainWinObject(losesRace), "OpenAgainWinObject");
}

Steps PauseControl::OpenAgainWinObject(bool losesRace) {
  co_await NextFrame();
  Get<Popup>()->Close();
  Header::current->PauseBtnIe();
  if (losesRace) {
    OpenWindow(Configure::VolcanoPanel());
  } else if (KindOfLevel() == LevelKind::Coin) {
    AtStake::LeaveForMap();  // "again" would mean a level of the road
  } else {
    GameManager::current->OpenAgainWinObject();
  }
}

void PauseControl::ButtonClickAudio() {
  SoundManager::current()->ButtonClickAudio();
  SetUpSpeedObj->SetActive(false);
}

namespace {

void AddSpeedGuide(PauseControl& pause, engine::Image& panel) {
  static const engine::ClipTable clips = {{.name = "setup_speed", .motion = {engine::Motion::ScaleIn()}}};
  engine::Button& guide =
      ui::AddButton(panel, "SetUpSpeed", {.anchor = ui::kBottom, .at = {0, -70}, .size = {760, 170}},
                    {.sprite = "ui/speech_bubble"});
  guide.onClick.Add(&pause, &PauseControl::ButtonClickAudio);
  LocalizationText& words = AddLabel(guide, "Text", ui::Filling(24), "IDS_PAUSE_SPEED", {.size = 44});
  words.color = engine::Color::Rgb(0x3b2380);
  words.wraps = true;
  guide.Object().Add<Animator>().Use(clips);
  pause.SetUpSpeedObj = Hidden(guide);
}

}  // namespace

void BuildPause(SceneObject& window) {
  PauseControl& pause = window.Add<PauseControl>();
  engine::Image& panel = BuildWindow(
      window, {.title = "IDS_PAUSE_TITLE", .size = {820, 870}, .hasCross = false, .backCloses = false});
  constexpr ui::Place kMiddle{.at = {0, 143}, .size = {700, 290}};
  pause.panel = panel;
  pause.stake = AddAtStake(panel, kMiddle);
  SceneObject& dragon =
      ui::AddImage(panel, "Dragon", {.at = {0, 143}, .size = {320, 320}}, "ui/dragon_doze").Object();
  pause.stake->otherwise = dragon;

  AnimatedButton& play = AddGoldButton(
      panel, "PlayBtn", {.anchor = ui::kBottom, .at = {0, 300}, .size = {620, 170}}, "IDS_COMMON_CONTINUE");
  play.onClick.Add(&pause, &PauseControl::GameContinue);
  AnimatedButton& quit = AddVioletButton(
      panel, "QuitBtn", {.anchor = ui::kBottom, .at = {0, 130}, .size = {520, 130}}, "IDS_PAUSE_QUIT");
  quit.onClick.Add(&pause, &PauseControl::GameQuit);
  pause.stake->wayOut = quit;
  AddSpeedGuide(pause, panel);
  pause.ButRects = {panel.Get<engine::UiRect>()};  // with all that is on it
}

// --- Neither the game nor a tool calls these ---

void PauseControl::SetupSpeedGuide() {
  SetUpSpeedObj->SetActive(true);
  SetUpSpeedObj->Get<Animator>()->Play("setup_speed");
}
