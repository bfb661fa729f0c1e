#include "map/road/PersonControl.h"

#include "engine/World.h"
#include "engine/scene/Templates.h"
#include "state/config/Configure.h"

namespace {

// A save from the cloud may name a picture that this version doesn't have.
void Replace(Ref<SceneObject>& shown, const std::string& path, SceneObject& holder) {
  if (shown) shown->Destroy();
  shown = engine::templates().Has(path) ? engine::Instantiate(path, {.parent = &holder}) : nullptr;
}

}  // namespace

void PersonControl::SetIconSide() {
  const Configure& settings = *Configure::instance();
  Replace(CurIcon, Configure::PersonIcon(settings.UserHeadId), *IconObj);
  Replace(CurSide, Configure::PersonSide(settings.UserHeadSideId), *SideObj);
}
