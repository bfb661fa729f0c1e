#include "state/Templates.h"

#include "engine/Templates.h"
#include "state/Configure.h"
#include "state/GameData.h"

void AddStateTemplates(engine::Templates& templates) {
  templates.Add(std::string(Configure::GameDataManager()),
                [](SceneObject& object) { object.Add<GameData>(); });
  templates.Add("Logic/Base/Configure", BuildConfigure);
  AddStartScene(templates);
  AddStartWindows(templates);
}
