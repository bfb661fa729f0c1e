#include "hud/Templates.h"

#include "engine/Engine.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Visual.h"
#include "engine/scene/Templates.h"
#include "state/config/Configure.h"

namespace {

// Flies to the bar when the score has reached a star.
void BuildStarFly(SceneObject& object) {
  static const engine::ClipTable clips = {
      {.name = "Fly", .length = 0.7, .motion = {engine::Motion::Spin(1), engine::Motion::Pop(1.6f)}}};
  engine::Sprite& star = object.Add<engine::Sprite>();
  star.picture = "ui/star_full";
  star.size = {0.6f, 0.6f};
  star.layer = engine::SortingLayer::Effect;
  object.Add<Animator>().Use(clips, "Fly");
}

}  // namespace

void AddHudTemplates(engine::Templates& templates) {
  AddFlightTemplates(templates);
  templates.Add("Effects/StarFly", BuildStarFly);
  templates.Add(std::string(Configure::Timeover()), BuildTimeover);
  templates.Add(std::string(Configure::LookChesBoardBtn()), BuildLookButton);
  templates.Add(std::string(Configure::ReturnChesBoardBtn()), BuildReturnButton);
  templates.Add(std::string(Configure::Pause()), BuildPause);
  templates.Add(std::string(Configure::LoadingBoard()), BuildContinueWindow);
  templates.Add(std::string(Configure::VersionUpdateTips()), BuildVersionUpdateTips);
  templates.Add(std::string(Configure::VersionUpdateGift()), BuildVersionUpdateGift);
  AddResultTemplates(templates);
  templates.Add(std::string(Configure::BeginBoosterTips()), BuildBoosterTips);
  templates.Add(std::string(Configure::BeginItemWin()), BuildBeginItemWin);
  templates.Add(std::string(Configure::WinBuffItemWin()), BuildWinBuffItemWin);
}
