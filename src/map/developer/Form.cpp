/*
 * Turns widths into places inside a scroll view by moving a cursor of row and used twelfths. Each
 * visible control takes its place from Next, so the order of calls is the order on the page.
 */
#include "map/developer/Form.h"

namespace ui = engine::ui;

namespace {

constexpr int kRowWidth = 12;
constexpr float kRowHeight = 92, kGap = 8;

}  // namespace

Form::Form(const ui::Parent& parent, std::string_view name, const ui::Place& place)
    : _view(ui::AddScrollView(parent, name, place)), _twelfth(place.size.x / kRowWidth) {}

// A place names the middle of its control, counted from the top left with y going down below zero.
// On a page 960 wide a twelfth is 80: in the first row, a width of 4 after another 4 gets x = 320
// + 160 = 480, y = -46 and size 312 by 84. The content is made to end at the current row, so it
// grows with the page.
ui::Place Form::Next(int width) {
  if (_used + width > kRowWidth) {
    ++_row;
    _used = 0;
  }
  const float wide = _twelfth * static_cast<float>(width), top = kRowHeight * static_cast<float>(_row);
  const float left = _twelfth * static_cast<float>(_used);
  _used += width;
  _view.content->place.size.y = top + kRowHeight;
  return {.anchor = ui::kTopLeft,
          .at = {left + wide / 2, -top - kRowHeight / 2},
          .size = {wide - kGap, kRowHeight - kGap}};
}

void Form::Heading(std::string text) {
  engine::Text& heading = Label(std::move(text), kRowWidth);
  heading.style.size = 40;
  heading.color = engine::Color::Rgb(0xffc94a);
  heading.rise = 0.15f;
}

engine::Text& Form::Label(std::string text, int width, std::string_view name) {
  return ui::AddText(*_view.content, name, Next(width), std::move(text),
                     {.size = 32, .align = engine::Align::Left});
}

engine::TextInput& Form::Entry(std::string_view name, int width, std::string hint) {
  engine::TextInput& entry = ui::AddTextInput(*_view.content, name, Next(width), std::move(hint));
  entry.limit = 12;
  entry.hint->Get<engine::Text>()->style.size = 30;
  return entry;
}

engine::Button& Form::Button(std::string_view name, std::string text, int width,
                             std::function<void()> action) {
  engine::Button& button = ui::AddButton(
      *_view.content, name, Next(width),
      {.sprite = "ui/button_violet", .text = std::move(text), .style = {.size = 30, .outlineWidth = 3}});
  button.onClick.Add(std::move(action));
  return button;
}

engine::Toggle& Form::Tick(std::string_view name, std::string text, int width,
                           std::function<void(bool)> action, SceneObject* group) {
  // Of a width of 4, the box takes one twelfth and its words the other three.
  engine::Toggle& tick = ui::AddToggle(group ? *group : _view.content->Object(), name, Next(1));
  tick.onChanged.Add(std::move(action));
  Label(std::move(text), width - 1);
  return tick;
}

// Fills the content and takes no twelfths, so places from Next also hold for ticks put inside the
// group.
SceneObject& Form::Group() {
  SceneObject& group = ui::AddRect(*_view.content, "Group", ui::Filling()).Object();
  group.Add<engine::ToggleGroup>();
  return group;
}
