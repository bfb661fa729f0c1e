#pragma once

#include <string>
#include <vector>

#include "obstacles/Staged.h"

class Tinted;

// Six macarons in a box of three by three cells. Any hit takes off its ribbon and its lid; then a match of
// the macarons' colour or a blast takes one out. After each move they have another colour.
class EleMacaronBox : public Staged {
 public:
  static constexpr int kOpen = 2, kEmpty = 8;
  int HitLevel = 0;  // 0: ribbon, 1: lid, then the macarons
  std::string LastColor;
  Look<Animator> ChouDai, GaiZi;  // ribbon and lid
  Look<Animator> BianSe;          // of all macarons: their colour changes
  std::vector<Look<Tinted>> MacaronItems;

  void SetHitLevel(int hitLevel);  // 0: without a ribbon
  void OnMove(MoveStep& step) override;
  void Recovery();

 protected:
  bool Takes(const Hit& hit) override;
  void Strike(const Hit& hit) override;

 private:
  std::string GetNextColor() const;
};
