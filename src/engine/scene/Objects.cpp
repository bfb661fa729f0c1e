/*
 * Drives the life of scene objects and their components, from making through showing and updating
 * to removal. A change of visibility first sets the flags of a whole branch and gathers its
 * components, and only then does Wake run callbacks, so these see a finished state. Removal goes
 * in stages: Mark sets flags, Remove runs the last callbacks and unlinks, Retire turns references
 * off, and EmptyGraveyard frees the memory. Since callbacks may change nearly everything here,
 * loops go by index or over lists taken out beforehand, and flags are checked again before each
 * call.
 */
#include "engine/scene/Objects.h"

#include <algorithm>

#include "engine/World.h"
#include "engine/base/Errors.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Sequences.h"

namespace engine {

// Frees Limbo and what has been retired already. Objects still among the roots have to go through
// RemoveAll before this.
Objects::~Objects() {
  if (_limbo) Retire(*_limbo);
  EmptyGraveyard();
}

// --- making ---

SceneObject& Objects::Make(std::string_view name, SceneObject* parent) {
  auto* object = new SceneObject;
  object->_id = ++_lastId;
  object->_name = name;
  _byName[object->_name].push_back(object);
  ++_count;
  object->_parent = parent;
  (parent ? parent->_children : _roots).push_back(object);
  object->_leaving = parent && parent->_leaving;
  // Outside a build, a root or a child of a born parent is born at once. Inside one, only the top
  // of each new branch enters _unborn; what is made beneath it is reached through its parent.
  object->_born = _building == 0 && (!parent || parent->_born);
  if (object->_born) {
    object->_activeInScene = !parent || parent->_activeInScene;
  } else if (!parent || parent->_born) {
    _unborn.emplace_back(object);
  }
  return *object;
}

void Objects::Build(const std::function<void()>& build) {
  ++_building;
  build();
  if (--_building > 0) return;  // part of something larger
  // Only the outermost build gets here. The list is emptied before Wake, whose callbacks may build
  // again, and an object destroyed in the meantime reads as none and is skipped.
  const std::size_t from = _gathered.size();
  for (const Ref<SceneObject>& object : std::exchange(_unborn, {})) {
    if (object) Bear(*object);
  }
  Wake(from);
}

// Hidden children are born too, though Spread passes them by: SetActive shows only what is born,
// so without this they could not be shown later.
void Objects::Bear(SceneObject& object) {
  const auto bearAll = [](auto&& self, SceneObject& each) -> void {
    each._born = true;
    for (SceneObject* child : each._children) self(self, *child);
  };
  bearAll(bearAll, object);
  if (object._activeSelf && (!object._parent || object._parent->_activeInScene)) Spread(object, true);
}

void Objects::Adopt(SceneObject& object, Component* component) {
  component->_object = &object;
  component->_order = ++_lastOrder;
  component->_leaving = object._leaving;
  object._components.push_back(component);
  component->Attached();
  if (!object._born || !object._activeInScene) return;
  // Wake handles this one entry alone; entries below it may belong to a Wake that is still under
  // way. On a hidden or unborn object the component waits, with no callback but Attached, until
  // the object is shown.
  _gathered.push_back(component);
  Wake(_gathered.size() - 1);
}

// Made without Make, so it stands neither among the roots nor in the names or the count. Find,
// Describe and the removal of scenes don't meet it, and Mark and RemoveNow refuse it.
SceneObject& Objects::Limbo() {
  if (!_limbo) {
    _limbo = new SceneObject;
    _limbo->_name = "nothing";
    _limbo->_activeSelf = false;
  }
  return *_limbo;
}

// --- showing and hiding ---

void Objects::SetSceneActive(SceneObject& object, bool active) {
  const std::size_t from = _gathered.size();
  Spread(object, active);
  Wake(from);
}

// Gathers parents before their children. A child whose own switch is off is left out with all
// below it: it stays hidden when the parent is shown, and was hidden already when the parent goes.
void Objects::Spread(SceneObject& object, bool active) {
  object._activeInScene = active;
  _gathered.insert(_gathered.end(), object._components.begin(), object._components.end());
  for (SceneObject* child : object._children) {
    if (child->_activeSelf) Spread(*child, active);
  }
}

// Two passes, so that every component of the branch is created before the first is activated. With
// A on a parent and B on its child: Created A, Created B, Activated A, Activated B. Nested calls
// push above `to` and cut back to it, so this part of the stack stays intact. A component removed
// by an earlier callback has no object and is skipped; its memory lasts until the graveyard is
// emptied.
void Objects::Wake(std::size_t from) {
  const std::size_t to = _gathered.size();
  for (std::size_t i = from; i < to; ++i) {
    Component& component = *_gathered[i];
    if (component._created || !component._object || !component._object->_activeInScene) continue;
    component._created = true;
    Tell(component, Component::Moment::Created);
  }
  for (std::size_t i = from; i < to; ++i) {
    Component& component = *_gathered[i];
    if (!component._object) continue;
    // Hiding the object ends running steps, before Deactivated is told. A component that is merely
    // switched off keeps them.
    if (component._sequences > 0 && !component._object->_activeInScene) sequences().StopAll(component);
    Reconcile(component);
  }
  _gathered.resize(from);
}

void Objects::Tell(Component& component, Component::Moment moment) {
  struct Callback {
    void (Component::*call)();
    const char* name;
  };
  // Indexed by Moment, so the order has to match that enum.
  static constexpr Callback callbacks[] = {{&Component::Created, "Created"},
                                           {&Component::Activated, "Activated"},
                                           {&Component::Started, "Started"},
                                           {&Component::Deactivated, "Deactivated"},
                                           {&Component::Destroyed, "Destroyed"}};
  const auto& [call, name] = callbacks[static_cast<std::size_t>(moment)];
  // Both calls share one guard: if Reached throws, the callback of that moment is left out.
  Guarded(component._object->_name, name, [&component, moment, call] {
    component.Reached(moment);
    (component.*call)();
  });
}

void Objects::Reconcile(Component& component) {
  const bool on = component._created && component._enabled && component._object->_activeInScene;
  if (on == component._activated) return;
  // Set before the callback, so that one which hides its own object comes back here, finds a
  // change and gets its Deactivated.
  component._activated = on;
  if (!on) return Tell(component, Component::Moment::Deactivated);

  component._shownAt = ++_lastShown;
  // A component hidden and shown again before its start is still in the list; the flag keeps it
  // from entering twice.
  if (!component._started && !component._awaitsStart) {
    component._awaitsStart = true;
    _awaitingStart.push_back(&component);
  }
  // The flag stays set until Run drops the entry, so hiding and showing again between two runs
  // neither doubles it nor moves it.
  if (component._updates && !component._listed) {
    component._listed = true;
    _updates.joining.push_back(&component);
  }
  if (component._lateUpdates && !component._lateListed) {
    component._lateListed = true;
    _lateUpdates.joining.push_back(&component);
  }
  Tell(component, Component::Moment::Activated);
}

// --- the frame ---

void Objects::Start() {
  // The size is read anew each turn, so components that a Started callback brings in are started
  // in this same pass. One held by the standstill keeps its flag and stays in the list for a later
  // frame.
  for (std::size_t i = 0; i < _awaitingStart.size(); ++i) {
    Component& component = *_awaitingStart[i];
    if (standstill.Holds(component._object)) continue;
    component._awaitsStart = false;
    if (!component._activated || component._leaving) continue;  // asked again when it is shown
    component._started = true;
    Tell(component, Component::Moment::Started);
  }
  std::erase_if(_awaitingStart, [](const Component* component) { return !component->_awaitsStart; });
}

void Objects::Update() { Run(_updates, &Component::_listed, &Component::Update, "Update"); }

void Objects::LateUpdate() {
  Run(_lateUpdates, &Component::_lateListed, &Component::LateUpdate, "LateUpdate");
}

void Objects::Run(UpdateList& list, bool Component::* listed, void (Component::*callback)(),
                  const char* name) {
  // Hidden components leave only here, and clearing the flag lets Reconcile list them again at the
  // next showing.
  std::erase_if(list.running, [&](Component* component) {
    if (component->_activated) return false;
    component->*listed = false;
    return true;
  });
  // Newcomers are sorted and merged, so updates follow the order of creation, whenever a component
  // was shown. Running 2, 5, 9 with joining 7, 3 gives 2, 3, 5, 7, 9.
  if (!list.joining.empty()) {
    const auto older = [](const Component* a, const Component* b) { return a->_order < b->_order; };
    std::ranges::sort(list.joining, older);
    const auto middle = static_cast<std::ptrdiff_t>(list.running.size());
    list.running.insert(list.running.end(), list.joining.begin(), list.joining.end());
    std::inplace_merge(list.running.begin(), list.running.begin() + middle, list.running.end(), older);
    list.joining.clear();
  }
  // What a callback activates goes to `joining` and waits for the next run. The flags are read per
  // component, since an earlier callback may have hidden or marked this one. One that hasn't
  // started yet is passed over until Start has reached it.
  for (std::size_t i = 0, count = list.running.size(); i < count; ++i) {
    Component& component = *list.running[i];
    if (!component._activated || !component._started || component._leaving) continue;
    if (standstill.Holds(component._object)) continue;
    try {
      (component.*callback)();
    } catch (...) {
      // The callback may have removed its own object, so the name is read only if there still is
      // one. The others get their turn regardless.
      Log::Error("{}: {}: {}", component._object ? component._object->_name : "(removed)", name, ErrorText());
    }
  }
}

void Objects::Call(void (Component::*callback)(), const char* name) {
  const std::size_t from = _gathered.size();
  const auto gather = [this](auto&& self, SceneObject& object) -> void {
    if (!object._activeInScene) return;
    _gathered.insert(_gathered.end(), object._components.begin(), object._components.end());
    for (SceneObject* child : object._children) self(self, *child);
  };
  for (SceneObject* root : _roots) gather(gather, *root);
  // Retire clears _activated together with _object, so this one check also covers a component that
  // an earlier callback removed.
  for (std::size_t i = from, to = _gathered.size(); i < to; ++i) {
    Component& component = *_gathered[i];
    if (component._activated) Guarded(component._object->_name, name, [&] { (component.*callback)(); });
  }
  _gathered.resize(from);
}

// --- names and family ---

SceneObject* Objects::Find(std::string_view name) const {
  const auto named = _byName.find(std::string(name));
  if (named == _byName.end()) return nullptr;
  SceneObject* best = nullptr;
  for (SceneObject* object : named->second) {
    if (!object->_activeInScene) continue;
    // Objects that stay come before leaving ones, then the oldest wins. Of 4 (leaving), 7 and 9 it
    // is 7; 4 is returned only if all the active ones are leaving and none is older.
    const auto rank = [](const SceneObject* each) { return std::pair(each->_leaving, each->_id); };
    if (!best || rank(object) < rank(best)) best = object;
  }
  return best;
}

void Objects::Rename(SceneObject& object, std::string_view name) {
  // Has to come first: Unname looks the object up under the name it still has.
  Unname(object);
  object._name = name;
  _byName[object._name].push_back(&object);
}

void Objects::Unname(SceneObject& object) {
  const auto named = _byName.find(object._name);
  if (named == _byName.end()) return;
  std::erase(named->second, &object);
  if (named->second.empty()) _byName.erase(named);
}

void Objects::Move(SceneObject& object, SceneObject* parent) {
  std::erase(object._parent ? object._parent->_children : _roots, &object);
  object._parent = parent;
  (parent ? parent->_children : _roots).push_back(&object);
  // Leaving because of the old parent ends with the move; the object's own mark goes with it. So a
  // child taken out from under a marked parent before Remove survives.
  const bool leaving = object._marked || (parent && parent->_leaving);
  if (leaving != object._leaving) SetLeaving(object, leaving);
  if (!object._born && parent && parent->_born && _building == 0) Bear(object);
  const bool shown = object._activeSelf && (!parent || parent->_activeInScene);
  if (object._born && shown != object._activeInScene) SetSceneActive(object, shown);
}

// --- removing ---

void Objects::SetLeaving(SceneObject& object, bool leaving) {
  object._leaving = leaving;
  for (Component* component : object._components) component->_leaving = leaving;
  for (SceneObject* child : object._children) {
    // A child marked by itself is leaving already, and must stay so when the parent's flag is
    // taken back.
    if (!child->_marked) SetLeaving(*child, leaving);
  }
}

void Objects::Mark(SceneObject& object) {
  if (object._marked || !object.Stands() || &object == _limbo) return;
  object._marked = true;
  // From here on Start and Run pass its components over, though Deactivated and Destroyed come
  // only with Remove.
  SetLeaving(object, true);
  _marked.emplace_back(&object);
}

void Objects::Mark(Component& component) {
  // A component whose object is leaving goes with that object and needs no entry of its own.
  if (component._leaving || !component._object) return;
  component._leaving = true;
  _markedComponents.emplace_back(&component);
}

void Objects::MarkLater(SceneObject& object, double seconds) {
  // The tolerance lets a frame that falls a hair short of the due time still count.
  _timed.push_back({&object, clock().Now() + seconds - Clock::kTolerance});
}

void Objects::Remove() {
  std::erase_if(_timed, [&](const Timed& timed) {
    if (!timed.object) return true;
    // A held object keeps its entry even when overdue, and is marked by the first Remove after the
    // hold.
    if (clock().Now() < timed.due || standstill.Holds(timed.object.get())) return false;
    Mark(*timed.object);
    return true;
  });
  // Each list is taken out before it is walked, because a Destroyed callback may mark more and so
  // grow it. An entry that went with its parent reads as none by then.
  while (!_marked.empty() || !_markedComponents.empty()) {  // removals may mark more
    for (const Ref<SceneObject>& object : std::exchange(_marked, {})) {
      if (object) RemoveNow(*object);
    }
    for (const Ref<Component>& component : std::exchange(_markedComponents, {})) {
      if (component) RemoveNow(*component);
    }
  }
  if (!_graveyard.empty()) EmptyGraveyard();
}

void Objects::RemoveScene() {
  for (const std::vector<SceneObject*> roots = _roots; SceneObject * root : roots) {
    // Only roots are asked, as KeepAcrossScenes sets the flag there; children share their root's
    // fate.
    if (!root->_kept) Mark(*root);
  }
  Remove();
}

void Objects::RemoveAll() {
  // Goes on until no root is left, so objects made by the last callbacks are removed too, and kept
  // ones as well.
  while (!_roots.empty()) {
    RemoveNow(*_roots.back());
    Remove();
  }
}

// Order matters: the whole branch is marked as leaving, then Deactivated comes, then Destroyed
// from the parents down, all while the family is still linked. Only after that is it unlinked and
// retired.
void Objects::RemoveNow(SceneObject& object) {
  if (!object.Stands() || &object == _limbo) return;
  if (!object._marked) {
    object._marked = true;
    SetLeaving(object, true);
  }
  if (object._activeInScene) SetSceneActive(object, false);
  const auto callAll = [this](auto&& self, SceneObject& each) -> void {
    for (std::size_t i = 0; i < each._components.size(); ++i) {
      Component& component = *each._components[i];
      // What was never created isn't told that it is destroyed.
      if (component._created) Tell(component, Component::Moment::Destroyed);
    }
    for (std::size_t i = 0; i < each._children.size(); ++i) self(self, *each._children[i]);
  };
  callAll(callAll, object);
  if (!object.Stands()) return;  // a callback removed it already
  std::erase(object._parent ? object._parent->_children : _roots, &object);
  Retire(object);
}

void Objects::RemoveNow(Component& component) {
  SceneObject& object = *component._object;
  // Wake stops the steps when an object is hidden, but this path goes straight to Reconcile and
  // has to do it itself. Switching the component off then makes Reconcile send Deactivated if it
  // was active.
  sequences().StopAll(component);
  component._enabled = false;
  Reconcile(component);
  if (component._created) Tell(component, Component::Moment::Destroyed);
  std::erase(object._components, &component);
  Retire(component);
}

// Runs no callbacks. References to the whole branch read as none from here on, while the memory
// stays for loops still under way.
void Objects::Retire(SceneObject& object) {
  for (SceneObject* child : std::exchange(object._children, {})) Retire(*child);
  for (Component* component : std::exchange(object._components, {})) Retire(*component);
  if (&object != _limbo) {
    Unname(object);
    --_count;
  }
  object.Referable::Retire();
  _graveyard.emplace_back(&object);
}

void Objects::Retire(Component& component) {
  component.Referable::Retire();
  component._object = nullptr;
  component._leaving = true;
  component._activated = false;
  // Step sequences that still use the memory keep the component out of the graveyard for now.
  if (component._keeps == 0) Bury(&component);
}

void Objects::Bury(Component* component) { _graveyard.emplace_back(component); }

// The update and start lists hold plain pointers, so they are purged of what has gone before the
// memory is freed. The exchange leaves a fresh vector for anything buried during the clearing.
void Objects::EmptyGraveyard() {
  const auto gone = [](const Component* component) { return !component->Stands(); };
  for (UpdateList* list : {&_updates, &_lateUpdates}) {
    std::erase_if(list->running, gone);
    std::erase_if(list->joining, gone);
  }
  std::erase_if(_awaitingStart, gone);
  std::exchange(_graveyard, {}).clear();
}

std::string Objects::Describe() const {
  std::string text;
  const auto describe = [&text](auto&& self, const SceneObject& object, int depth) -> void {
    text += std::string(static_cast<std::size_t>(depth) * 2, ' ') + object._name;
    text += fmt::format(" ({:g}, {:g})", object.LocalPosition().x, object.LocalPosition().y);
    if (!object._activeSelf) text += " hidden";
    if (object._leaving) text += " leaving";
    text += '\n';
    for (const SceneObject* child : object._children) self(self, *child, depth + 1);
  };
  for (const SceneObject* root : _roots) describe(describe, *root, 0);
  return text;
}

}  // namespace engine
