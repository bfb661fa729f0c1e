/*
 * Keeps the builders of templates and scenes by name and makes objects from them. Instantiate by
 * path looks up a builder and passes it to the overload that takes a pattern; that one makes the
 * object, lets the pattern fill it and then places it. An unknown path or a builder that throws is
 * logged and gives none.
 */
#include "engine/scene/Templates.h"

#include <algorithm>

#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/scene/Missing.h"
#include "engine/scene/Objects.h"

namespace engine {

void Templates::Add(std::string path, Builder builder) {
  // The later builder replaces the earlier one, even though it is logged.
  const auto [added, isNew] = _builders.insert_or_assign(std::move(path), std::move(builder));
  if (!isNew) Log::Error("template {} is registered twice", added->first);
}

void Templates::AddScene(std::string name, SceneBuilder builder) {
  _scenes.insert_or_assign(std::move(name), std::move(builder));
}

const Templates::Builder* Templates::Find(std::string_view path) const {
  const auto found = _builders.find(path);
  return found == _builders.end() ? nullptr : &found->second;
}

const Templates::SceneBuilder* Templates::FindScene(std::string_view name) const {
  const auto found = _scenes.find(name);
  return found == _scenes.end() ? nullptr : &found->second;
}

namespace {

template <class Table>
std::vector<std::string> SortedKeys(const Table& table) {
  std::vector<std::string> keys;
  for (const auto& [key, value] : table) keys.push_back(key);
  std::ranges::sort(keys);
  return keys;
}

}  // namespace

std::vector<std::string> Templates::Paths() const { return SortedKeys(_builders); }
std::vector<std::string> Templates::SceneNames() const { return SortedKeys(_scenes); }

Ref<SceneObject> Instantiate(std::string_view path, const Placement& placement) {
  const Templates::Builder* builder = templates().Find(path);
  if (!builder) {
    Missing::Note(Missing::Kind::Template, path);
    Log::Error("there is no template {}", path);
    return nullptr;
  }
  // "ui/Jewel" gives the name "Jewel". Without a slash, npos + 1 wraps to 0 and the whole path is
  // the name.
  return Instantiate(path.substr(path.rfind('/') + 1), *builder, placement);
}

Ref<SceneObject> Instantiate(std::string_view name, const Templates::Builder& pattern,
                             const Placement& placement) {
  Ref<SceneObject> made;
  objects().Build([&] {
    SceneObject& object = SceneObject::Make(std::string(name) + "(Clone)", placement.parent);
    try {
      pattern(object);
      // Placed after the pattern has run, so the placement wins; no position or a rotation of 0
      // leaves what the pattern set.
      if (placement.position) object.SetPosition(*placement.position);
      if (placement.rotation != 0) object.SetRotation(placement.rotation);
      made = &object;
    } catch (...) {
      Log::Error("building {}: {}", object.Name(), ErrorText());
      // The half-built object goes at once, and made is still none.
      object.DestroyNow();
    }
  });
  return made;
}

}  // namespace engine
