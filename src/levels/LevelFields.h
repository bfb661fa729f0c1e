#pragma once

#include <string_view>

#include "board/LevelData.h"
#include "engine/base/Json.h"

// The fields of a record by the names that level files call them.

struct MapLayer {
  std::string_view name;
  Grid<int> LevelSettings::* cells;
};
inline constexpr MapLayer kLayers[] = {{"Map", &LevelData::Map},
                                       {"MapTop", &LevelData::MapTop},
                                       {"MapDown", &LevelData::MapDown},
                                       {"MapPath", &LevelData::MapPath}};
const MapLayer* FindLayer(std::string_view name);

// Both throw what is wrong with the value.
void ReadField(LevelData& level, std::string_view name, const engine::Json& value);  // any but the layers
Grid<int> ReadLayer(const engine::Json& rows, int size);                             // top row first

bool IsField(std::string_view name);

// New pieces come in at the top of each column, too, and fruit leaves at its foot, unless the entry names
// where.
void OpenEnds(LevelData& level, const engine::Json& entry);

// The cells where pieces lie or will lie.
int CountOpenCells(const Grid<int>& map);
