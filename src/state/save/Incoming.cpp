/*
 * Keeps count of goods that are still on their way to the screen. Each Incoming shares a part with
 * its copies, and a list of the parts lets Of and LandAll reach them by item.
 */
#include "state/save/Incoming.h"

#include <algorithm>
#include <utility>

#include "engine/scene/WorldValue.h"

namespace {

// Weak, so the list keeps no part alive: once the last copy is gone, All skips it.
const engine::WorldValue<std::vector<std::weak_ptr<void>>> parts;

}  // namespace

Incoming::Incoming(EnumAll::ITEM_ID item, int count) {
  if (count < 1) return;
  _part = std::make_shared<Part>(Part{item, count});
  std::erase_if(parts.get(), [](const std::weak_ptr<void>& part) { return part.expired(); });
  parts->push_back(_part);
}

std::vector<std::shared_ptr<Incoming::Part>> Incoming::All() {
  std::vector<std::shared_ptr<Part>> all;
  for (const std::weak_ptr<void>& part : parts.get()) {
    if (const std::shared_ptr<void> alive = part.lock()) all.push_back(std::static_pointer_cast<Part>(alive));
  }
  return all;
}

Incoming Incoming::Share(int of) const {
  // `of` must not be 0. To split 10 in three, ask for shares of 3, 2 and 1: they give 3, 3 and 4.
  const int count = Left() / of;
  // Also catches an empty one, whose _part is null.
  if (count < 1) return {};
  _part->left -= count;
  return {_part->item, count};
}

void Incoming::Join(const Incoming& more) {
  if (more._part == _part || more.Left() < 1) return;
  if (!_part) {
    _part = std::make_shared<Part>(Part{more._part->item, 0});
    parts->push_back(_part);
  }
  // The count moves rather than being copied, so the total on its way stays the same.
  _part->left += std::exchange(more._part->left, 0);
}

void Incoming::Land() const {
  if (_part) _part->left = 0;
}

int Incoming::Of(EnumAll::ITEM_ID item) {
  int count = 0;
  for (const std::shared_ptr<Part>& part : All()) count += part->item == item ? part->left : 0;
  return count;
}

void Incoming::LandAll(EnumAll::ITEM_ID item) {
  for (const std::shared_ptr<Part>& part : All()) {
    if (part->item == item) part->left = 0;
  }
}
