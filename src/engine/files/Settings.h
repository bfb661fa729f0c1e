#pragma once

#include "engine/base/Json.h"

namespace engine {

class Assets;
class DataFolder;

// Addresses, ids and keys that differ from one delivery of the game to the next: assets/settings.json, and
// over it what an optional settings.json in the data folder says.
Json LoadSettings(const Assets& assets, const DataFolder& data);

}  // namespace engine
