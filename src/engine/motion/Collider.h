#pragma once

#include <cstddef>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

// A shape that can be tapped and touched. It follows its object's place, turn and scale.
class Collider : public Component {
 public:
  // The front-most active one at this point of the scene; its object's name tells what a tap there does.
  // Elements of the user interface do not cover them.
  static Ref<Collider> At(Vec2 point);
  // The one on which the mouse or a single finger came down in this frame.
  static Ref<Collider> Pressed();

  bool area = false;  // notices what enters and leaves it, see AreaHandler
  Vec2 offset;        // of its middle

  bool Contains(Vec2 point) const;

  // The shape in the scene: corners, or a middle with a radius.
  struct Outline {
    std::vector<Vec2> corners{};
    Vec2 middle{};
    float radius = 0;  // of a circle around the middle that holds all of it

    bool Touches(const Outline& other) const;
  };
  void PutInScene(Outline& outline) const;

 protected:
  virtual void Draw(Outline& outline) const = 0;  // in the object's units

  void Activated() override;
  void Deactivated() override;

 private:
  friend class Physics;

  std::size_t _place = 0;              // in the list of active ones
  std::vector<Ref<Collider>> _inside;  // what the area holds
};

class BoxCollider : public Collider {
 public:
  Vec2 size;  // {0, 0}: as large as its element of the user interface, or one cell

 protected:
  void Draw(Outline& outline) const override;
};

class CircleCollider : public Collider {
 public:
  float radius = 0.5f;

 protected:
  void Draw(Outline& outline) const override { outline.radius = radius; }
};

class PolygonCollider : public Collider {
 public:
  std::vector<Vec2> corners;  // in order around the shape, which may have dents

 protected:
  void Draw(Outline& outline) const override { outline.corners = corners; }
};

// A component that hears what enters and leaves the area on its object, tested at each physics step. What is
// inside leaves when either of the two is hidden or removed, so that nothing stays marked.
class AreaHandler {
 public:
  virtual void OnAreaEnter(Collider& other) = 0;
  virtual void OnAreaExit(Collider& other) = 0;

 protected:
  ~AreaHandler() = default;
};

}  // namespace engine
