#include "engine/ui/Build.h"

#include "engine/ui/Caret.h"

namespace engine::ui {

UiRect& AddRect(const Parent& parent, std::string_view name, const Place& place) {
  // A plain object on a canvas, such as the root of a window, becomes as large as what it lies on.
  if (!UiRect::Of(parent.object)) {
    UiRect& outer = UiRect::Ensure(parent.object);
    outer.place = {.anchor = kAll, .at = outer.place.at};
  }
  UiRect& rect = UiRect::Ensure(parent.object.AddChild(name));
  rect.place = place;
  return rect;
}

Image& AddImage(const Parent& parent, std::string_view name, const Place& place, std::string sprite,
                Color color) {
  Image& image = AddRect(parent, name, place).Object().Add<Image>();
  image.sprite = std::move(sprite);
  image.color = color;
  return image;
}

Text& AddText(const Parent& parent, std::string_view name, const Place& place, std::string text,
              const TextStyle& style) {
  Text& added = AddRect(parent, name, place).Object().Add<Text>();
  added.text = std::move(text);
  added.style = style;
  added.color = std::exchange(added.style.color, Color{});
  return added;
}

Image& AddButtonFace(const Parent& parent, std::string_view name, const Place& place,
                     const ButtonLook& look) {
  Image& image = AddImage(parent, name, place, look.sprite);
  if (!look.text.empty()) AddText(image, "Text", Filling(24), look.text, look.style);
  return image;
}

Toggle& AddToggle(const Parent& parent, std::string_view name, const Place& place, const ToggleLook& look) {
  Image& image = AddImage(parent, name, place, look.sprite);
  Toggle& toggle = image.Object().Add<Toggle>();
  toggle.mark = AddImage(image, "Mark", Filling(), look.mark).Object();
  toggle.mark->SetActive(false);
  return toggle;
}

Slider& AddSlider(const Parent& parent, std::string_view name, const Place& place, const BarLook& look) {
  Image& frame = AddImage(parent, name, place, look.frame);
  Slider& slider = frame.Object().Add<Slider>();
  UiRect& way = AddRect(frame, "Way", Filling(6));
  slider.fill = AddImage(way, "Fill", {.anchor = {{0, 0}, {0, 1}}}, look.fill).Get<UiRect>();
  slider.interactable = !look.handle.empty();
  slider.SetEnabled(slider.interactable);  // a finger on a mere bar belongs to what lies below it
  if (slider.interactable) {
    const float size = place.size.y * 1.6f;
    slider.handle =
        AddImage(way, "Handle", {.anchor = kLeft, .size = {size, size}}, look.handle).Get<UiRect>();
  }
  return slider;
}

TextInput& AddTextInput(const Parent& parent, std::string_view name, const Place& place, std::string hint) {
  Image& well = AddImage(parent, name, place, "ui/well");
  TextInput& input = well.Object().Add<TextInput>();
  input.label = AddText(well, "Text", Filling(20), {});
  AddRect(*input.label, "Caret", Filling()).Object().Add<Caret>().field = input;
  input.hint =
      AddText(well, "Hint", Filling(20), std::move(hint), {.color = Color{}.WithAlpha(0.5f)}).Object();
  return input;
}

ScrollView& AddScrollView(const Parent& parent, std::string_view name, const Place& place, float length) {
  ScrollView& view = AddRect(parent, name, place).Object().Add<ScrollView>();
  view.content = AddRect(view, "Content", {.anchor = kAlongTop, .size = {0, length}, .pivot = {0.5f, 1}});
  return view;
}

Canvas& AddCanvas(std::string_view name, const CanvasLook& look) {
  Canvas& canvas = SceneObject::Make(name).Add<Canvas>();
  canvas.layer = look.layer;
  canvas.order = look.order;
  canvas.match = look.match;
  return canvas;
}

}  // namespace engine::ui
