#include "factory/ItemRegistry.h"

#include <utility>

#include "engine/base/Log.h"
#include "engine/scene/WorldValue.h"

ItemRegistry& ItemRegistry::instance() {
  static const engine::WorldValue<ItemRegistry> registry;
  return registry.get();
}

void ItemRegistry::Add(ItemRow row) {
  std::string name = row.name;
  if (!_rows.try_emplace(std::move(name), std::move(row)).second)
    engine::Log::Error("two items are called {}", row.name);
}

void ItemRegistry::AddChained(const ItemRow& row) {
  ItemRow chained = row;
  chained.name = row.name + "Chain";
  chained.layer = Layer::Chain;
  Add(chained);
  chained.name += "Lock";
  chained.layer = Layer::Lock;
  Add(std::move(chained));
}

const ItemRow* ItemRegistry::Find(std::string_view name) const {
  const auto found = _rows.find(name);
  return found == _rows.end() ? nullptr : &found->second;
}
