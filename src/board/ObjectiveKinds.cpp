#include "board/ObjectiveKinds.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/scene/WorldValue.h"

ObjectiveKinds& ObjectiveKinds::instance() {
  static const engine::WorldValue<ObjectiveKinds> kinds;
  return kinds.get();
}

const ObjectiveKind& ObjectiveKinds::Of(std::string_view name) {
  static const ObjectiveKind unknown;
  const auto& kinds = instance()._kinds;
  const auto found = kinds.find(name);
  return found == kinds.end() ? unknown : found->second;
}

void ObjectiveKinds::Add(ObjectiveKind kind) {
  const std::string name = kind.name;
  if (!_kinds.try_emplace(name, std::move(kind)).second)
    engine::Log::Error("two objectives are called {}", name);
}
