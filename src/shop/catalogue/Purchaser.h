#pragma once

#include <string_view>

#include "core/SceneSingleton.h"

// Sells goods for money and grants what was bought.
class Purchaser : public SceneSingleton<Purchaser> {
 public:
  void InitPurchaser();  // returns at once
  void BuyProduct(std::string_view productID);
};
