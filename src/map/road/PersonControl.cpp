#include "map/road/PersonControl.h"

#include "map/settings/IconSideType.h"
#include "state/config/Configure.h"

void PersonControl::SetIconSide() {
  const Configure& settings = *Configure::instance();
  IconSideType::Replace(CurIcon, Configure::PersonIcon(settings.UserHeadId), *IconObj);
  IconSideType::Replace(CurSide, Configure::PersonSide(settings.UserHeadSideId), *SideObj);
}
