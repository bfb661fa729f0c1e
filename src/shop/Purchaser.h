#pragma once

#include "core/SceneSingleton.h"

// Sells goods for money and grants what was bought.
class Purchaser : public SceneSingleton<Purchaser> {
 public:
  void InitPurchaser();  // returns at once
};
