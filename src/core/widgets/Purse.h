#pragma once

#include "engine/Engine.h"
#include "state/EnumAll.h"

// The number beside a coin, on the text that shows it: what the player owns, as far as that has arrived (see
// Incoming). It counts up as more comes; what is spent is gone at once.
class Purse : public Component {
 public:
  void Count(EnumAll::ITEM_ID item);  // lanterns or boosters instead of coins
  Ref<SceneObject> Coin() const;      // where coins fly to
  void StandOut(double seconds);      // in front of all windows, while coins fly there
  static Ref<Purse> InFront();        // that of the newest window which has one for coins

 protected:
  void Activated() override;
  void LateUpdate() override;

 private:
  int Owned() const;
  int Arrived() const;
  void Show(int number);

  EnumAll::ITEM_ID _item = EnumAll::ITEM_ID::Gold;
  int _owned = 0;
  int _shown = 0;
};
