#pragma once

#include <string_view>

#include "engine/ui/Layout.h"

class FruitCounter;
class Header;
namespace engine {
class UiRect;
}

// Places objectives side by side: few are large, many share the room.
class ObjectiveRow : public engine::Layout {
 public:
  float widest = 150;

  ObjectiveRow() { hold = {0.5f, 0.5f}; }

 protected:
  engine::Vec2 SizeOf(const std::vector<const engine::UiRect*>& children) const override;
  engine::Rect Cell(const std::vector<const engine::UiRect*>& children, std::size_t index) const override;
};

// One in a window; whoever shows that says what it counts.
FruitCounter& AddWindowSlot(engine::UiRect& row, std::string_view name);

// The six counters in the bar, and those in the banner that shows them first.
void AddObjectiveSlots(Header& header, engine::UiRect& row);
void AddBannerSlots(Header& header, engine::UiRect& row);
