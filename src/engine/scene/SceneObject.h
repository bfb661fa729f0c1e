#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "engine/base/Math.h"
#include "engine/motion/Pose.h"
#include "engine/scene/Component.h"
#include "engine/scene/Ref.h"

namespace engine {

class UiRect;

// A thing in the scene: a name, a place, children and components.
class SceneObject : public Referable {
 public:
  // A bare object, active at once. Under a parent that is still being built it waits for it.
  static SceneObject& Make(std::string_view name, SceneObject* parent = nullptr);
  // The active object of that name, the oldest of several; none is a normal answer.
  static Ref<SceneObject> Find(std::string_view name);

  const std::string& Name() const { return _name; }
  void SetName(std::string_view name);
  unsigned long Id() const { return _id; }
  std::string tag;  // a jewel's colour, for one

  bool ActiveSelf() const { return _activeSelf; }
  bool ActiveInScene() const { return _activeInScene; }
  void SetActive(bool on);

  void Destroy();                // at the end of the frame; until then references stay valid
  void Destroy(double seconds);  // of game time, hidden or not
  void DestroyNow();
  bool IsLeaving() const { return _leaving; }
  void KeepAcrossScenes();  // its root and everything below

  // Family. Hidden ones are included.
  SceneObject* Parent() const { return _parent; }
  SceneObject& Root();
  void SetParent(SceneObject* parent, bool keepWorldPlace = true);
  int ChildCount() const { return static_cast<int>(_children.size()); }
  SceneObject& Child(int index) const;
  Ref<SceneObject> Child(std::string_view path) const;  // "name" or "a/b/c"
  const std::vector<SceneObject*>& Children() const { return _children; }
  SceneObject& AddChild(std::string_view name) { return Make(name, this); }
  int SiblingIndex() const;
  void SetSiblingIndex(int index);

  // Components, also by base class or interface.
  template <class T>
  T& Add() {
    auto component = std::make_unique<T>();
    T& added = *component;
    Adopt(std::move(component), Overrides<T>());
    return added;
  }
  template <class T>
  Ref<T> Get() const;  // the first one
  template <class T>
  std::vector<Ref<T>> GetAll() const;
  template <class T>
  Ref<T> GetInChildren(bool hidden = false) const;  // this object first
  template <class T>
  std::vector<Ref<T>> GetAllInChildren(bool hidden = false) const;
  template <class T>
  Ref<T> GetInParents() const;
  template <class T>
  static Ref<T> FindFirst();  // in the whole scene, active ones only
  const std::vector<Component*>& Components() const { return _components; }

  // Place. One board cell is one unit; rotation is in degrees, counter-clockwise.
  Vec3 LocalPosition() const {
    if (_rect) Arrange();
    return _position;
  }
  Vec3 LocalScale() const {
    if (_rect) Arrange();
    return _scale;
  }
  float LocalRotation() const { return _rotation; }
  void SetLocalPosition(Vec3 position) {
    _position = position;
    if (_rect) Displace();
  }
  void SetLocalScale(Vec3 scale) { _scale = scale; }
  void SetLocalScale(float scale) { _scale = {scale, scale, scale}; }
  void SetLocalRotation(float degrees) { _rotation = degrees; }
  Vec3 Position() const;
  void SetPosition(Vec3 position);
  float Rotation() const;
  void SetRotation(float degrees);
  Affine Local() const;
  Affine World() const;

  // How it is drawn: clips and shakes move the picture, never the object.
  Pose Drawn() const;
  Affine LocalDrawn(const Pose& pose) const;  // in place of Local()
  Vec2 shake;
  const Posing* posing = nullptr;

  ~SceneObject() override;

 private:
  friend class Objects;
  friend class Component;
  friend class UiRect;

  struct Overridden {
    bool update, lateUpdate;
  };
  // Only classes that write their own Update stand in the list of updates.
  template <class T>
  static constexpr Overridden Overrides();

  SceneObject() = default;
  // An element of the user interface lies where its rectangle says.
  void Arrange() const;
  void Displace();
  void Adopt(std::unique_ptr<Component> component, Overridden overridden);
  template <class T, class Visit>
  bool VisitChildren(bool hidden, const Visit& visit) const;

  std::string _name;
  unsigned long _id = 0;
  SceneObject* _parent = nullptr;
  std::vector<SceneObject*> _children;
  std::vector<Component*> _components;
  Vec3 _position;
  Vec3 _scale{1, 1, 1};
  Ref<UiRect> _rect;
  float _rotation = 0;
  bool _activeSelf = true;
  bool _activeInScene = false;
  bool _born = false;  // its template or scene is complete
  bool _kept = false;
  bool _marked = false;   // for removal, itself
  bool _leaving = false;  // itself or something above it
};

// --- templates of the lookups ---

namespace detail {
template <class T>
T* As(Component* component) {
  if constexpr (std::is_base_of_v<Component, T>) {
    if (typeid(*component) == typeid(T)) return static_cast<T*>(component);
  }
  return dynamic_cast<T*>(component);
}
const std::vector<SceneObject*>& RootObjects();

// Looks from inside, because callbacks are protected.
template <class T>
struct Probe : T {
  static constexpr bool Updates() {
    if constexpr (requires { &Probe::Update; }) {
      return !std::is_same_v<decltype(&Probe::Update), void (Component::*)()>;
    }
    return true;
  }
  static constexpr bool LateUpdates() {
    if constexpr (requires { &Probe::LateUpdate; }) {
      return !std::is_same_v<decltype(&Probe::LateUpdate), void (Component::*)()>;
    }
    return true;
  }
};
}  // namespace detail

template <class T>
constexpr SceneObject::Overridden SceneObject::Overrides() {
  if constexpr (std::is_final_v<T>) {
    return {true, true};
  } else {
    return {detail::Probe<T>::Updates(), detail::Probe<T>::LateUpdates()};
  }
}

template <class T>
Ref<T> SceneObject::Get() const {
  for (Component* component : _components) {
    if (!component->Stands()) continue;
    if (T* found = detail::As<T>(component)) return Ref<T>(found, component->GetToken());
  }
  return nullptr;
}

template <class T>
std::vector<Ref<T>> SceneObject::GetAll() const {
  std::vector<Ref<T>> all;
  for (Component* component : _components) {
    if (T* found = component->Stands() ? detail::As<T>(component) : nullptr) {
      all.emplace_back(found, component->GetToken());
    }
  }
  return all;
}

template <class T, class Visit>
bool SceneObject::VisitChildren(bool hidden, const Visit& visit) const {
  if (!hidden && !_activeInScene) return false;
  for (Component* component : _components) {
    if (T* found = component->Stands() ? detail::As<T>(component) : nullptr) {
      if (visit(Ref<T>(found, component->GetToken()))) return true;
    }
  }
  for (SceneObject* child : _children) {
    if (child->VisitChildren<T>(hidden, visit)) return true;
  }
  return false;
}

template <class T>
Ref<T> SceneObject::GetInChildren(bool hidden) const {
  Ref<T> first;
  VisitChildren<T>(hidden, [&](Ref<T> found) {
    first = std::move(found);
    return true;
  });
  return first;
}

template <class T>
std::vector<Ref<T>> SceneObject::GetAllInChildren(bool hidden) const {
  std::vector<Ref<T>> all;
  VisitChildren<T>(hidden, [&](Ref<T> found) {
    all.push_back(std::move(found));
    return false;
  });
  return all;
}

template <class T>
Ref<T> SceneObject::GetInParents() const {
  for (const SceneObject* object = this; object; object = object->_parent) {
    if (Ref<T> found = object->Get<T>()) return found;
  }
  return nullptr;
}

template <class T>
Ref<T> SceneObject::FindFirst() {
  for (SceneObject* root : detail::RootObjects()) {
    if (Ref<T> found = root->GetInChildren<T>()) return found;
  }
  return nullptr;
}

template <class T>
Ref<T> Component::Get() const {
  return Object().Get<T>();
}

namespace detail {
SceneObject& Limbo();  // a hidden object for what isn't there
}  // namespace detail

template <class T>
T* Nowhere() {
  if constexpr (std::is_same_v<T, SceneObject>) {
    return &detail::Limbo();
  } else {
    Ref<T> stand = detail::Limbo().Get<T>();
    return stand ? stand.get() : &detail::Limbo().Add<T>();
  }
}

}  // namespace engine
