#pragma once

#include <vector>

#include "obstacles/Block.h"

// Hangs over a rectangle of cells and over all that covers them already, which it gives back when it opens.
class Drape : public Block {
 public:
  void SetHitCoolDown() override {}

 protected:
  enum class Holds { Anchor, AllCells };  // where the level finds it
  void Hang(int width, int height, Holds holds, int (*code)(int below));
  void Uncover(int rows);  // so many, from the bottom

 private:
  struct Below {
    Cell cell;
    int code;
    Ref<Block> cover;
  };
  std::vector<Below> _below;
};
