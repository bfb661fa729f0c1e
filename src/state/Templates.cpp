/*
 * Registers how the objects of the player's state are built, each under a path. MakeService looks
 * the path up and builds a bare object if it finds none, so a path here has to match the one that
 * instance() asks for.
 */
#include "state/Templates.h"

#include "board/AiManager.h"
#include "core/sound/SoundManager.h"
#include "engine/scene/Templates.h"
#include "state/config/ActivityManager.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

namespace {

// Enough for a service that needs nothing but its own component.
template <class Service>
void BuildPlainService(SceneObject& object) {
  object.Add<Service>();
}

}  // namespace

void AddStateTemplates(engine::Templates& templates) {
  templates.Add(std::string(Configure::GameDataManager()), BuildPlainService<GameData>);
  templates.Add(std::string(Configure::SoundManager()), BuildPlainService<SoundManager>);
  templates.Add(std::string(Configure::AiManager()), BuildPlainService<AiManager>);
  templates.Add("Logic/Base/ActivityManager", BuildPlainService<ActivityManager>);
  templates.Add("Logic/Base/Configure", BuildConfigure);
  AddStartScene(templates);
  AddStartWindows(templates);
}
