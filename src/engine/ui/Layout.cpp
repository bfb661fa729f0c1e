#include "engine/ui/Layout.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/UiRect.h"

namespace engine {

void Layout::Attached() { UiRect::Ensure(Object())._layout = this; }

std::vector<const UiRect*> Layout::Children() const {
  std::vector<const UiRect*> shown;
  for (const SceneObject* child : Object().Children()) {
    const UiRect* rect = UiRect::Of(*child);
    if (rect && child->ActiveSelf()) shown.push_back(rect);
  }
  return shown;
}

Vec2 Layout::Needed() const {
  return SizeOf(Children()) + Vec2{padding.left + padding.right, padding.top + padding.bottom};
}

std::optional<Rect> Layout::CellOf(const UiRect& child) const {
  if (!Enabled()) return std::nullopt;
  const std::vector<const UiRect*> children = Children();
  const auto found = std::ranges::find(children, &child);
  if (found == children.end()) return std::nullopt;
  Rect cell = Cell(children, static_cast<std::size_t>(found - children.begin()));
  const Vec2 all = SizeOf(children);
  const Vec2 area = UiRect::Of(Object())->Size();
  const Vec2 spare{area.x - padding.left - padding.right - all.x,
                   area.y - padding.top - padding.bottom - all.y};
  cell.x += padding.left + spare.x * hold.x;
  cell.y = area.y - padding.top - spare.y * (1 - hold.y) - cell.y - cell.height;
  return cell;
}

// --- grid ---

int GridLayout::Columns(std::size_t count) const {
  const int children = static_cast<int>(count);
  if (columns > 0) return columns;
  if (rows > 0) return std::max(1, (children + rows - 1) / rows);
  const float room = UiRect::Of(Object())->SizeByAnchor().x - padding.left - padding.right + spacing.x;
  return std::max(1, static_cast<int>(std::floor(room / std::max(1.f, cell.x + spacing.x) + 0.001f)));
}

Vec2 GridLayout::SizeOf(const std::vector<const UiRect*>& children) const {
  if (children.empty()) return {};
  const int count = static_cast<int>(children.size());
  const int wide = std::min(count, Columns(children.size()));
  const int tall = (count + wide - 1) / wide;
  return {static_cast<float>(wide) * (cell.x + spacing.x) - spacing.x,
          static_cast<float>(tall) * (cell.y + spacing.y) - spacing.y};
}

Rect GridLayout::Cell(const std::vector<const UiRect*>& children, std::size_t index) const {
  const int wide = Columns(children.size());
  const int column = static_cast<int>(index) % wide;
  const int row = static_cast<int>(index) / wide;
  return {static_cast<float>(column) * (cell.x + spacing.x), static_cast<float>(row) * (cell.y + spacing.y),
          cell.x, cell.y};
}

// --- row ---

Vec2 RowLayout::SizeOf(const std::vector<const UiRect*>& children) const {
  Vec2 sum, most;
  for (const UiRect* child : children) {
    const Vec2 size = child->OwnSize();
    sum = sum + size;
    most = {std::max(most.x, size.x), std::max(most.y, size.y)};
  }
  const float gaps = children.empty() ? 0 : static_cast<float>(children.size() - 1);
  return upright ? Vec2{most.x, sum.y + gaps * spacing.y} : Vec2{sum.x + gaps * spacing.x, most.y};
}

Rect RowLayout::Cell(const std::vector<const UiRect*>& children, std::size_t index) const {
  const Vec2 all = SizeOf(children);
  const Vec2 size = children[index]->OwnSize();
  Vec2 at;
  for (std::size_t i = 0; i < index; ++i) at = at + children[i]->OwnSize() + spacing;
  // Across the row each child holds on to the same side as the row itself.
  if (upright) return {(all.x - size.x) * hold.x, at.y, size.x, size.y};
  return {at.x, (all.y - size.y) * (1 - hold.y), size.x, size.y};
}

}  // namespace engine
