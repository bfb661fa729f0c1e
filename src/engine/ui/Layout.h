#pragma once

#include <optional>
#include <vector>

#include "engine/scene/Component.h"

namespace engine {

class UiRect;

// How much of an area stays free at its edges.
struct Padding {
  float left = 0, right = 0, top = 0, bottom = 0;
};

// Places the elements below its own one by one. Hidden ones take no place.
class Layout : public Component {
 public:
  Padding padding;
  Vec2 spacing;
  Vec2 hold{0, 1};         // where the children gather if there is room to spare: {0, 1} is the upper left
  bool growsWide = false;  // its own element becomes as wide or as tall as the children need
  bool growsTall = false;

  Vec2 Needed() const;  // by children, spacing and padding

  // Where a child lies, from the lower left of its parent. None if it is hidden or this is switched off.
  std::optional<Rect> CellOf(const UiRect& child) const;

 protected:
  virtual Vec2 SizeOf(const std::vector<const UiRect*>& children) const = 0;
  // From the upper left of them all, y downward.
  virtual Rect Cell(const std::vector<const UiRect*>& children, std::size_t index) const = 0;

 private:
  void Attached() override;
  std::vector<const UiRect*> Children() const;
};

// Equal cells, row by row.
class GridLayout : public Layout {
 public:
  Vec2 cell{100, 100};
  int columns = 0;  // 0: as many as fit
  int rows = 0;     // given instead of columns: it goes on to the right

 protected:
  Vec2 SizeOf(const std::vector<const UiRect*>& children) const override;
  Rect Cell(const std::vector<const UiRect*>& children, std::size_t index) const override;

 private:
  int Columns(std::size_t count) const;
};

// Elements of their own sizes side by side, or one below the other.
class RowLayout : public Layout {
 public:
  bool upright = false;

  RowLayout() { hold = {0.5f, 0.5f}; }

 protected:
  Vec2 SizeOf(const std::vector<const UiRect*>& children) const override;
  Rect Cell(const std::vector<const UiRect*>& children, std::size_t index) const override;
};

}  // namespace engine
