#include "hud/VersionUpdateGift.h"
#include "hud/VersionUpdateTips.h"

void VersionUpdateTips::GoToUpdate() {}
void VersionUpdateTips::Started() {}
void VersionUpdateGift::GetGift() {}
