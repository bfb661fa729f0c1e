#pragma once

#include "engine/base/Listeners.h"
#include "engine/draw/Visual.h"
#include "engine/ui/TouchHandlers.h"

namespace engine {

class UiRect;

// A window onto something larger that the player pushes along. It shows only what lies inside its rectangle.
class ScrollView : public Surrounding, public DragHandler {
 public:
  Ref<UiRect> content;  // a child of this object
  bool horizontal = false;
  bool vertical = true;
  bool inertia = true;         // glides on when it is let go
  Vec2 velocity;               // canvas units a second
  Listeners<Vec2> onScrolled;  // the normalised position; whoever moved the content
  Listeners<> onDragBegin;
  Listeners<> onDragEnd;
  Listeners<float> onWheel;  // notches, upward; who hears of them moves the content

  Vec2 Position() const;  // of the content: its anchored position
  void SetPosition(Vec2 position);
  Vec2 NormalizedPosition() const;  // {0, 0} shows the lower left end of the content, {1, 1} the upper right
  void SetNormalizedPosition(Vec2 position);
  bool IsDragged() const { return _fingers > 0; }
  void Scroll(float units);  // with the wheel

  void OnDragReady(const Touch& touch) override { velocity = {}; }
  void OnDragBegin(const Touch& touch) override;
  void OnDrag(const Touch& touch) override;
  void OnDragEnd(const Touch& touch) override;
  void Enter(DrawScope& scope) const override;

 protected:
  void Started() override;
  void LateUpdate() override;

 private:
  struct Ends {
    Vec2 hidden;  // how much larger the content is than the view
    Vec2 start;   // how far the view's lower left corner lies inside it
  };
  Ends Measure() const;
  Vec2 Overshoot() const;  // how far the content was pulled beyond its end
  void Hold(Vec2 pixel);
  void Glide(float seconds);

  int _fingers = 0;  // that drag
  bool _manyFingers = false;
  float _stoodFor = 0;  // seconds, under the finger
  Vec2 _holdsAt;        // where the finger took hold, in own units
  Vec2 _heldFrom;       // and where the content was then
  Vec2 _last;
  Vec2 _toldPosition;
  Vec2 _toldHidden;
};

}  // namespace engine
