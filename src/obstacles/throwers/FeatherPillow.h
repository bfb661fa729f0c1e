#pragma once

#include "obstacles/Staged.h"

// A pillow of two by two cells in three covers. With the last it bursts, and its feathers settle on jewels.
class FeatherPillow : public Staged {
 public:
  int HP = 3;  // covers left
  int ejectCount = 4;

  bool CountsFor(std::string_view objective) const override {
    return objective == "Feather" || Staged::CountsFor(objective);
  }

 protected:
  void Strike(const Hit& hit) override;

 private:
  Steps CreateFour();
};
