#pragma once

#include <string>
#include <string_view>

#include "engine/Engine.h"

// Opens a window from its template.
class PopupOpener : public Component {
 public:
  std::string popupPrefab;  // the template's path
  Ref<SceneObject> popup;   // the last window

  // While the loading curtain is up it opens nothing, unless it must.
  virtual void OpenPopup(bool openMust = false, std::string_view ParentCanvasName = "Canvas",
                         bool NotAddBg = false);
};
