#pragma once

#include <vector>

#include "obstacles/Staged.h"

class DuckItems;

// A shelf of nine dolls, one on each of its cells. Each hit throws one onto the board, where it is a piece to
// be cleared. The shelf goes when the last is out.
class GiftBlindBox : public Staged {
 public:
  void SetLevel(int lives, int _dieDoll);  // not 0: the last doll is golden
  bool CountsFor(std::string_view objective) const override {
    return objective == "SilverDoll" || objective == "GoldenDoll";
  }

 protected:
  void Strike(const Hit& hit) override;

 private:
  Steps Check();

  std::vector<Ref<DuckItems>> DollList;  // the last one goes first
};
