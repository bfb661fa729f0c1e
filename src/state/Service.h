#pragma once

#include <string_view>

#include "engine/Engine.h"
#include "engine/World.h"
#include "engine/scene/Templates.h"

// Makes the one object of a service that lives as long as the game. Its component registers itself in
// Created, because set-ups ask for each other. Without a template, as in small tests, it has its built-in
// values.
template <class T>
Ref<T> MakeService(std::string_view path) {
  if (engine::world().Quitting()) return nullptr;
  const auto plain = [](SceneObject& object) { object.Add<T>(); };
  const Ref<SceneObject> object =
      engine::templates().Has(path) ? engine::Instantiate(path) : engine::Instantiate(path, plain);
  object->KeepAcrossScenes();
  const Ref<T> service = object->Get<T>();
  // Asked for by a template, it is only created when all of that stands, and must not be made again
  // meanwhile.
  if constexpr (requires { T::current = service.get(); }) T::current = service.get();
  return service;
}
