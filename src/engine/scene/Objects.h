#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/scene/Standstill.h"

namespace engine {

// Keeps all scene objects and calls their components back. Callbacks may show, hide, make and destroy
// objects at any time: lists are walked by number, and memory is freed at the end of a frame only.
class Objects {
 public:
  Objects() = default;
  ~Objects();

  // The frame's part in it.
  void Start();  // components that are due, those of objects made by a start too
  void Update();
  void LateUpdate();
  void Remove();       // what was marked in this frame
  void RemoveScene();  // all that is not kept
  void RemoveAll();
  void Call(void (Component::*callback)(), const char* name);  // on every active component

  SceneObject& Make(std::string_view name, SceneObject* parent);
  // What `build` makes is created and activated when all of it stands, parents first. It must not throw.
  void Build(const std::function<void()>& build);
  SceneObject* Find(std::string_view name) const;
  SceneObject& Limbo();

  const std::vector<SceneObject*>& Roots() const { return _roots; }
  int Count() const { return _count; }
  std::string Describe() const;

  Standstill standstill;

 private:
  friend class SceneObject;
  friend class Component;
  friend class Keep;

  struct Timed {
    Ref<SceneObject> object;
    double due;
  };
  struct UpdateList {
    std::vector<Component*> running{};  // in creation order
    std::vector<Component*> joining{};
  };

  void Adopt(SceneObject& object, Component* component);
  void Bear(SceneObject& object);
  void Move(SceneObject& object, SceneObject* parent);
  void SetSceneActive(SceneObject& object, bool active);
  void Spread(SceneObject& object, bool active);
  void Wake(std::size_t from);
  void Tell(Component& component, Component::Moment moment);
  void Reconcile(Component& component);  // calls Activated or Deactivated if that is due
  void Run(UpdateList& list, bool Component::* listed, void (Component::*callback)(), const char* name);
  void Mark(SceneObject& object);
  void Mark(Component& component);
  void MarkLater(SceneObject& object, double seconds);
  void SetLeaving(SceneObject& object, bool leaving);
  void RemoveNow(SceneObject& object);
  void RemoveNow(Component& component);
  void Retire(SceneObject& object);
  void Retire(Component& component);
  void Bury(Component* component);
  void EmptyGraveyard();
  void Rename(SceneObject& object, std::string_view name);
  void Unname(SceneObject& object);

  std::vector<SceneObject*> _roots;
  std::unordered_map<std::string, std::vector<SceneObject*>> _byName;
  std::vector<Ref<SceneObject>> _unborn;  // roots of what is being built
  int _building = 0;
  std::vector<Component*> _gathered;  // a stack: each show or hide uses its own top part
  std::vector<Component*> _awaitingStart;
  UpdateList _updates;
  UpdateList _lateUpdates;
  std::vector<Ref<SceneObject>> _marked;
  std::vector<Ref<Component>> _markedComponents;
  std::vector<Timed> _timed;
  std::vector<std::unique_ptr<Referable>> _graveyard;
  SceneObject* _limbo = nullptr;
  unsigned long _lastId = 0;
  unsigned long _lastOrder = 0;
  unsigned long _lastShown = 0;
  int _count = 0;
};

}  // namespace engine
