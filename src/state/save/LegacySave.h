#pragma once

#include <string_view>

#include "engine/base/Json.h"

// The save of an old game: a file of its own in the data folder, where newer games use the store.
struct LegacySave {
  // Null when there is none; an error when there is one that cannot be read.
  static engine::Json Read();

  // The save that some of them, and copies in the cloud, carry packed inside.
  static engine::Json Unpack(std::string_view gameInfo);
};
