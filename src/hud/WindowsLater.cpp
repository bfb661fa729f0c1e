#include "core/Popup.h"
#include "core/WindowFrame.h"
#include "engine/Templates.h"
#include "engine/ui/Button.h"
#include "hud/BeginItemWinControl.h"
#include "hud/LoadingBoard.h"
#include "hud/Templates.h"
#include "hud/WinBuffItemWinControl.h"
#include "play/GameManager.h"
#include "state/Configure.h"

namespace {

template <class Control>
void BuildDelivery(SceneObject& window) {
  BuildPlaceholderWindow(window);
  window.Add<Control>().prop = window.Get<Popup>();
}

// Nobody goes on: the level is lost.
void BuildLoadingBoard(SceneObject& window) {
  BuildPlaceholderWindow(window);
  window.Add<LoadingBoard>();
  for (const Ref<engine::Button>& button : window.GetAllInChildren<engine::Button>(true)) {
    button->onClick.Add(button.get(), [] { GameManager::current->GameMode = GameModes::OutOfMoves; });
  }
}

}  // namespace

void AddComingWindows(engine::Templates& templates) {
  for (const std::string_view window :
       {std::string_view("UI/Play/LevelEndWindow/LevelEndWindow"),
        std::string_view("UI/Play/LevelEndWindow/GoldCoinEndTip"), Configure::Pause(), Configure::LevelLost(),
        Configure::LevelAdProp(), std::string_view("UI/LevelMap/LevelStart/ObjectivesNew"),
        std::string_view("UI/LevelMap/LevelStart/ObjectivesDifficulty")}) {
    templates.Add(std::string(window), BuildPlaceholderWindow);
  }
  templates.Add(std::string(Configure::LoadingBoard()), BuildLoadingBoard);
  templates.Add(std::string(Configure::BeginItemWin()), BuildDelivery<BeginItemWinControl>);
  templates.Add(std::string(Configure::WinBuffItemWin()), BuildDelivery<WinBuffItemWinControl>);
}
