#pragma once

#include <string>
#include <string_view>

#include "engine/Engine.h"

// Makes a window from its template and opens it on a canvas. None if either is missing, which is logged.
Ref<SceneObject> OpenWindow(std::string_view path, std::string_view canvas = "Canvas", bool NotAddBg = false);

// Opens a window from its template.
class PopupOpener : public Component {
 public:
  std::string popupPrefab;  // the template's path
  Ref<SceneObject> popup;   // the last window

  // While the loading curtain is up it opens nothing, unless it must.
  virtual void OpenPopup(bool openMust = false, std::string_view ParentCanvasName = "Canvas",
                         bool NotAddBg = false);
};
