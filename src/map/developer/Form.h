#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/Engine.h"
#include "engine/ui/Build.h"

// Lays out a page of developers' tools, row by row and from left to right; a row that is full begins the
// next. Widths are twelfths of a row. These pages speak English only.
class Form {
 public:
  Form(const engine::ui::Parent& parent, std::string_view name, const engine::ui::Place& place);

  SceneObject& Object() const { return _view.Object(); }
  void Heading(std::string text);
  engine::Text& Label(std::string text, int width, std::string_view name = "Label");
  engine::TextInput& Entry(std::string_view name, int width, std::string hint = {});
  engine::Button& Button(std::string_view name, std::string text, int width, std::function<void()> action);
  engine::Toggle& Tick(std::string_view name, std::string text, int width, std::function<void(bool)> action,
                       SceneObject* group = nullptr);
  SceneObject& Group();  // for ticks of which one is on

 private:
  engine::ui::Place Next(int width);

  engine::ScrollView& _view;
  float _twelfth;
  int _row = 0, _used = 0;
};
