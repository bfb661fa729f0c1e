/*
 * Registers how the service objects are put together, under names that come from Configure.
 */
#include "services/Templates.h"

#include "engine/scene/Templates.h"
#include "services/adverts/AdRotatorConfig.h"
#include "services/adverts/AdService.h"
#include "services/adverts/MyAdRotator.h"
#include "services/social/AccountWindow.h"
#include "services/social/SocialManager.h"
#include "state/config/Configure.h"

void AddServiceTemplates(engine::Templates& templates) {
  templates.Add(std::string(Configure::GetMyAdRotatorManager()), [](SceneObject& object) {
    // These three work together: AdRotatorConfig writes its settings into the current MyAdRotator
    // and switches the current AdService on.
    object.Add<MyAdRotator>();
    object.Add<AdRotatorConfig>();
    object.Add<AdService>();
  });
  templates.Add(std::string(Configure::LoadSocialManager()),
                [](SceneObject& object) { object.Add<SocialManager>(); });
  AddAccountWindows(templates);
}
