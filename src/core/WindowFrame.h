#pragma once

#include <string>

#include "engine/Math.h"

namespace engine {
class Image;
class SceneObject;
}  // namespace engine

// What all windows share: a panel with a golden rim, a title, a cross, and the way they come and go.
struct WindowFrame {
  std::string title{};  // or its key
  engine::Vec2 size{900, 1100};
  std::string panel = "ui/window_panel";
  bool hasCross = true;
  bool backCloses = true;  // off: the window answers to the back key itself
};

// Makes the object a window, with a `Popup`. Its content goes on the panel that this returns; the title
// covers the uppermost 60 units.
engine::Image& BuildWindow(engine::SceneObject& object, const WindowFrame& frame);

// Stands in for a window that nobody has built yet: it has the right name and closes.
void BuildPlaceholderWindow(engine::SceneObject& object);

// The sheets on which windows open, found by their names: in front of the scene and its bars, behind the
// curtain.
void AddWindowCanvases();
