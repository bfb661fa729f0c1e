#include "events/streak/Templates.h"

#include "engine/scene/Templates.h"
#include "events/streak/StarBuffControl.h"
#include "events/streak/WinBuffControl.h"
#include "state/config/Configure.h"

void AddStreakTemplates(engine::Templates& templates) {
  templates.Add(std::string(Configure::WinBuff_1()), BuildWinBuff);
  templates.Add(std::string(StarBuffControl::kTemplate), BuildStarBuff);
}
