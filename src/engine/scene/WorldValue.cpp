#include "engine/scene/WorldValue.h"

#include <vector>

namespace engine::detail {
namespace {

std::vector<std::shared_ptr<void>>& Values() {
  static std::vector<std::shared_ptr<void>> values;
  return values;
}

}  // namespace

std::size_t NewWorldSlot() {
  static std::size_t slots = 0;  // one for each value of the program, the same in every world
  return slots++;
}

std::shared_ptr<void>& WorldSlot(std::size_t slot) {
  if (slot >= Values().size()) Values().resize(slot + 1);
  return Values()[slot];
}

void ForgetWorldValues() { Values().clear(); }

}  // namespace engine::detail
