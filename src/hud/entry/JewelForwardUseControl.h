#pragma once

#include <string_view>

#include "engine/Engine.h"
#include "state/EnumAll.h"

namespace engine {
class Image;
}

struct JewelChange;

// A booster on its way to a jewel or to the moves counter. Both delivery windows show such tokens.
class JewelForwardUseControl : public Component {
 public:
  Look<engine::Image> Bomb;  // its picture
  EnumAll::ITEM_ID Type = EnumAll::ITEM_ID::Item1;
  int Index = 0;               // ties it to its record
  Ref<SceneObject> PosEndObj;  // where it flies to
  int PowerUp = 0;             // what the jewel there becomes
  bool Horizontal = false;

  void SetType(EnumAll::ITEM_ID type, int index);
  // The name of a colour, "orb", or moves such as "addMove5".
  void Init(std::string_view name, bool horizontal, const Ref<SceneObject>& target, int power);
  void InitBomb2(std::string_view color, bool horizontal, const Ref<SceneObject>& target, int power);

  bool IsMoves() const;  // for the counter, not for a jewel
  // Leaves its window and is gone when it arrives. `clip` shows it off meanwhile.
  void TakeOff(std::string_view clip);

  // Looks like what the item makes of the record's jewel. None if the item is nothing that can be delivered.
  static Ref<JewelForwardUseControl> Add(SceneObject& tray, int item, int index, const JewelChange& change);
};

// Those that jump out of the box of a win streak differ in nothing.
using JewelForwardWinBuffControl = JewelForwardUseControl;

// The counter that shows the moves which are left; none on levels that count seconds.
Ref<SceneObject> MovesCounter();
