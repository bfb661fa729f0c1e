#pragma once

#include <string>
#include <string_view>

#include "engine/Engine.h"

// Makes a window from its template and opens it in front of all others: the canvas is only its lowest place.
// None if template or canvas are missing, which is logged.
Ref<SceneObject> OpenWindow(std::string_view path, std::string_view canvas = "Canvas", bool NotAddBg = false);

// For the few that only show something on the board or the map: they may lie behind what the player has open.
Ref<SceneObject> OpenWindowBehind(std::string_view path, std::string_view canvas = "Canvas");

// The canvas of that name or, if a window lies on a nearer one, that. For what goes with a window.
Ref<SceneObject> FrontCanvas(std::string_view lowest);

// Opens a window from its template.
class PopupOpener : public Component {
 public:
  std::string popupPrefab;  // the template's path
  Ref<SceneObject> popup;   // the last window

  // While the loading curtain is up it opens nothing, unless it must.
  virtual void OpenPopup(bool openMust = false, std::string_view ParentCanvasName = "Canvas",
                         bool NotAddBg = false);
};
