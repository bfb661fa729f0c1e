#pragma once

#include <string>
#include <string_view>

#include "engine/base/Math.h"
#include "engine/ui/Place.h"

class AnimatedButton;

namespace engine {
class Image;
class SceneObject;
class Text;
namespace ui {
struct Parent;
}
}  // namespace engine

inline constexpr const char* kHardPanel = "ui/window_panel_hard";

// What all windows share: a panel with a golden rim, a title, a cross, and the way they come and go.
struct WindowFrame {
  std::string title{};  // a key, or a text as it stands
  engine::Vec2 size{900, 1100};
  std::string panel = "ui/window_panel";  // hard levels use kHardPanel
  bool hasCross = true;
  bool backCloses = true;  // off: the window answers to the back key itself
};

// Makes the object a window, with a `Popup`. Its content goes on the panel that this returns; the title
// covers the uppermost 60 units.
engine::Image& BuildWindow(engine::SceneObject& object, const WindowFrame& frame);

// The parts that lie on a panel, so that all windows look alike. A window asks one question: its likely
// answer is the single large gold button, all others are violet and smaller; the one that gives up is dim.
// Texts are keys.
AnimatedButton& AddGoldButton(const engine::ui::Parent& panel, std::string_view name,
                              const engine::ui::Place& place, std::string_view text);
AnimatedButton& AddVioletButton(const engine::ui::Parent& panel, std::string_view name,
                                const engine::ui::Place& place, std::string_view text);
AnimatedButton& AddQuietButton(const engine::ui::Parent& panel, std::string_view name,
                               const engine::ui::Place& place, std::string_view text);
engine::Image& AddWell(const engine::ui::Parent& panel, std::string_view name,
                       const engine::ui::Place& place);
engine::Text& AddWords(const engine::ui::Parent& panel, std::string_view name, const engine::ui::Place& place,
                       std::string_view text, float size = 46);
// A white number with a dark outline. The window writes it.
engine::Text& AddFigure(const engine::ui::Parent& panel, std::string_view name,
                        const engine::ui::Place& place, float size = 64);
// A coin and how many of them the player has.
engine::Text& AddPurse(const engine::ui::Parent& panel, std::string_view name,
                       const engine::ui::Place& place);

// Adds the canvases on which windows open, and which are found by their names. They lie in front of the scene
// and its bars, but behind the curtain that hides a change of scene.
void AddWindowCanvases();
