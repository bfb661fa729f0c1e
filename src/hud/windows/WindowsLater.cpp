#include "core/windows/WindowFrame.h"
#include "engine/scene/Templates.h"
#include "hud/Templates.h"
#include "state/config/Configure.h"

void AddComingWindows(engine::Templates& templates) {
  for (const std::string_view window : {Configure::VolcanoPanel()}) {
    templates.Add(std::string(window), BuildPlaceholderWindow);
  }
}
