#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "obstacles/Staged.h"

class DuckItems;

// Three prizes behind glass, on two by two cells. Two hits break the glass, each further one lights a prize,
// and with the third light the machine bursts and throws them onto the board.
class LotteryMachine : public Staged {
 public:
  static constexpr int kSlots = 3;
  bool IsEjectTop = false;  // it holds nothing but fruits, and throws them to the top
  std::array<Look<SceneObject>, kSlots> LotteryList, Lights;
  Look<Animator> TopAni, JoystickAni;  // the glass and the lever
  Look<engine::Sprite> Top3;           // the glass's picture

  void Init(std::string_view Lottery);

 protected:
  void Strike(const Hit& hit) override;

 private:
  void LightOpen(int id);
  Steps EjectFun();

  std::vector<Ref<DuckItems>> _items;
};
