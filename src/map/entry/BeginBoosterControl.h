#pragma once

#include "engine/Engine.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

// One of the three boosters before a level: locked, sold out, to be had, armed, or free for a time.
class BeginBoosterControl : public Component {
 public:
  int Index = 0;
  bool ChooseItemBool = false;  // armed

  Look<engine::Image> Icon, ChooseItemBgPic;
  Look<SceneObject> ResOpen;  // the lock
  Look<SceneObject> ChooseItemNumPic, ChooseItemOkPic, ChooseItemAddPic, TimeLimitObj, isTenFreeImage;
  Look<engine::Text> ChooseItemText, TimeLimitText;

  int Owned() const;
  bool IsUnlocked() const;
  bool IsUnlimited() const;
  bool IsUsed() const { return IsUnlimited() || (ChooseItemBool && Owned() > 0); }
  void Show();
};
