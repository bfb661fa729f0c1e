#pragma once

#include "obstacles/Staged.h"

// A cell of a pond. Its flower takes three hits, and grows back from the first if the next move leaves it
// alone. Open water takes none, and stays.
class WaterLily : public Staged {
 public:
  static constexpr int kFull = 3;

  void Init(bool isHave);  // a flower
  void OnMove(MoveStep& step) override;

 protected:
  bool Takes(const Hit&) override { return HitLives > 0; }
  void Strike(const Hit& hit) override;

 private:
  void Regrow();
  void Idle();

  bool _isLeftAlone = false;  // in this move
};
