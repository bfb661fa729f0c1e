/*
 * Gives scene objects their place, name and family, and hands whatever touches callbacks or shared
 * lists to Objects. Only local position, rotation and scale are stored; world values are worked
 * out through the parents at each call, and setters turn a world value back into a local one. The
 * drawn place adds a pose on top without changing what is stored.
 */
#include "engine/scene/SceneObject.h"

#include <algorithm>
#include <numbers>
#include <stdexcept>

#include "engine/World.h"
#include "engine/scene/Objects.h"
#include "engine/ui/UiRect.h"

namespace engine {
namespace {

float Radians(float degrees) { return degrees * std::numbers::pi_v<float> / 180; }

// (a, b) is where the x axis goes and (c, d) the y axis, each as long as its scale. A turn of 90
// with scale (2, 3) gives about (0, 2) and (-3, 0).
Affine Placed(Vec3 position, float rotation, Vec3 scale) {
  if (rotation == 0) return {.a = scale.x, .b = 0, .c = 0, .d = scale.y, .p = position, .depth = scale.z};
  const float cosine = std::cos(Radians(rotation));
  const float sine = std::sin(Radians(rotation));
  return {.a = cosine * scale.x,
          .b = sine * scale.x,
          .c = -sine * scale.y,
          .d = cosine * scale.y,
          .p = position,
          .depth = scale.z};
}

// The index counts the family without the object: in A, B, C, moving A to 1 gives B, A, C. Too
// small means first, too large last.
void MoveTo(std::vector<SceneObject*>& family, SceneObject* object, int index) {
  std::erase(family, object);
  const int last = static_cast<int>(family.size());
  family.insert(family.begin() + std::clamp(index, 0, last), object);
}

}  // namespace

// --- places ---

void SceneObject::Arrange() const { _rect->Arrange(); }
void SceneObject::Displace() { _rect->Displace(_position); }

Affine SceneObject::Local() const {
  if (_rect) Arrange();
  return Placed(_position, _rotation, _scale);
}

Affine SceneObject::World() const { return _parent ? _parent->World() * Local() : Local(); }

Vec3 SceneObject::Position() const {
  return _parent ? _parent->World().Apply(LocalPosition()) : LocalPosition();
}

void SceneObject::SetPosition(Vec3 position) {
  SetLocalPosition(_parent ? _parent->World().Undo(position) : position);
}

// Angles simply add up: 30 on the parent and 15 here make 45, and SetRotation(45) stores 15 again.
float SceneObject::Rotation() const { return _parent ? _parent->Rotation() + _rotation : _rotation; }

void SceneObject::SetRotation(float degrees) {
  SetLocalRotation(_parent ? degrees - _parent->Rotation() : degrees);
}

Pose SceneObject::Drawn() const {
  Pose pose;
  if (posing) posing->PoseFor(pose);
  // Added after the pose has been filled in, so posing can't overwrite the shake.
  pose.offset = pose.offset + shake;
  return pose;
}

Affine SceneObject::LocalDrawn(const Pose& pose) const {
  if (_rect) Arrange();
  return Placed(_position + pose.offset, _rotation + pose.turn,
                {_scale.x * pose.scale.x, _scale.y * pose.scale.y, _scale.z});
}

// --- names and life ---

SceneObject& SceneObject::Make(std::string_view name, SceneObject* parent) {
  return objects().Make(name, parent);
}

Ref<SceneObject> SceneObject::Find(std::string_view name) { return objects().Find(name); }

SceneObject::~SceneObject() = default;

void SceneObject::SetName(std::string_view name) { objects().Rename(*this, name); }

void SceneObject::SetActive(bool on) {
  if (_activeSelf == on) return;
  // Kept even if a parent is hidden or the object unborn; Spread and Bear read it when their turn
  // comes.
  _activeSelf = on;
  const bool shown = on && (!_parent || _parent->_activeInScene);
  if (_born && shown != _activeInScene) objects().SetSceneActive(*this, shown);
}

void SceneObject::Destroy() { objects().Mark(*this); }
void SceneObject::Destroy(double seconds) { objects().MarkLater(*this, seconds); }
// Callbacks run within this call and references read as none after it, but the memory stays until
// the graveyard is emptied.
void SceneObject::DestroyNow() { objects().RemoveNow(*this); }

// Marks the root of this moment, and so keeps the whole family.
void SceneObject::KeepAcrossScenes() { Root()._kept = true; }

// --- family ---

SceneObject& SceneObject::Root() {
  SceneObject* root = this;
  while (root->_parent) root = root->_parent;
  return *root;
}

void SceneObject::SetParent(SceneObject* parent, bool keepWorldPlace) {
  if (parent == _parent) return;
  // Starts at the new parent itself, so an object can't become its own parent either. A ring would
  // keep Root and World from ever ending.
  for (SceneObject* above = parent; above; above = above->_parent) {
    if (above == this) throw std::logic_error("an object can't go under its own child: " + _name);
  }
  // Taken before the move, since afterwards both would be worked out through the new parent.
  const Affine before = World();
  const float rotation = Rotation();
  objects().Move(*this, parent);
  if (!keepWorldPlace) return;
  SetPosition(before.p);
  SetRotation(rotation);
  const Affine above = parent ? parent->World() : Affine{};
  // Lengths of the new parent's axes. The own scale is the old world length divided by them: 6
  // under a parent of 2 becomes 3. With a length of 0 there is nothing to divide by, and the scale
  // stays.
  const float width = std::hypot(above.a, above.b);
  const float height = std::hypot(above.c, above.d);
  if (width == 0 || height == 0) return;
  // A negative determinant means mirrored. Scale x keeps its sign and y takes whichever makes the
  // whole mirrored as before: if it was mirrored, the new parent isn't and x is positive, y turns
  // negative.
  const float flip = before.a * before.d - before.b * before.c < 0 ? -1.0f : 1.0f;
  const float aboveFlip = above.a * above.d - above.b * above.c < 0 ? -1.0f : 1.0f;
  _scale.x = std::hypot(before.a, before.b) / width * (_scale.x < 0 ? -1.0f : 1.0f);
  _scale.y = std::hypot(before.c, before.d) / height * flip * aboveFlip * (_scale.x < 0 ? -1.0f : 1.0f);
}

// A negative index becomes a huge one in the cast, so it throws like one past the end.
SceneObject& SceneObject::Child(int index) const { return *_children.at(static_cast<std::size_t>(index)); }

Ref<SceneObject> SceneObject::Child(std::string_view path) const {
  const std::size_t slash = path.find('/');
  const std::string_view first = path.substr(0, slash);
  for (SceneObject* child : _children) {
    if (child->_name != first) continue;
    if (slash == std::string_view::npos) return child;
    // Siblings may share a name: for "Body/Arm" each Body is tried until one has an Arm. Hidden
    // children are found too, unlike with Find.
    if (Ref<SceneObject> found = child->Child(path.substr(slash + 1))) return found;
  }
  return nullptr;
}

int SceneObject::SiblingIndex() const {
  const auto& family = _parent ? _parent->_children : objects().Roots();
  return static_cast<int>(std::ranges::find(family, this) - family.begin());
}

void SceneObject::SetSiblingIndex(int index) {
  MoveTo(_parent ? _parent->_children : objects()._roots, this, index);
}

void SceneObject::Adopt(std::unique_ptr<Component> component, Overridden overridden) {
  // Both flags have to be set before Adopt, which may activate the component at once, and
  // Reconcile reads them to list it for updates. From the release on, Objects sees to freeing it.
  component->_updates = overridden.update;
  component->_lateUpdates = overridden.lateUpdate;
  objects().Adopt(*this, component.release());
}

namespace detail {
const std::vector<SceneObject*>& RootObjects() { return objects().Roots(); }
SceneObject& Limbo() { return objects().Limbo(); }
}  // namespace detail

}  // namespace engine
