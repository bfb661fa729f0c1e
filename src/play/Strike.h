#pragma once

#include <string>

#include "board/Cell.h"
#include "engine/Engine.h"

class Jewel;
class Level;
struct JewelHit;

// A flyer that shall hit something on the board.
struct Strike {
  Ref<SceneObject> flyer{};
  Ref<SceneObject> target{};
  bool IsLeavesSpread = false;
  bool IsBanana = false;  // frees a fruit or a parrot
  bool IsDarts = false;
  std::string BirdColor{};  // "BirdYellow": a bird with a wide hit

  std::string Color() const;  // of the flyer, if it has one

  // A butterfly and a dart blast a piece. A bird, and who helps a fruit, hit it like a match, which is felt
  // beside it, too; but what no match can harm gets a blast.
  JewelHit HitOn(const Jewel& piece) const;
};

// Whether a flyer of that colour that arrives on the cell would harm anything there. Nobody sends one without
// asking.
bool WouldFeelStrike(const Level& level, Cell cell, const std::string& color);
