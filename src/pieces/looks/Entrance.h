#pragma once

#include "board/Cell.h"
#include "engine/Engine.h"
#include "engine/draw/Visual.h"

class Jewel;

// A new piece slides out from under the board's rim: what is still above its first cell isn't seen.
class Entrance : public engine::Surrounding {
 public:
  static void Through(Cell cell, Jewel& piece);
  static engine::Vec3 PlaceOf(const Jewel& piece);  // where it bursts: never above its first cell

  void Enter(engine::DrawScope& scope) const override;

 protected:
  void Deactivated() override { _piece = nullptr; }

 private:
  float Above() const;  // so much of its way to the first cell is left

  Ref<Jewel> _piece;  // none: it didn't come this way
  Cell _cell{};
};
