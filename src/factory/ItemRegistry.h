#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>

#include "factory/ItemRow.h"

// All items by name. Each kind adds its own rows.
class ItemRegistry {
 public:
  static ItemRegistry& instance();  // of the running world

  void Add(ItemRow row);                             // of two with one name the first stands
  void AddChained(const ItemRow& row);               // "...Chain" and "...ChainLock", not the row itself
  const ItemRow* Find(std::string_view name) const;  // exactly so
  const std::map<std::string, ItemRow, std::less<>>& Rows() const { return _rows; }

 private:
  std::map<std::string, ItemRow, std::less<>> _rows;
};
