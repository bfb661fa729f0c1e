#pragma once

#include <filesystem>
#include <string>

#include "workshop/draw/Brief.h"

namespace workshop {

// The layers of a board as the members of an entry, but for those that are given.
std::string TextOf(const LevelData& board, const Brief& brief);

// Puts them into the level's entry in place of its old ones. All else in the file stays as it is written.
void WriteBoard(const std::filesystem::path& file, int levelNumber, const std::string& members);

}  // namespace workshop
