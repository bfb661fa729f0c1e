#pragma once

#include <string>
#include <string_view>

#include "engine/Engine.h"

// Makes a window from its template and opens it in front of all others: the canvas is only its lowest place.
// If the template or the canvas is missing it logs that and answers none.
Ref<SceneObject> OpenWindow(std::string_view path, std::string_view canvas = "Canvas", bool NotAddBg = false);

// For the few windows that only show something on the board or the map: they may lie behind those that the
// player has open.
Ref<SceneObject> OpenWindowBehind(std::string_view path, std::string_view canvas = "Canvas");

// The canvas of that name or, if a window lies on a nearer one, that nearer one. It is for things that have
// to lie in front of a window.
Ref<SceneObject> FrontCanvas(std::string_view lowest);

// A component that opens one kind of window whenever it is asked.
class PopupOpener : public Component {
 public:
  std::string popupPrefab;  // the template's path
  Ref<SceneObject> popup;   // the window that it opened last

  // While the curtain is up, between two scenes, only a window with `openMust` opens.
  virtual void OpenPopup(bool openMust = false, std::string_view ParentCanvasName = "Canvas",
                         bool NotAddBg = false);
};
