#pragma once

#include <string>
#include <string_view>

#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ListView.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "engine/ui/UiRect.h"

// Building windows: each function makes a child with its component and returns that.
//
//   Image& panel = ui::AddImage(window, "Panel", {.size = {900, 1200}}, "ui/window_panel");
//   ui::AddText(panel, "Title", {.anchor = ui::kTop, .at = {0, -90}, .size = {700, 100}}, "Pause");
//   ui::AddButton(panel, "PlayBtn", {.at = {0, -300}, .size = {460, 150}}, {.text = "Play"})
//       .onClick.Add(&pause, &PauseWindow::Play);
namespace engine::ui {

// The object below which an element is made, given itself or by one of its components.
struct Parent {
  Parent(SceneObject& parent) : object(parent) {}                     // NOLINT
  Parent(const Component& component) : object(component.Object()) {}  // NOLINT

  SceneObject& object;
};

UiRect& AddRect(const Parent& parent, std::string_view name, const Place& place);
Image& AddImage(const Parent& parent, std::string_view name, const Place& place, std::string sprite = {},
                Color color = {});
Text& AddText(const Parent& parent, std::string_view name, const Place& place, std::string text,
              const TextStyle& style = {});

struct ButtonLook {
  std::string sprite = "ui/button_green";
  std::string text{};
  TextStyle style{.size = 56, .outlineWidth = 6};
};
Image& AddButtonFace(const Parent& parent, std::string_view name, const Place& place, const ButtonLook& look);
// `Kind` is the class of the button, which may be the game's own.
template <class Kind = Button>
Kind& AddButton(const Parent& parent, std::string_view name, const Place& place,
                const ButtonLook& look = {}) {
  return AddButtonFace(parent, name, place, look).Object().template Add<Kind>();
}

struct ToggleLook {
  std::string sprite = "ui/well";
  std::string mark = "ui/check";
};
Toggle& AddToggle(const Parent& parent, std::string_view name, const Place& place,
                  const ToggleLook& look = {});

struct BarLook {
  std::string frame = "ui/progress_frame";
  std::string fill = "ui/progress_fill";
  std::string handle{};  // without a handle the bar only shows a value
};
Slider& AddSlider(const Parent& parent, std::string_view name, const Place& place, const BarLook& look = {});

TextInput& AddTextInput(const Parent& parent, std::string_view name, const Place& place,
                        std::string hint = {});

// A view that scrolls its child "Content", which hangs from the top and is as wide as the view.
ScrollView& AddScrollView(const Parent& parent, std::string_view name, const Place& place, float length = 0);

struct CanvasLook {
  SortingLayer layer = SortingLayer::Default;
  int order = 0;
  float match = 0;
};
Canvas& AddCanvas(std::string_view name, const CanvasLook& look = {});

}  // namespace engine::ui
