#include "core/Popup.h"
#include "core/WindowFrame.h"
#include "engine/Templates.h"
#include "hud/BeginItemWinControl.h"
#include "hud/Templates.h"
#include "hud/WinBuffItemWinControl.h"
#include "state/Configure.h"

namespace {

template <class Control>
void BuildDelivery(SceneObject& window) {
  BuildPlaceholderWindow(window);
  window.Add<Control>().prop = window.Get<Popup>();
}

}  // namespace

void AddComingWindows(engine::Templates& templates) {
  for (const std::string_view window :
       {std::string_view("UI/Play/LevelEndWindow/GoldCoinEndTip"), Configure::LevelAdProp(),
        Configure::AdProp(), Configure::VolcanoPanel(), Configure::SeasonBuy(), Configure::SeasonPopup()}) {
    templates.Add(std::string(window), BuildPlaceholderWindow);
  }
  templates.Add(std::string(Configure::BeginItemWin()), BuildDelivery<BeginItemWinControl>);
  templates.Add(std::string(Configure::WinBuffItemWin()), BuildDelivery<WinBuffItemWinControl>);
}
