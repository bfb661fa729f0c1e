#include "state/Templates.h"

#include "engine/Templates.h"
#include "state/Configure.h"
#include "state/GameData.h"

namespace {

// What designers decided beside the built-in values.
void BuildConfigure(SceneObject& object) {
  Configure& configure = object.Add<Configure>();
  configure.maxLevel = 4100;
  configure.LoadingmaxWaitSeconds = 1.5f;
  configure.lifeRecoveryMinute = 30;
  configure.recoveryCostPerLife = 20;
}

}  // namespace

void AddStateTemplates(engine::Templates& templates) {
  templates.Add(std::string(Configure::GameDataManager()),
                [](SceneObject& object) { object.Add<GameData>(); });
  templates.Add("Logic/Base/Configure", BuildConfigure);
}
