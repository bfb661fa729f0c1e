#include "core/windows/WindowFrame.h"
#include "engine/scene/Templates.h"
#include "map/MapWindows.h"
#include "map/Templates.h"
#include "state/config/Configure.h"

void AddComingMapWindows(engine::Templates& templates) {
  using namespace MapWindows;
  using C = Configure;
  for (const std::string_view path : {// Events.
                                      C::VolcanoTip(), C::VolcanoMatching(), C::PirateKing(),
                                      C::SnailRacingPopup(), C::DailyTasksPopup()}) {
    if (!templates.Has(path)) templates.Add(std::string(path), BuildPlaceholderWindow);
  }
}
