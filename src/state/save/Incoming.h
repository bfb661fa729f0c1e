#pragma once

#include <memory>
#include <vector>

#include "state/EnumAll.h"

// So many of a good that the player owns already and has yet to see arrive: no counter on the screen counts
// them before they land. Copies are the same ones. When the last copy is gone, what is left of them is
// counted, so a show that is cut short, or never comes, leaves every counter right.
class Incoming {
 public:
  Incoming() = default;  // none
  Incoming(EnumAll::ITEM_ID item, int count);

  int Left() const { return _part ? _part->left : 0; }
  Incoming Share(int of) const;  // takes out one of so many equal parts, which lands by itself
  void Join(const Incoming& more);
  void Land() const;

  static int Of(EnumAll::ITEM_ID item);
  static void LandAll(EnumAll::ITEM_ID item);  // who spends sees what is really left

 private:
  struct Part {
    EnumAll::ITEM_ID item;
    int left;
  };
  static std::vector<std::shared_ptr<Part>> All();

  std::shared_ptr<Part> _part;
};
