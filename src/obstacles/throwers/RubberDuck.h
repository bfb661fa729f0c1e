#pragma once

#include <string>
#include <vector>

#include "obstacles/Staged.h"

class DuckItems;

// One cell of a pond, and the duck in it. Above the water any hit counts, throws what the duck carries onto
// the board and sends it under. After each move ducks dive and come up by chance; the level says how many may
// be up.
class RubberDuck : public Staged {
 public:
  int UndergroundMax = 1;                     // more moves that it stays down after a hit
  int UndergroundPre = 30, OngroundPre = 30;  // it dives, or comes up, with a draw up to this, of 100
  int DuckInMaxNum = 1;                       // of all ducks, so many may dive in a move
  int CurType = 1;                            // 0: above the water
  bool IsHit = false;
  std::string DuckType;  // what it may carry
  Look<SceneObject> DuckList;
  Look<Animator> RainEffect;  // its ripples

  void Init(std::string_view obj);
  void MoveSpread();
  bool CanHit() const { return CurType == 0 && !IsButterflyAttack; }
  bool CountsFor(std::string_view objective) const override { return objective == "RubberDuck" && CanHit(); }
  void OnMove(MoveStep& step) override;
  void OnTouchAni() override;

 protected:
  void Started() override { Start(UpdateRain(), "UpdateRain"); }
  bool Takes(const Hit&) override { return CurType == 0; }
  void Strike(const Hit& hit) override;

 private:
  bool MaySurface(bool init) const;
  void Surface(std::string_view clip);
  void Dive(std::string_view clip);
  void ShowItem();
  Steps UpdateRain();

  std::vector<Ref<DuckItems>> _items;
};
