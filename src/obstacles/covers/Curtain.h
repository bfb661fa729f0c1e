#pragma once

#include <string>

#include "obstacles/Block.h"

// Hides a part of the board until enough pieces of a kind were collected.
class Curtain : public Block {
 public:
  std::string TargetName;
  int TargetNum = 0;  // still to come

  void UpdateNum();      // one more was collected,
  void UpdateShowNum();  // and has arrived

 protected:
  void TakeHit(const Hit& hit) override;
};
