#include "core/tools/DeveloperTool.h"

#include "state/Configure.h"

void DeveloperTool::Started() {
  const Ref<Configure> configure = Configure::instance();
  SetEnabled(configure && configure->versionDebug == Configure::debug_marker);
}
