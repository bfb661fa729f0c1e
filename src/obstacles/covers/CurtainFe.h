#pragma once

#include <string>

#include "obstacles/Block.h"

// A curtain of iron, of any size.
class CurtainFe : public Block {
 public:
  std::string TargetName;
  int TargetNum = 0;  // still to come

  void UpdateNum();      // one more was collected,
  void UpdateShowNum();  // and has arrived

 protected:
  void TakeHit(const Hit& hit) override;
};
