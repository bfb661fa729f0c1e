#include "hud/Templates.h"

#include "engine/Engine.h"
#include "engine/scene/Templates.h"
#include "hud/bar/StarFlyControl.h"
#include "hud/windows/CloseQuestion.h"
#include "state/config/Configure.h"

void AddHudTemplates(engine::Templates& templates) {
  AddFlightTemplates(templates);
  templates.Add("Effects/StarFly", BuildStarFly);
  templates.Add(std::string(Configure::Timeover()), BuildTimeover);
  templates.Add(std::string(Configure::LookChesBoardBtn()), BuildLookButton);
  templates.Add(std::string(Configure::ReturnChesBoardBtn()), BuildReturnButton);
  templates.Add(std::string(Configure::Pause()), BuildPause);
  templates.Add(std::string(CloseQuestion::kWindow), BuildCloseQuestion);
  templates.Add(std::string(Configure::LoadingBoard()), BuildContinueWindow);
  templates.Add(std::string(Configure::LoadingBomb()), BuildBombWindow);
  templates.Add(std::string(Configure::VersionUpdateTips()), BuildVersionUpdateTips);
  templates.Add(std::string(Configure::VersionUpdateGift()), BuildVersionUpdateGift);
  AddResultTemplates(templates);
  templates.Add(std::string(Configure::BeginBoosterTips()), BuildBoosterTips);
  templates.Add(std::string(Configure::BeginItemWin()), BuildBeginItemWin);
  templates.Add(std::string(Configure::WinBuffItemWin()), BuildWinBuffItemWin);
}
