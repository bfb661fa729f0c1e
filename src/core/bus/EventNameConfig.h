#pragma once

#include <string_view>

// The names of all events, as constants, so that a typing error does not compile. Each is its own text.
struct EventNameConfig {
#define EVENT(name) static constexpr std::string_view name = #name;
#include "core/bus/EventNames.inl"
#undef EVENT

  static constexpr std::string_view All[] = {
#define EVENT(name) name,
#include "core/bus/EventNames.inl"
#undef EVENT
  };

  static constexpr bool Knows(std::string_view id) {
    for (std::string_view known : All) {
      if (known == id) return true;
    }
    return false;
  }
};
