#pragma once

#include <functional>
#include <vector>

#include "engine/device/Input.h"
#include "engine/scene/Ref.h"

namespace engine {

class ClickHandler;
class DragHandler;
class SceneObject;
class ScrollView;
class TextInput;
class UiRect;

// Brings fingers and the back key to the elements they are meant for.
class UserInterface {
 public:
  void TakeTouches();  // called by the frame
  void TellSizes();    // likewise: to those who asked to hear when their size changes

  // The front-most element that catches a finger at this pixel; none if only the scene lies there.
  Ref<SceneObject> ElementAt(Vec2 pixel) const;

  void Watch(UiRect& rect);
  Ref<TextInput> focus;              // gets the keys
  std::function<void()> clickSound;  // of the buttons whose listeners make none

 private:
  // What a finger is doing.
  struct Finger {
    Touch touch;
    Ref<ClickHandler> pressed{};
    Ref<DragHandler> dragged{};
    bool dragging = false;
  };

  void Take(const Touch& touch);
  void Press(Touch touch);
  void Drag(Finger& finger);
  void LetGo(const Finger& finger);
  bool RepeatsClick(const Touch& touch, const Ref<SceneObject>& element) const;
  void TakeBack();
  void TakeWheel();
  Ref<SceneObject> TargetAt(Vec2 pixel) const;

  struct Click {
    Vec2 place;
    long frame = -1;
    Ref<SceneObject> window{};  // or bar, of its canvas
  };
  bool ComesSoonAfter(const Click& click, const Touch& touch, long frames) const;

  std::vector<Finger> _fingers;
  long _frame = 0;  // its own, since a standstill turns the clock back
  // Not one, since who misses a button and hits it at once must be heard.
  Click _tap;    // the latest, wherever it was; no second half of a double click
  Click _click;  // the latest that an element has heard
  Click _drum;   // the latest press, and the window of the first of those that came fast, one after the other
  std::vector<Ref<UiRect>> _watched;
  Ref<ScrollView> _wheeled;
  float _wheelLeft = 0;
};

}  // namespace engine
