#pragma once

namespace engine {

struct Touch;

// A component that answers to a finger on its element, or on its collider where no element lies. The
// front-most one under the finger gets it, or the nearest one above that in the tree.
class ClickHandler {
 public:
  virtual void OnPress(const Touch& touch) {}
  virtual void OnRelease(const Touch& touch) {}  // for each press one, wherever the finger is by then
  virtual void OnClick() {}                      // pressed and released on the same element

 protected:
  ~ClickHandler() = default;
};

// A component that is dragged. A finger that begins to drag no longer clicks.
class DragHandler {
 public:
  virtual void OnDragReady(const Touch& touch) {}  // the finger came down and may begin to drag
  virtual void OnDragBegin(const Touch& touch) {}
  virtual void OnDrag(const Touch& touch) = 0;
  virtual void OnDragEnd(const Touch& touch) {}

 protected:
  ~DragHandler() = default;
};

// A component that closes or goes back when the player presses the back key. One press reaches one handler:
// the front-most of those that accept it. Code that asks `input().BackPressed()` comes after all of them.
class BackHandler {
 public:
  virtual bool OnBack() = 0;  // false: let the next one have it

 protected:
  ~BackHandler() = default;
};

}  // namespace engine
