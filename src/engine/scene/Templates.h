#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/Ref.h"

namespace engine {

class SceneObject;

// Where an instance of a template begins.
struct Placement {
  SceneObject* parent = nullptr;
  // In the scene. Without a position the object stays where its template puts it below its parent.
  std::optional<Vec3> position{};
  float rotation = 0;
};

// Templates are functions that build an object: they set fields directly, so the compiler checks the
// wiring. Each is registered under its resource path, scenes under their name.
class Templates {
 public:
  using Builder = std::function<void(SceneObject&)>;
  using SceneBuilder = std::function<void()>;  // makes the scene's root objects

  void Add(std::string path, Builder builder);
  void AddScene(std::string name, SceneBuilder builder);

  bool Has(std::string_view path) const { return Find(path) != nullptr; }
  const Builder* Find(std::string_view path) const;
  const SceneBuilder* FindScene(std::string_view name) const;
  std::vector<std::string> Paths() const;  // sorted
  std::vector<std::string> SceneNames() const;

 private:
  struct Hash {
    using is_transparent = void;
    std::size_t operator()(std::string_view text) const { return std::hash<std::string_view>()(text); }
  };
  template <class Value>
  using Table = std::unordered_map<std::string, Value, Hash, std::equal_to<>>;

  Table<Builder> _builders;
  Table<SceneBuilder> _scenes;
};

// A new object from the template, named after the last part of its path and "(Clone)". When this
// returns, its components have been created and activated. None, and a log line, if there is no such
// template.
Ref<SceneObject> Instantiate(std::string_view path, const Placement& placement = {});
// Makes an object from a builder that is registered under no path.
Ref<SceneObject> Instantiate(std::string_view name, const Templates::Builder& pattern,
                             const Placement& placement = {});

}  // namespace engine
