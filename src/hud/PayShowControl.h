#pragma once

#include <string_view>

#include "core/Subscriber.h"
#include "engine/Engine.h"

// Offers below the board that asks whether to go on: up to three cards, turned like pages.
class PayShowControl : public Subscriber<> {
 public:
  PayShowControl();

  bool IsBombLevel = false;

  void SeasonClick();
  void HideItem();
  void EventProcess(std::string_view cmd, const Value& p) override;
};
