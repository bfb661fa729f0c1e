#pragma once

#include <string>

#include "obstacles/Block.h"

namespace engine {
class Sprite;
}

// Hides a part of the board until enough pieces of a kind were collected.
class Curtain : public Block {
 public:
  std::string TargetName;
  int TargetNum = 0;                // still to come
  Look<engine::Sprite> CurtainPic;  // of what it collects: tokens fly there

  void UpdateNum();      // one more was collected,
  void UpdateShowNum();  // and has arrived

 protected:
  void TakeHit(const Hit& hit) override;
};
