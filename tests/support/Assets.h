#pragma once

#include <string>

// The folder of sprites, sounds, tables and levels.
std::string AssetsFolder();
