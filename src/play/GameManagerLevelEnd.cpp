#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "board/Level.h"
#include "board/PathDataManager.h"
#include "board/PoolManager.h"
#include "core/widgets/Ornaments.h"
#include "core/windows/Popup.h"
#include "core/windows/PopupOpener.h"
#include "engine/World.h"
#include "engine/base/Log.h"
#include "engine/files/Store.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Templates.h"
#include "engine/ui/Button.h"
#include "hud/bar/FruitCounter.h"
#include "hud/bar/Header.h"
#include "hud/bar/HeaderMoves.h"
#include "hud/offer/LoadingBoard.h"
#include "hud/result/Defeat.h"
#include "obstacles/walkers/WeederEnd.h"
#include "obstacles/walkers/WeederStart.h"
#include "play/GameManager.h"
#include "play/LevelLoss.h"
#include "services/adverts/MyAdRotator.h"
#include "shop/rewards/RewardPopups.h"
#include "state/ChosenLevel.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"
#include "state/start/ShowAds.h"

namespace {

constexpr std::string_view kLookKey = "firstTriggerFiveMove";

template <class End>
bool IsAnyMowing(const std::vector<Ref<End>>& weeders) {
  return std::any_of(weeders.begin(), weeders.end(), [](const Ref<End>& weeder) {
    return weeder && (weeder->busing || weeder->moveCount > 0 || weeder->isComplete);
  });
}

// What still moves may clear the last objective.
bool IsObstacleMoving(const GameManager& game) {
  const PathDataManager& paths = *PathDataManager::Instance();
  const bool golfBallRolls = !game.IsparrotCanMove();
  return golfBallRolls || IsAnyMowing(paths.weederHeards()) || IsAnyMowing(paths.weederEnds());
}

}  // namespace

// --- The end of a turn ---

// Asked for at many moments. Only a board at rest can tell: until then the last move may still win.
void GameManager::CheckNoMoreMoves() {
  if (!gameHeader || !NotNeedWait() || !PoolManager::current->AllJewelsLanded()) return;
  if (level->IsLevelCompleted()) return IsLevelCompleted(false);
  const Ref<HeaderMoves> moves = HeaderMoves::current;
  const bool wasLastMove = level->MaxMoves > 0 && moves && moves->GetMovesLeft() <= 0;
  _endWaits = wasLastMove && turnHolds > 0;
  if (_endWaits) return;
  if (wasLastMove && !IsObstacleMoving(*this)) {
    _mode = GameModes::OutOfMoves;
    OnOutOfMoves();
  } else if (level->GetHintList().length() == 0) {
    isDeadBoard ? OnOutOfMoves() : ForceReSpawn();
  }
}

// Only this deal needs a word: who uses the booster knows why, and wants to see it.
void GameManager::ForceReSpawn() {
  if (noPossibleMoves) noPossibleMoves->SetActive(true);
  Reshuffle(true);
}

void GameManager::Reshuffle(bool IsShowNoMatch) {
  CleanSelectJewel();
  GameRunning = IsCanUpdateRender = AllowMove = false;
  SetIsLanded(false);
  Start(Spawn(false, IsShowNoMatch), "Spawn");
}

void GameManager::IsLevelCompleted(bool) {
  if (GameMode == GameModes::Play && level->IsLevelCompleted()) GM_PassLevel();
}

void GameManager::GM_PassLevel() {
  if (GameMode == GameModes::LevelCleared || GameMode == GameModes::ShowTime) return;  // it is won already
  _mode = GameModes::LevelCleared;
  Start(OnLevelCompleted(), "OnLevelCompleted");
}

// --- Lost, unless the player goes on ---

void GameManager::GM_FailLevel() {
  if (const Ref<HeaderMoves> moves = HeaderMoves::current) {
    moves->MoveCount = 0;
    moves->SetMoves(0, 0, false);
  }
  OnOutOfMoves();
}

void GameManager::OnOutOfMoves() {
  const Ref<FruitCounter> first = gameHeader ? gameHeader->blocksCounter : nullptr;
  if (first && first->ObstacleName == "SilverCoin") return GM_PassLevel();  // what was collected counts
  if (isDeadBoard) return OnMissionFailed(false);  // nobody shall pay for moves that can't be made
  SetMode(GameModes::Paused);
  Start(_OnOutOfMoves(), "_OnOutOfMoves");
}

Steps GameManager::_OnOutOfMoves() {
  constexpr double kPatience = 2;  // seconds
  constexpr int kOutOfMovesPage = 9;
  co_await EndOfFrame();
  co_await EndOfFrame();
  if (loadingBoradObj) {
    engine::Log::Info("==========LoadingBoard========");
    co_return;
  }
  IsCheckPass = false;
  loadingBoradObj = OpenWindow(Configure::LoadingBoard());
  if (loadingBoradObj) loadingBoradObj->Get<LoadingBoard>()->SetBoard(kOutOfMovesPage);
  AddLookButtons();

  // The board tells the player's decision by the mode. If it says nothing, and nothing is on its way to the
  // player, that is a no. Who has gone on may pause for as long as they like.
  const auto goesOn = [this] {
    const Ref<HeaderMoves> moves = HeaderMoves::current;
    return IsCheckPass || (!loadingBoradObj && moves && moves->GetMovesLeft() > 0);
  };
  double quietSince = engine::clock().Now();
  while (!goesOn() && (loadingBoradObj || shopWinObject || GameMode == GameModes::Paused)) {
    const double now = engine::clock().Now();
    if (loadingBoradObj || shopWinObject || BeginItemWinObject || Configure::instance()->IsAddMoving ||
        RewardPopups::IsBusy())
      quietSince = now;
    if (now - quietSince > kPatience) _mode = GameModes::OutOfMoves;
    co_await NextFrame();
  }
  RemoveLookButtons();
  if (GameMode == GameModes::OutOfMoves && !IsCheckPass) LeaveBoard();
}

// After the first levels the player may look at the board before deciding. The first time a guide may explain
// that, and shows the button itself.
void GameManager::AddLookButtons() {
  firstTriggerFiveMove = engine::store().GetInt(kLookKey);
  const bool first = firstTriggerFiveMove == 0;
  const Ref<HeaderMoves> moves = HeaderMoves::current;
  if (IsAmongTheFirst(first ? 20 : 21) || !moves || moves->GetMovesLeft() > 0) return;

  const Ref<SceneObject> canvas = FrontCanvas("Canvas");  // beside the board that offers moves
  const auto add = [&](std::string_view path, void (GameManager::*click)()) {
    const Ref<SceneObject> button = engine::Instantiate(path, {.parent = canvas.get()});
    if (button) button->Get<engine::Button>()->onClick.Add(this, click);
    return button;
  };
  button_Lookchessboard = add(Configure::LookChesBoardBtn(), &GameManager::LookChess);
  button_Returnchessboard = add(Configure::ReturnChesBoardBtn(), &GameManager::ReturnChess);
  const bool guided = first && SceneObject::Find("GuideManager(Clone)");
  if (button_Lookchessboard) button_Lookchessboard->SetActive(!guided);
  if (button_Returnchessboard) button_Returnchessboard->SetActive(false);
  if (!first) return;
  isFirstTrigger = true;
  firstTriggerFiveMove = 1;
  engine::store().SetInt(kLookKey, 1);
}

void GameManager::RemoveLookButtons() {
  for (Ref<SceneObject>* held : {&button_Lookchessboard, &button_Returnchessboard}) {
    const Ref<SceneObject> button = std::exchange(*held, nullptr);
    if (!button) continue;
    button->Get<engine::Button>()->interactable = false;
    SendOff(button);
    button->Destroy(0.2);
  }
}

void GameManager::OnTimeUp() {
  _mode = GameModes::Paused;
  if (!SceneObject::Find("Timeover(Clone)")) {
    const Ref<SceneObject> canvas = SceneObject::Find("Canvas");
    engine::Instantiate(Configure::Timeover(), {.parent = canvas.get()});
  }
  Start(Timeover(), "Timeover");
}

Steps GameManager::Timeover() {
  co_await NextFrame();
  co_await While([] { return static_cast<bool>(SceneObject::Find("Timeover(Clone)")); });
  _mode = GameModes::TimeUp;
  LeaveBoard();
}

void GameManager::OnMissionFailed(bool force) {
  if (!force && GameMode == GameModes::MissionFailed) return;
  if (GameMode == GameModes::LevelCleared || GameMode == GameModes::ShowTime) return;  // it is won already
  _mode = GameModes::MissionFailed;
  LeaveBoard();
}

void GameManager::LeaveBoard() {
  Get<LevelLoss>()->Take();
  if (gameHeader) gameHeader->SlideOut();
  shoudSlideOut = true;
}

// --- Afterwards ---

void GameManager::OpenAgainWinObject() {
  IsAgainWin = true;
  AgainWinObject = OpenWindow(Configure::ObjectivesNew());
  if (AgainWinObject) ShowDefeat(*AgainWinObject);
}

void GameManager::DieUpdateFreeItem() {
  GameData& player = *GameData::instance();
  player.isTenFree = player.isSevenFree = player.isFourTeenFree = player.isTwenty_threeFree =
      player.isTwenty_EightFree = false;
}

void GameManager::ShowInterstitialVideoWin() {
  Configure::instance()->IsJustShowAds = true;
  if (const Ref<SceneObject> window = OpenWindow(Configure::ShowAds2(), "CanvasO"))
    window->Get<ShowAds>()->SetText();
}

// The player may close the notice before the advert begins.
Steps GameManager::ShowInterstitialVideoWait() {
  Configure::instance()->IsJustShowAds = true;
  const Ref<SceneObject> window = OpenWindow(Configure::ShowAds(), "CanvasO");
  if (window) window->Get<ShowAds>()->SetText();
  const double end = engine::clock().Now() + 3;
  co_await While([&] { return window && engine::clock().Now() < end; });
  if (window) {
    if (const Ref<MyAdRotator> adverts = MyAdRotator::current) adverts->ShowInterstitialVideo();
    GameData::instance()->SetAdScoreZero();
    window->Get<Popup>()->Close();
  } else {
    Configure::instance()->AddIVedioTimes();
    GameData::instance()->IVedioEvent(1);
  }
}

// Two cards for the player's album, three times a day at most.
void GameManager::CheckPuzzleAddBuff() {
  constexpr int kMost = 3;
  Configure& settings = *Configure::instance();
  if (!settings.IsPuzzleAddBuff || settings.AddPuzzleMax >= kMost) return;
  settings.AddPuzzle.clear();
  for (bool& isNew : settings.AddPuzzleIsNew) {
    const auto [set, card, count] = GameData::instance()->GetCollectRandomId();
    isNew = GameData::instance()->SetPuzzleCollectByPos(set, card, count);
    settings.AddPuzzle =
        GameData::AwardStr(settings.AddPuzzle, fmt::format("{}#{}", 2000 + 10 * set + card, count));
  }
  engine::store().SetInt("Puzzle_Buff_Add_Max", ++settings.AddPuzzleMax);
  engine::store().Flush();
}
