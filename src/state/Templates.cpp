#include "state/Templates.h"

#include "engine/scene/Templates.h"
#include "state/config/Configure.h"
#include "state/save/GameData.h"

void AddStateTemplates(engine::Templates& templates) {
  templates.Add(std::string(Configure::GameDataManager()),
                [](SceneObject& object) { object.Add<GameData>(); });
  templates.Add("Logic/Base/Configure", BuildConfigure);
  AddStartScene(templates);
  AddStartWindows(templates);
}
