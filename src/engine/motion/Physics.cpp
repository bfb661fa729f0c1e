#include "engine/motion/Physics.h"

#include <algorithm>

#include "engine/base/Errors.h"
#include "engine/motion/Collider.h"

namespace engine {
namespace {

void Tell(Collider& area, Collider& other, void (AreaHandler::*what)(Collider&), const char* name) {
  for (const Ref<AreaHandler>& handler : area.Object().GetAll<AreaHandler>()) {
    if (handler) Guarded(area.Object().Name(), name, [&] { ((*handler).*what)(other); });
  }
}

}  // namespace

void Physics::Step() {
  _areas.clear();
  for (Collider* collider : _colliders) {
    if (collider->area) _areas.emplace_back(collider);
  }
  for (std::size_t i = 0; i < _areas.size(); ++i) {
    if (const Ref<Collider> area = _areas[i]; area && area->IsActive()) Test(*area);
  }
}

void Physics::Test(Collider& area) {
  std::vector<Ref<Collider>> entering;
  std::vector<Ref<Collider>> leaving;
  area.PutInScene(_area);
  for (Collider* other : _colliders) {
    if (other == &area) continue;
    const auto known = std::ranges::find(area._inside, other, &Ref<Collider>::get);
    other->PutInScene(_other);
    const bool inside = _area.Touches(_other);
    if (inside == (known != area._inside.end())) continue;
    (inside ? entering : leaving).emplace_back(other);
  }
  for (const Ref<Collider>& other : leaving) {
    std::erase(area._inside, other);
    if (other) Tell(area, *other, &AreaHandler::OnAreaExit, "OnAreaExit");
  }
  for (const Ref<Collider>& other : entering) {
    if (!other || !other->IsActive() || !area.IsActive()) continue;
    area._inside.push_back(other);
    Tell(area, *other, &AreaHandler::OnAreaEnter, "OnAreaEnter");
  }
}

void Physics::Join(Collider& collider) {
  collider._place = _colliders.size();
  _colliders.push_back(&collider);
}

void Physics::Leave(Collider& collider) {
  _colliders[collider._place] = _colliders.back();
  _colliders[collider._place]->_place = collider._place;
  _colliders.pop_back();
  for (const Ref<Collider>& other : std::exchange(collider._inside, {})) {
    if (other) Tell(collider, *other, &AreaHandler::OnAreaExit, "OnAreaExit");
  }
  std::vector<Ref<Collider>> areas;
  for (Collider* area : _colliders) {
    if (!area->_inside.empty() && std::erase(area->_inside, &collider) > 0) areas.emplace_back(area);
  }
  for (const Ref<Collider>& area : areas) {
    if (area) Tell(*area, collider, &AreaHandler::OnAreaExit, "OnAreaExit");
  }
}

}  // namespace engine
