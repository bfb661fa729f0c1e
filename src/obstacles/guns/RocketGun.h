#pragma once

#include <string>

#include "obstacles/Block.h"

// Collects pieces of one colour and shoots when it is full. Some are birds.
class RocketGun : public Block {
 public:
  std::string targetName;  // the colour
  int targetNum = 0;
  int CurCollect = 0;
  bool Solved = false;  // full, and seen to be

  bool GetFull() const;
  void UpdateNum();      // one more was collected,
  void UpdateShowNum();  // and has arrived
  void BirdBlueDieAni();

 protected:
  void TakeHit(const Hit& hit) override;
};
