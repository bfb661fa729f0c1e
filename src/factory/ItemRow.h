#pragma once

#include <functional>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "board/ObstacleBuilder.h"
#include "engine/Engine.h"
#include "obstacles/Block.h"

class GameManager;

// Where the template of an item is found: in a field of the controller, in one of its lists, at a path, or
// wherever a function says.
class TemplateSource {
 public:
  TemplateSource() = default;
  template <class Text>
    requires std::is_convertible_v<Text, std::string_view>
  TemplateSource(const Text& path)  // NOLINT
      : _path([path = std::string(std::string_view(path))] { return path; }) {}
  TemplateSource(std::string GameManager::* field);                                  // NOLINT
  TemplateSource(std::vector<std::string> GameManager::* list, int index = 0);       // NOLINT
  TemplateSource(std::function<std::string()> choose) : _path(std::move(choose)) {}  // NOLINT

  explicit operator bool() const { return static_cast<bool>(_path); }
  std::string Path() const { return _path(); }

 private:
  std::function<std::string()> _path;
};

// The cells that an item covers, from its anchor to the right and up.
struct Size {
  int width = 1, height = 1;
};

// What lies over an obstacle and is hit first.
enum class Layer { None, Chain, Lock };

// The code that an item leaves at its anchor. What works on the board later reads this one, not the code from
// which the item was made.
class WorkCode {
 public:
  WorkCode() = default;                                // the cell keeps its own
  WorkCode(int number) : _otherwise(number) {}         // NOLINT
  static WorkCode Id() { return WorkCode(true, {}); }  // the one that was wished for, if any
  static WorkCode IdOr(int number) { return WorkCode(true, number); }

  std::optional<int> For(int id) const { return _byId && id != -1 ? id : _otherwise; }

 private:
  WorkCode(bool byId, std::optional<int> otherwise) : _byId(byId), _otherwise(otherwise) {}

  bool _byId = false;
  std::optional<int> _otherwise;
};

// Towards what an item counts, and how many of it there are in all.
struct Objective {
  std::string name{};
  int all = 1;
  bool countedByKind = false;  // hit by hit; otherwise once, when it leaves
};

// The component that an item's template must have.
template <class Kind>
Kind& Need(const SceneObject& object) {
  const Ref<Kind> found = object.Get<Kind>();
  if (!found) throw std::runtime_error("its template has no " + engine::TypeName(typeid(Kind)));
  return *found;
}

// What only one kind needs: `[](GemBox& box) { box.SetLevel(9, 0); }`. The wish is there as a second
// parameter for those that read more than name and cell.
class SetUp {
 public:
  SetUp(std::nullptr_t = nullptr) {}  // NOLINT
  template <class Function>
  SetUp(Function function) : SetUp(std::function(std::move(function))) {}  // NOLINT
  template <class Kind>
  SetUp(std::function<void(Kind&)> action)  // NOLINT
      : _action([action](SceneObject& object, const ObstacleConfig&) { action(Need<Kind>(object)); }) {}
  template <class Kind>
  SetUp(std::function<void(Kind&, const ObstacleConfig&)> action)  // NOLINT
      : _action([action](SceneObject& object, const ObstacleConfig& wish) {
          action(Need<Kind>(object), wish);
        }) {}

  void operator()(SceneObject& object, const ObstacleConfig& wish) const {
    if (_action) _action(object, wish);
  }

 private:
  std::function<void(SceneObject&, const ObstacleConfig&)> _action;
};

// An item that can be put on a board by its name. Families come from small loops.
struct ItemRow {
  std::string name;         // "CrateChain"
  TemplateSource source{};  // none: the name is known, and makes nothing
  Plane plane = Plane::Block;
  Size size{};     // entered at every cell, drawn at the centre
  int z = 1;       // depth
  int lives = 0;   // 0: the template's own
  int leaves = 0;  // what it leaves behind, in layers
  Layer layer = Layer::None;
  WorkCode code{};
  Objective objective{};
  bool unbreakable = false;  // hits alone never take it off the board
  SetUp setUp{};             // before it is entered: it sees the codes that its cells had
  SetUp placed{};            // after that: registries, events
  std::function<void(const ObstacleConfig&)>
      instead{};  // of a template: it stands for a piece, or for others
};
